/*
 * Renders a searchable, sortable table of workers with figures about their work for a client.
 * Relationships are the source: they are limited to the given workers, filtered by location,
 * grouped per worker and turned into flat rows. The rows go to the data provider, which the search
 * field and the table inside it share. The location lives in the address of the page, so it
 * survives a reload.
 */
import { uniqBy } from 'es-toolkit'
import type { ComponentProps } from 'react'
import { useToday } from '@/core/dates/useToday'
import { useI18n } from '@/core/i18n/useI18n'
import { useQueryParam } from '@/core/query/useQueryParam'
import { getWorkerName } from '@/core/titles/personName'
import { compact } from '@/core/util/lists'
import { useColumns } from '@/domain/cells/useColumns'
import { LocationsLabel } from '@/domain/labels/LocationsLabel'
import { WorkerLabel } from '@/domain/labels/WorkerLabel'
import type { Client, Worker } from '@/domain/records/people'
import type { ApiDate, RecordId } from '@/domain/records/values'
import { mergeRelationships } from '@/domain/relationships/relationships'
import { useRelationships } from '@/domain/relationships/useRelationships'
import { findNextShiftDate } from '@/domain/relationships/workerFigures'
import { DataProvider } from '@/shell/dataviews/DataProvider'
import { DataView } from '@/shell/dataviews/DataView'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { QuickSearch } from '@/shell/dataviews/QuickSearch'
import { Toolbar } from '@/shell/page/Toolbar'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { Select } from '@/ui/select/Select'
import { type ClientWorker, groupByWorker, isAtLocation } from './clientWorkers'
import { useLocationOptions } from './useLocationOptions'

/**
 * Taken from what toRow returns, so a field added or renamed there carries through to the columns.
 */
type WorkerRow = ReturnType<typeof toRow>

/**
 * Takes what the table itself takes, such as linkTo, and passes it on; only the attributes are
 * fixed here.
 */
interface ClientWorkersTableProps extends Omit<ComponentProps<typeof DataView<WorkerRow>>, 'attributes'> {
  /** By default all that the user may know of. */
  workers?: readonly Pick<Worker, 'id'>[]
  /**
   * Handed to useRelationships as it is, to limit them to one client.
   */
  client?: Pick<Client, 'id'>
}

/**
 * Paths into a row: they work because toRow keeps the worker's user beside the full name.
 */
const quickSearchAttributes = ['user.first_name', 'user.last_name_prefix', 'user.last_name']

/** Everyone who has ever had to do with a client's locations. */
export function ClientWorkersTable({ workers, client, ...view }: ClientWorkersTableProps) {
  const { attr } = useI18n()
  const [locationId, setLocationId] = useQueryParam({ name: 'locatie', castAs: 'number' })
  const isTouchOrSmall = useIsTouchOrSmallScreen()
  const today = useToday()
  // Without a list of workers everyone stays, but an empty list leaves nobody, since only a
  // missing one skips the check.
  const relationships = useRelationships({ client }).filter(
    ({ worker_id }) => !workers || workers.some(({ id }) => id === worker_id),
  )
  // Built before the location filter, so the select keeps offering the other locations once one is
  // chosen.
  const options = useLocationOptions(groupByWorker(relationships))
  // The filter comes before the grouping, so a row's figures cover the chosen location only. A
  // worker with relationships at locations 1 and 2 has both merged without a choice, and just that
  // of 2 when 2 is chosen. The column of locations would then say the same in each row and is
  // hidden.
  const shown = groupByWorker(relationships.filter(isAtLocation(locationId)))
  return (
    <DataProvider
      records={shown.map((one) => toRow(one, today))}
      quickSearchAttributes={quickSearchAttributes}
      defaultSortBy={{ attribute: 'full_name', direction: 'asc' }}
      disableFilters
    >
      <Toolbar>
        <QuickSearch />
        {!isTouchOrSmall && (
          <div style={{ width: 320 }}>
            <Select<RecordId | null>
              beginLabel={attr('location_id')}
              aria-label={attr('location_id')}
              options={options}
              value={locationId ?? null}
              onChange={setLocationId}
            />
          </div>
        )}
      </Toolbar>
      <DataView
        {...view}
        attributes={useWorkerAttributes()}
        hideAttributes={locationId ? ['locations'] : undefined}
      />
    </DataProvider>
  )
}

/**
 * Makes one row out of all the relationships that a worker has left after filtering. The row has
 * the worker's id, which links rely on. Missing locations are dropped and doubles removed by id:
 * relationships at locations 3, 3 and none give a single location.
 */
function toRow({ worker, relationships }: ClientWorker, today: ApiDate) {
  const { number_of_worked_shifts, last_worked_shift_date } = mergeRelationships(relationships)
  return {
    id: worker.id,
    user: worker.user,
    full_name: getWorkerName(worker),
    locations: uniqBy(compact(relationships.map(({ location }) => location)), ({ id }) => id),
    number_of_worked_shifts,
    last_worked_shift_date,
    // a shift that is over may stay the next one until it is declared
    next_booked_shift_date: findNextShiftDate({ relationships }, today),
  }
}

/**
 * The columns are built again only when the translations change, as t is all that they take from
 * outside.
 */
function useWorkerAttributes() {
  const { t } = useI18n('modules.workers.table.for-client')
  return useColumns<DataViewAttribute<WorkerRow>>(
    () => [
      {
        accessor: 'full_name',
        header: t('full_name'),
        listRole: 'title',
        // The row can stand in for the worker because it carries the same id and user; sorting
        // still goes by the full name in the accessor.
        render: ({ row }) => <WorkerLabel worker={row} />,
      },
      {
        accessor: 'locations',
        header: t('locations'),
        disableSorting: true,
        // The value is a list of records, which has no natural order, so sorting is off for this
        // column.
        render: ({ row }) => <LocationsLabel locations={row.locations} />,
      },
      {
        accessor: 'number_of_worked_shifts',
        header: t('number_of_worked_shifts'),
        table: { fixedWidth: 110 },
      },
      {
        accessor: 'last_worked_shift_date',
        header: t('last_worked_shift_date'),
        dataType: 'date',
        table: { fixedWidth: 180 },
      },
      {
        accessor: 'next_booked_shift_date',
        header: t('next_booked_shift_date'),
        dataType: 'date',
        table: { fixedWidth: 180 },
      },
    ],
    [t],
  )
}
