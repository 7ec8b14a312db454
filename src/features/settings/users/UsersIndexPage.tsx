/*
 * Shows the accounts of every type in one table, with quick filters and a search over names, email
 * and phone number. The filter provider stands around the resource view, and both stand around the
 * page, so that the filters and the table share the same surroundings. A row leads to the settings
 * page of that user.
 */
import type { User } from '@/core/auth/user'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { formatPersonName } from '@/core/titles/personName'
import { useColumns } from '@/domain/cells/useColumns'
import { UserSignupState, UserType } from '@/domain/enums/people'
import { DataView } from '@/shell/dataviews/DataView'
import { FilterProvider } from '@/shell/dataviews/FilterProvider'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { QuickFilters } from '@/shell/dataviews/quickFilters/QuickFilters'
import { ResourceViewProvider } from '@/shell/dataviews/ResourceViewProvider'
import { Page } from '@/shell/page/Page'

/**
 * Kept outside the component, so that the provider gets the same array on each render.
 */
const quickSearchAttributes = ['first_name', 'last_name_prefix', 'last_name', 'email', 'phone_number']

/** Everybody who has an account here. */
export const UsersIndexPage = () => (
  <FilterProvider type="User">
    <ResourceViewProvider resource="users" quickSearchAttributes={quickSearchAttributes}>
      <Page type="Table">
        <QuickFilters />
        <DataView<User>
          attributes={useAttributes()}
          table={{ showPageInfo: true }}
          linkTo={({ id }) => staffRoutes.settings('users').edit(id)}
        />
      </Page>
    </ResourceViewProvider>
  </FilterProvider>
)

/**
 * Called while UsersIndexPage itself renders, thus above both providers: this hook can't read what
 * they provide. The call stands inside JSX but runs on each render, as hooks must; don't put it
 * behind a condition.
 */
function useAttributes() {
  const { attr } = useI18n()
  return useColumns<DataViewAttribute<User>>(
    () => [
      { accessor: 'id', table: { fixedWidth: 90 } },
      { accessor: 'type', dataType: UserType, listRole: 'tag', table: { fixedWidth: 150 } },
      {
        accessor: 'first_name',
        header: attr('name'),
        listRole: 'title',
        // The name is put together from the whole row, though the column is bound to first_name.
        render: ({ row }) => formatPersonName(row),
      },
      { accessor: 'email', dataType: 'email', listRole: 'meta', list: { header: false } },
      { accessor: 'signup_state', dataType: UserSignupState, listRole: 'meta', list: { header: false } },
      { accessor: 'last_login_at', dataType: 'dateTime', listRole: 'meta' },
    ],
    [attr],
  )
}
