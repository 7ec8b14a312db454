/*
 * Lists placements within the scope of a worker, a client or a location, with quick search,
 * filters and sorting. The same scope decides three things: which records are selected, which
 * columns are left out, and what a new placement is prefilled with. Records go into DataProvider
 * and the columns into the DataView inside it, with FilterProvider around both. The action for a
 * new placement is registered only for staff, and only when manual placements are enabled.
 */
import type { ComponentProps } from 'react'
import { useAuthContext } from '@/core/auth/context'
import { isStaffUser } from '@/core/auth/user'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { compact } from '@/core/util/lists'
import { useColumns } from '@/domain/cells/useColumns'
import { getLocationName } from '@/domain/labels/locationName'
import type { Client, Location, Worker } from '@/domain/records/people'
import type { Placement } from '@/domain/records/shifts'
import { useSyncFilteredModels } from '@/domain/store/useSyncFilteredModels'
import { DataProvider } from '@/shell/dataviews/DataProvider'
import { DataView } from '@/shell/dataviews/DataView'
import type { SortBy } from '@/shell/dataviews/dataContext'
import { FilterProvider } from '@/shell/dataviews/FilterProvider'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { QuickFilters } from '@/shell/dataviews/quickFilters/QuickFilters'
import { PageActionRegistration } from '@/shell/page/PageActionRegistration'
import { useManualPlacementTypes } from '@/shell/topbar/useManualPlacementTypes'
import { PlacementMode } from './placementMode'
import { usePlacements } from './usePlacements'

/**
 * Other props of DataView pass through untouched; attributes is left out because the table works
 * out its own columns.
 */
interface PlacementsTableProps extends Omit<ComponentProps<typeof DataView<Placement>>, 'attributes'> {
  worker?: Pick<Worker, 'id'>
  client?: Pick<Client, 'id'>
  /**
   * The client_id is needed next to the id: a placement without locations belongs to a location
   * when their clients are the same.
   */
  location?: Pick<Location, 'id' | 'client_id'>
  /**
   * Besides adding records, this adds the column for the mode and widens which types are counted
   * for the type column.
   */
  includeAutomaticPlacements?: boolean
}

/**
 * Dotted paths reach into the nested worker, user and client. A field that should be found by
 * typing has to be listed here, whether or not it has a column.
 */
const quickSearchAttributes = [
  'valid_from',
  'valid_through',
  'worker.user.first_name',
  'worker.user.last_name_prefix',
  'worker.user.last_name',
  'worker.user.email',
  'client.name',
]

const newestFirst: SortBy = { attribute: 'valid_from', direction: 'desc' }

/** The placements of a worker, a client or a location; staff also get the way to a new one. */
export function PlacementsTable({
  worker,
  client,
  location,
  includeAutomaticPlacements,
  ...view
}: PlacementsTableProps) {
  const { word } = useI18n()
  const isStaff = isStaffUser(useAuthContext()?.user)
  const { manualPlacementsEnabled } = useManualPlacementTypes()
  // Takes the same scope as the columns below; if the two differed, a column could be missing
  // while its values vary between rows.
  const placements = usePlacements({ worker, client, location, includeAutomaticPlacements })
  const attributes = usePlacementAttributes({ worker, client, location, includeAutomaticPlacements })
  return (
    <FilterProvider type="Placement" exceptKeys={compact([worker && 'worker_id', client && 'client_id'])}>
      {isStaff && manualPlacementsEnabled && (
        <PageActionRegistration
          icon="square-user"
          label={word('create-placement')}
          uri={staffRoutes.administration.placements.create({
            klant: client?.id,
            kandidaat: worker?.id,
            locatie: location?.id,
          })}
        />
      )}
      <DataProvider
        records={placements}
        quickSearchAttributes={quickSearchAttributes}
        defaultSortBy={newestFirst}
      >
        <QuickFilters quickSearch />
        <DataView {...view} attributes={attributes} />
      </DataProvider>
    </FilterProvider>
  )
}

/** Nothing for a placement with the client as a whole, whose name stands above it. */
const LocationNames = ({ row: { client, locations } }: { row: Placement }) =>
  locations?.map(({ name }) => getLocationName({ name, client })).join(', ')

/** What the page is about already is no column. */
function usePlacementAttributes({
  worker,
  client,
  location,
  includeAutomaticPlacements,
}: Pick<PlacementsTableProps, 'worker' | 'client' | 'location' | 'includeAutomaticPlacements'>) {
  const { attr } = useI18n('components.placements.table')
  // The type is worth a column only if there is more than one to tell apart. With three types of
  // which one allows manual placement, the count is 1 and the column stays out; with automatic
  // placements included it is 3 and the column appears.
  const typeCount = useSyncFilteredModels(
    'placementTypes',
    includeAutomaticPlacements ? {} : { allow_manual_placement: true },
  ).length
  // Reduced to booleans because the columns depend only on whether each is given. A caller may
  // then pass a new object on each render without the columns being built again.
  const [hasWorker, hasClient, hasLocation] = [worker, client, location].map(Boolean)
  // Conditions that fail leave a falsy entry in place of a column. On a client's page the location
  // column stays but the client column goes; on a location's page both go, as a location has one
  // client. Whatever the callback reads must also be in the dependency list.
  return useColumns<DataViewAttribute<Placement>>(
    () => [
      includeAutomaticPlacements && {
        accessor: 'mode',
        dataType: PlacementMode,
        listRole: 'meta',
        table: { fixedWidth: 130 },
      },
      { accessor: 'valid_from', dataType: 'date', listRole: 'meta', table: { fixedWidth: 150 } },
      { accessor: 'valid_through', dataType: 'date', listRole: 'meta', table: { fixedWidth: 150 } },
      typeCount > 1 && { accessor: 'type.title', header: attr('placement_type_id'), listRole: 'meta' },
      !hasWorker && { accessor: 'worker_id', dataType: 'workerId', listRole: 'title' },
      !hasClient && !hasLocation && { accessor: 'client_id', dataType: 'clientId', listRole: 'title' },
      !hasLocation && {
        accessor: 'location_ids',
        dataType: 'locationId',
        listRole: 'title',
        list: { render: LocationNames },
      },
      { accessor: 'role_id', dataType: 'roleId', listRole: 'meta' },
    ],
    [attr, typeCount, hasWorker, hasClient, hasLocation, includeAutomaticPlacements],
  )
}
