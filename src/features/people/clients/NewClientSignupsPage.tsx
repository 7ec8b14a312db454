/*
 * Shows the users who are signing up for a client as a searchable table, newest first. The rows
 * come from useUsersWithRelations, which joins client, location and signup flow to each user, so
 * columns and search can use dotted paths into them. A row leads to the client when there is one,
 * and otherwise to the user's own settings. Both hooks in the JSX run in the render of the page
 * itself, above DataProvider, so they cannot read anything it provides.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useSyncResource } from '@/core/store/readers'
import { useColumns } from '@/domain/cells/useColumns'
import { UserSignupState } from '@/domain/enums/people'
import { UserLabel } from '@/domain/labels/UserLabel'
import { DataProvider } from '@/shell/dataviews/DataProvider'
import { DataView } from '@/shell/dataviews/DataView'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { Page } from '@/shell/page/Page'
import { modelIcons } from '@/ui/icons/modelIcons'
import { type SigningUpUser, useUsersWithRelations } from '../signups/useUsersWithRelations'

/**
 * The city and province searched here are those of the client's office, whereas the city column
 * shows that of the location.
 */
const quickSearchAttributes = [
  'id',
  'first_name',
  'last_name_prefix',
  'last_name',
  'email',
  'client.name',
  'location.name',
  'client.office_address.city',
  'client.office_address.province',
]

/** The people who are signing up for a client, until staff accept them. */
export const NewClientSignupsPage = () => (
  <DataProvider
    records={useUsersWithRelations({ userType: 'Client' })}
    quickSearchAttributes={quickSearchAttributes}
    defaultSortBy={{ attribute: 'created_at', direction: 'desc' }}
  >
    <Page type="Table">
      <DataView<SigningUpUser>
        attributes={useSignupAttributes()}
        list={{ itemIcon: modelIcons.clientContact.icon }}
        linkTo={({ id, client }) =>
          client ? staffRoutes.clients.show(client.id).$ : staffRoutes.settings('users').edit(id)
        }
      />
    </Page>
  </DataProvider>
)

/**
 * Defined outside the hook, so the cell stays the same component over renders and needs no place
 * among the column dependencies.
 */
const UserCell = ({ row }: { row: SigningUpUser }) => <UserLabel user={row} />

function useSignupAttributes() {
  const { attr, word } = useI18n()
  // Flows of other user types do not count. With one client flow every row would name the same
  // flow, so the entry below becomes false instead of a column; from two on it is a column.
  const hasSeveralFlows =
    useSyncResource('signupFlows').filter((flow) => flow.user_type === 'Client').length > 1
  // The columns are built anew when a dependency changes, so anything from the hook's scope that a
  // column uses has to be in the list at the end.
  return useColumns<DataViewAttribute<SigningUpUser>>(
    () => [
      { accessor: 'id', table: { fixedWidth: 90 } },
      {
        key: 'user',
        accessor: 'first_name',
        header: word('client-contact'),
        render: UserCell,
        listRole: 'title',
      },
      { accessor: 'email', dataType: 'email', listRole: 'meta', list: { header: false } },
      {
        accessor: 'client.name',
        header: attr('client_id'),
        listRole: 'meta',
        list: { ...modelIcons.client, header: false, hidden: ({ client }) => !client },
      },
      {
        accessor: 'location.name',
        header: attr('location_id'),
        listRole: 'meta',
        list: { ...modelIcons.location, header: false, hidden: ({ location }) => !location?.name },
      },
      {
        accessor: 'location.address.city',
        header: attr('city'),
        listRole: 'meta',
        list: { icon: 'map-marker-alt', header: false, hidden: ({ location }) => !location?.address },
      },
      { accessor: 'created_at', header: attr('signed_up_at'), dataType: 'dateTime', listRole: 'meta' },
      hasSeveralFlows && {
        accessor: 'signup_flow.title',
        header: attr('signup_flow'),
        listRole: 'meta',
      },
      { accessor: 'signup_state', dataType: UserSignupState, listRole: 'tag' },
    ],
    [attr, word, hasSeveralFlows],
  )
}
