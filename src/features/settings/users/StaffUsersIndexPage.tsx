/*
 * Lists the users of type Staff in a table that is read from the users endpoint. The base filter
 * belongs to the provider, so the view inside it needs no filter of its own. Each row leads to the
 * edit page of that user, and the page's action leads to the form for a new one.
 */
import type { User } from '@/core/auth/user'
import { filterFromObject } from '@/core/filter/query'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useColumns } from '@/domain/cells/useColumns'
import { UserLabel } from '@/domain/labels/UserLabel'
import { ApiResourceViewProvider } from '@/shell/dataviews/ApiResourceViewProvider'
import { DataView } from '@/shell/dataviews/DataView'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { Page } from '@/shell/page/Page'

const routes = staffRoutes.settings('staffUsers')
const staffOnly = filterFromObject({ type: 'Staff' })

/** Those who work at the agency itself. */
export function StaffUsersIndexPage() {
  const { t, attr } = useI18n('staff.staff-users.index')
  const attributes = useColumns<DataViewAttribute<User>>(
    () => [
      { accessor: 'id', table: { fixedWidth: 90 } },
      {
        accessor: 'first_name',
        header: attr('name'),
        listRole: 'title',
        // The column is bound to first_name, but its cell gets the whole row, so the label can use
        // more of the user than that field.
        render: ({ row }) => <UserLabel user={row} />,
      },
      { accessor: 'email', dataType: 'email', listRole: 'meta', list: { header: false } },
      { accessor: 'phone_number', dataType: 'phoneNumber', listRole: 'meta', list: { header: false } },
    ],
    [attr],
  )
  return (
    <ApiResourceViewProvider uri="/resources/users" baseFilter={staffOnly}>
      <Page type="Table" actions={[{ key: 'add', icon: 'user-plus', label: t('add'), uri: routes.create }]}>
        <DataView<User> attributes={attributes} linkTo={({ id }) => routes.edit(id)} />
      </Page>
    </ApiResourceViewProvider>
  )
}
