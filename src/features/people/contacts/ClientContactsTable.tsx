/*
 * Defines the columns for contacts and hands them to DataView, together with whatever view options
 * the caller passes. The records are not fetched here: they come from the provider that the caller
 * puts around the table. The same definitions serve the table and the list form, which is why many
 * columns carry both a listRole and table widths.
 */
import type { ComponentProps } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { useColumns } from '@/domain/cells/useColumns'
import { UserLabel } from '@/domain/labels/UserLabel'
import type { ClientContact } from '@/domain/records/people'
import { DataView } from '@/shell/dataviews/DataView'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { ContractSignerCell } from './ContractSignerCell'
import { LocationRolesSummary } from './LocationRolesSummary'

/**
 * Accepts the props of DataView except the attributes, which this table sets itself.
 */
interface ClientContactsTableProps
  extends Omit<ComponentProps<typeof DataView<ClientContact>>, 'attributes'> {
  /** For contacts of several clients. */
  showClient?: boolean
}

/** The contacts around it, with what they may do where. */
export const ClientContactsTable = ({ showClient = false, ...view }: ClientContactsTableProps) => (
  <DataView {...view} attributes={useContactAttributes(showClient)} />
)

/**
 * A hook, although it is called inside the JSX above. That call must stay unconditional.
 */
function useContactAttributes(showClient: boolean) {
  const { attr } = useI18n()
  // Without showClient the second entry is false instead of a column. The columns are rebuilt only
  // when attr or showClient changes, so anything else the callback comes to use must join the
  // dependencies.
  return useColumns<DataViewAttribute<ClientContact>>(
    () => [
      { accessor: 'id', table: { fixedWidth: 70 } },
      showClient && { accessor: 'client_id', dataType: 'clientId', listRole: 'title' },
      {
        accessor: 'user.first_name',
        header: attr('full_name'),
        listRole: 'title',
        table: { minWidth: 180 },
        // The cell shows the user's label, but the column's value remains the first name, the
        // attribute by which ClientContactsTab sorts at first.
        render: ({ row }) => <UserLabel user={row.user} />,
      },
      {
        accessor: 'location_roles',
        disableSorting: true,
        listRole: 'body',
        table: { minWidth: 245 },
        // The roles may be null, and the summary calls Object.keys on them, which would throw.
        render: ({ row }) => <LocationRolesSummary locationRoles={row.location_roles ?? {}} />,
      },
      {
        key: 'contract_signer',
        accessor: 'id',
        header: attr('contract_signer_contact_id'),
        disableSorting: true,
        table: { fixedWidth: 135 },
        // Shares its accessor with the id column, so it has a key of its own. Sorting is off
        // because it would go by that id and not by what the cell shows.
        render: ({ row }) => <ContractSignerCell contact={row} />,
      },
      { accessor: 'user.email', dataType: 'email', listRole: 'meta', list: { header: false } },
      {
        accessor: 'user.phone_number',
        dataType: 'phoneNumber',
        listRole: 'meta',
        list: { header: false, hidden: ({ user }) => !user?.phone_number },
      },
      { accessor: 'user.last_login_at', dataType: 'dateTime', listRole: 'meta', table: { minWidth: 155 } },
    ],
    [attr, showClient],
  )
}
