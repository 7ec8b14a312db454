/*
 * Lists workers whose signup isn't complete, sorted by newest first unless changed.
 * useUsersWithRelations gives a row per user, DataProvider receives the rows with the search and
 * sort settings, and DataView shows them in the columns from useSignupAttributes. A row links to
 * the worker if there is one, and otherwise to the user's settings, because there is no worker id
 * to link to yet.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useColumns } from '@/domain/cells/useColumns'
import { UserSignupState } from '@/domain/enums/people'
import { UserLabel } from '@/domain/labels/UserLabel'
import { DataProvider } from '@/shell/dataviews/DataProvider'
import { DataView } from '@/shell/dataviews/DataView'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { Page } from '@/shell/page/Page'
import { type SigningUpUser, useUsersWithRelations } from '../signups/useUsersWithRelations'

/**
 * The rows are users, so the paths start at the user's own fields, without the "user." that a
 * worker row would need.
 */
const quickSearchAttributes = ['id', 'first_name', 'last_name_prefix', 'last_name', 'email']

/** The workers who are signing up, until staff accept them. */
export const NewWorkerSignupsPage = () => (
  <DataProvider
    records={useUsersWithRelations({ userType: 'Worker' })}
    quickSearchAttributes={quickSearchAttributes}
    defaultSortBy={{ attribute: 'created_at', direction: 'desc' }}
  >
    <Page type="Table">
      <DataView<SigningUpUser>
        attributes={useSignupAttributes()}
        linkTo={({ id, worker }) =>
          worker ? staffRoutes.workers.show(worker.id).$ : staffRoutes.settings('users').edit(id)
        }
      />
    </Page>
  </DataProvider>
)

const NameCell = ({ row }: { row: SigningUpUser }) => <UserLabel user={row} />

/**
 * In the list, the flow is hidden for a user without one, and the roles when they are missing or
 * empty. Both cases occur: role_ids is undefined until the user has a worker record.
 */
function useSignupAttributes() {
  const { attr } = useI18n()
  return useColumns<DataViewAttribute<SigningUpUser>>(
    () => [
      { accessor: 'id', table: { fixedWidth: 70 } },
      { accessor: 'first_name', header: attr('name'), render: NameCell, listRole: 'title' },
      { accessor: 'email', dataType: 'email', listRole: 'meta', list: { header: false } },
      { accessor: 'created_at', header: attr('signed_up_at'), dataType: 'dateTime', listRole: 'meta' },
      {
        accessor: 'signup_flow.title',
        header: attr('signup_flow'),
        listRole: 'meta',
        list: { hidden: ({ signup_flow }) => !signup_flow },
      },
      { accessor: 'signup_state', dataType: UserSignupState, listRole: 'tag' },
      {
        accessor: 'role_ids',
        dataType: 'roleId',
        listRole: 'meta',
        table: { fixedWidth: 180 },
        list: { hidden: ({ role_ids }) => !role_ids?.length },
      },
    ],
    [attr],
  )
}
