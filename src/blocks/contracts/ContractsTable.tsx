/*
 * Shows contracts in a searchable table or list, for staff as well as for workers and clients. The
 * search props go to useContracts, whose result feeds both the data provider and the choice of
 * columns; the other props pass through to the data view. The same column definitions then serve
 * the table and the staff's export. The type of user decides on links, staff buttons and which
 * party is worth a column.
 */
import { keyBy } from 'es-toolkit'
import { type ComponentProps, useMemo } from 'react'
import { useAuthContext } from '@/core/auth/context'
import { isStaffUser } from '@/core/auth/user'
import { useI18n } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useSyncResource } from '@/core/store/readers'
import { getLocationTitle } from '@/core/titles/recordTitle'
import { useColumns } from '@/domain/cells/useColumns'
import { ContractSigningStatus } from '@/domain/enums/contracts'
import { useNameOfClient, useNameOfWorker } from '@/domain/labels/namesakes'
import { useTitleOfRole } from '@/domain/labels/roleTitle'
import type { Contract } from '@/domain/records/contracts'
import { DataProvider } from '@/shell/dataviews/DataProvider'
import { buildColumns, DataView } from '@/shell/dataviews/DataView'
import type { SortBy } from '@/shell/dataviews/dataContext'
import { TableExportButton } from '@/shell/dataviews/export/TableExportButton'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { QuickSearch } from '@/shell/dataviews/QuickSearch'
import { Button } from '@/ui/buttons/Button'
import { modelIcons } from '@/ui/icons/modelIcons'
import { FlexSpacer } from '@/ui/primitives/layout/FlexSpacer'
import { ToolbarRow } from '@/ui/table/ToolbarRow'
import { contractsQuickSearchAttributes } from '../shifts/cells/recordHelpers'
import { type ContractSearch, useContracts } from './useContracts'
import { useOpenContractPdf } from './useOpenContractPdf'

/**
 * Takes what the data view takes, except the attributes, which are worked out here from the search
 * and the contracts found.
 */
interface ContractsTableProps
  extends ContractSearch,
    Omit<ComponentProps<typeof DataView<Contract>>, 'attributes'> {}

/**
 * Outside the component, so that it stays the same object between renders. As the default order,
 * it puts a contract that starts next month above one that runs already.
 */
const newestFirst: SortBy = { attribute: 'valid_from', direction: 'desc' }

/** Contracts, which staff can open; whoever sees a signed one can read it. */
export function ContractsTable({
  worker,
  client,
  location,
  unsigned,
  table,
  emptyMessage,
  ...view
}: ContractsTableProps) {
  const { word } = useI18n()
  const isStaff = isStaffUser(useAuthContext()?.user)
  const contracts = useContracts({ worker, client, location, unsigned })
  // Gets the contracts as they were before the quick search, so typing there doesn't make the
  // location and role columns come and go.
  const attributes = useContractAttributes(contracts, { worker, client })
  const openPdf = useOpenContractPdf()
  // Offered per row, and just for contracts whose status is FullySigned; other rows get an empty
  // list of actions.
  const download = {
    key: 'download',
    icon: 'download',
    label: word('download'),
    onAction: (contract: Contract) => openPdf(contract),
  } as const
  // The order of props matters below: links and actions come before the spread, so a caller can
  // replace them, while the attributes come after it and can't be replaced. Table and list options
  // are merged with the caller's last: passing maxActions 2 keeps showPageInfo on.
  return (
    <DataProvider
      records={contracts}
      quickSearchAttributes={contractsQuickSearchAttributes}
      defaultSortBy={newestFirst}
    >
      <ToolbarRow wrap padding={[2, 3]}>
        <QuickSearch />
        {isStaff && (
          <>
            <FlexSpacer />
            <StaffButtons attributes={attributes} {...{ worker, client, location }} />
          </>
        )}
      </ToolbarRow>
      <DataView<Contract>
        linkTo={isStaff ? ({ id }) => staffRoutes.administration.contracts.show(id) : undefined}
        actions={({ signing_status }) => (signing_status === 'FullySigned' ? [download] : [])}
        {...view}
        // a search may have left them all out
        emptyMessage={(!contracts.length && emptyMessage) || word('nothing-found')}
        attributes={attributes}
        table={{ showPageInfo: true, maxActions: 1, ...table }}
        list={{ itemIcon: modelIcons.contract.icon, ...view.list }}
      />
    </DataProvider>
  )
}

interface StaffButtonsProps extends ContractSearch {
  attributes: readonly DataViewAttribute<Contract>[]
}

function StaffButtons({ attributes, worker, client, location }: StaffButtonsProps) {
  const { t, word } = useI18n('components.contracts.table')
  // Made from the attributes the table itself gets, so a column left out there is missing from the
  // export too. The memo holds as long as the attributes stay the same array.
  const columns = useMemo(() => buildColumns(attributes), [attributes])
  // The new contract starts from what the table is about: on a client's page its id goes along as
  // klant, and the other two are undefined.
  return (
    <>
      <TableExportButton columns={columns} filename="contracten" title={word('contracts')} />
      <Button
        icon="file-signature"
        variant="primary"
        label={t('start-contract.button')}
        linkTo={staffRoutes.administration.contracts.create({
          kandidaat: worker?.id,
          klant: client?.id,
          locatie: location?.id,
        })}
      />
    </>
  )
}

/** What the page is about already is no column, nor is what no contract has. */
function useContractAttributes(contracts: readonly Contract[], { worker, client }: ContractSearch) {
  const { attr } = useI18n()
  const titleOfRole = useTitleOfRole()
  const nameOfClient = useNameOfClient()
  const nameOfWorker = useNameOfWorker()
  const nameStatus = useEnumLabel(ContractSigningStatus)
  const clients = useSyncResource('clients')
  // Locations carry just a client_id, so their titles need this lookup. It is memoized because the
  // columns depend on it and would otherwise be rebuilt on every render.
  const clientsById = useMemo(() => keyBy(clients, ({ id }) => id), [clients])
  const userType = useAuthContext()?.user?.type
  // A worker column goes when the table is about one worker or the viewer is a worker; the next
  // line does the same for clients. Staff on a client's page thus see workers but no client
  // column.
  const showsWorker = !worker && userType !== 'Worker'
  const showsClient = !client && userType !== 'Client'
  // One contract with a list is enough to show the column, even if that list is empty, since an
  // empty array is truthy. Being booleans, these two don't rebuild the columns for each new set of
  // contracts, just when the answer flips.
  const hasLocations = contracts.some(({ location_ids }) => location_ids)
  const hasRoles = contracts.some(({ role_ids }) => role_ids)
  // A condition that fails leaves false in the array instead of a column. Whatever the builder
  // reads from outside must also be in the dependencies at the end, or columns would keep stale
  // names or conditions.
  return useColumns<DataViewAttribute<Contract>>(
    () => [
      { accessor: 'type.title', header: attr('contract_type_id'), listRole: 'title' },
      { accessor: 'valid_from', dataType: 'date', listRole: 'meta', table: { fixedWidth: 150 } },
      {
        accessor: 'valid_through',
        dataType: 'date',
        listRole: 'meta',
        table: { fixedWidth: 150 },
        list: { hidden: ({ valid_through }) => !valid_through },
      },
      showsWorker && {
        accessor: 'worker_id',
        // This worker is the row's own and hides the one from the search. The id is the column's
        // value, but its text comes from the record, and stays empty if the contract has none.
        formattedAccessor: ({ worker }) => worker && nameOfWorker(worker),
        dataType: 'workerId',
        listRole: 'title',
        list: { render: ({ row: { worker } }) => worker && nameOfWorker(worker) },
      },
      showsClient && {
        accessor: 'client_id',
        formattedAccessor: ({ client }) => client && nameOfClient(client),
        dataType: 'clientId',
        listRole: 'title',
        list: { render: ({ row: { client } }) => client && nameOfClient(client) },
      },
      hasLocations && {
        accessor: 'location_ids',
        // the contract itself needn't be with the client
        formattedAccessor: ({ locations }) =>
          locations?.map(({ name, client_id }) => getLocationTitle({ name, client: clientsById[client_id] })),
        dataType: 'locationId',
        listRole: 'meta',
      },
      hasRoles && {
        accessor: 'role_ids',
        // The arrow function passes on the role alone; handed to map directly, titleOfRole would
        // also get the index and the array.
        formattedAccessor: ({ roles }) => roles?.map((role) => titleOfRole(role)),
        dataType: 'roleId',
        listRole: 'meta',
      },
      {
        accessor: 'signing_status',
        formattedAccessor: ({ signing_status }) => nameStatus(signing_status),
        dataType: ContractSigningStatus,
        listRole: 'tag',
        table: { fixedWidth: 190 },
      },
    ],
    [
      attr,
      titleOfRole,
      nameOfClient,
      nameOfWorker,
      nameStatus,
      clientsById,
      showsWorker,
      showsClient,
      hasLocations,
      hasRoles,
    ],
  )
}
