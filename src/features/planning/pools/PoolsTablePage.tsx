/*
 * Shows pools in a data view with quick filters and a filter sidebar, each row linking to the
 * pool's own page. `usePoolAttributes` describes the columns once for both table and cards, with
 * what differs kept under `table` and `list`. The number of workers is no field of a pool but is
 * counted from its members.
 */
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useColumns } from '@/domain/cells/useColumns'
import { PoolType } from '@/domain/enums/people'
import { usePoolTitle } from '@/domain/labels/PoolLabel'
import type { Pool } from '@/domain/records/planning'
import { DataView } from '@/shell/dataviews/DataView'
import { FilterProvider } from '@/shell/dataviews/FilterProvider'
import { FiltersSidebar } from '@/shell/dataviews/filterEditors/FiltersSidebar'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { QuickFilters } from '@/shell/dataviews/quickFilters/QuickFilters'
import { ResourceViewProvider } from '@/shell/dataviews/ResourceViewProvider'
import { Page } from '@/shell/page/Page'
import { modelIcons } from '@/ui/icons/modelIcons'

/** Every pool, those of clients and locations too. */
export const PoolsTablePage = () => (
  <FilterProvider type="Pool">
    <ResourceViewProvider resource="pools">
      <Page type="Table">
        <QuickFilters />
        <DataView<Pool>
          attributes={usePoolAttributes()}
          table={{ showPageInfo: true }}
          linkTo={({ id }) => staffRoutes.pools.show(id).$}
        />
        <FiltersSidebar />
      </Page>
    </ResourceViewProvider>
  </FilterProvider>
)

/**
 * A pool that comes without `members` counts as 0.
 */
const countMembers = ({ members = [] }: Pool) => members.length

/**
 * Puts the count into words for a card, where `header: false` leaves out the heading that explains
 * the bare number in the table.
 */
function WorkerCount({ row }: { row: Pool }) {
  const word = useBundleTranslator('words')
  return word('x-workers', { count: countMembers(row) })
}

/** On a card every pool needs a name. */
const PoolName = ({ row }: { row: Pool }) => usePoolTitle(row).full

/**
 * Runs while `PoolsTablePage` itself renders, so outside the filter and resource providers in its
 * markup; a hook added here can't read their context.
 */
function usePoolAttributes() {
  const { attr } = useI18n()
  // Clients, locations and roles are hidden on a card when their list is missing, null or empty,
  // since `!ids?.length` holds for all three; that rule sits under `list`, so it doesn't touch the
  // table. The worker count needs a `key` of its own because its accessor is a function and not a
  // field name.
  return useColumns<DataViewAttribute<Pool>>(
    () => [
      { accessor: 'pool_type', dataType: PoolType, listRole: 'label' },
      { accessor: 'title', listRole: 'title', list: { render: PoolName } },
      {
        accessor: 'client_ids',
        dataType: 'clientId',
        listRole: 'meta',
        list: { hidden: ({ client_ids }) => !client_ids?.length },
      },
      {
        accessor: 'location_ids',
        dataType: 'locationId',
        listRole: 'meta',
        list: { hidden: ({ location_ids }) => !location_ids?.length },
      },
      {
        accessor: 'role_ids',
        dataType: 'roleId',
        listRole: 'meta',
        list: { hidden: ({ role_ids }) => !role_ids?.length },
      },
      {
        key: 'worker_count',
        accessor: countMembers,
        header: attr('worker_count'),
        listRole: 'meta',
        table: { fixedWidth: 110 },
        list: { icon: modelIcons.worker.icon, header: false, render: WorkerCount },
      },
    ],
    [attr],
  )
}
