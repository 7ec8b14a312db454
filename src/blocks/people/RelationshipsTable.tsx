/*
 * Lists how workers, clients and locations are tied together by shifts, with toggles that can
 * merge rows by client or by worker. The two kept toggle states, each held back by its prop, go to
 * useRelationships for the rows and to useRelationshipAttributes for the columns. The rows are
 * sorted before they enter DataProvider, and FilterProvider wraps both the quick filters and the
 * view. The same grouping and ids travel on as a TableScope, so that the link on a row's shift
 * count can be limited to the shifts that the row adds up.
 */
import { isBoolean, mapValues, sortBy } from 'es-toolkit'
import { type ComponentProps, useMemo } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { withFilterParameter } from '@/core/query/withFilterParameter'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useColumns } from '@/domain/cells/useColumns'
import { RelationshipStatus } from '@/domain/enums/people'
import { LabelLink } from '@/domain/labels/LabelLink'
import type { Client, Location, Relationship, Worker } from '@/domain/records/people'
import type { RecordId } from '@/domain/records/values'
import { type JoinedRelationship, useRelationships } from '@/domain/relationships/useRelationships'
import { DataProvider } from '@/shell/dataviews/DataProvider'
import { DataView } from '@/shell/dataviews/DataView'
import { FilterProvider } from '@/shell/dataviews/FilterProvider'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { QuickFilters } from '@/shell/dataviews/quickFilters/QuickFilters'
import { useKeptState } from '@/shell/routes/useKeptState'
import { modelIcons } from '@/ui/icons/modelIcons'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import { ToolbarRow } from '@/ui/table/ToolbarRow'

interface RelationshipsTableProps
  extends Omit<ComponentProps<typeof DataView<JoinedRelationship>>, 'attributes'> {
  worker?: Pick<Worker, 'id'>
  client?: Pick<Client, 'id'>
  location?: Pick<Location, 'id'>
  /** Offers one row for a worker and a client, whatever the locations. */
  allowGroupByClient?: boolean
  /** Offers one row for a worker. */
  allowGroupByWorker?: boolean
}

/** Who has worked where, and when last and next; the latest first. */
export function RelationshipsTable({
  worker,
  client,
  location,
  allowGroupByClient = false,
  allowGroupByWorker = false,
  table,
  ...view
}: RelationshipsTableProps) {
  const { word } = useI18n()
  const [isByClient, setIsByClient] = useKeptState('by client', false, isBoolean)
  const [isByWorker, setIsByWorker] = useKeptState('by worker', false, isBoolean)
  // A kept toggle counts only while its prop allows it. Otherwise a kept true would merge the rows
  // of a table that shows no toggle to undo it.
  const groupByClient = allowGroupByClient && isByClient
  const groupByWorker = allowGroupByWorker && isByWorker
  const relationships = useRelationships({ worker, client, location, groupByClient, groupByWorker })
  // sortBy gives a new array in ascending order, so reversing it in place leaves the array of the
  // hook alone. Rows with equal dates come out in the opposite of their incoming order.
  const latestFirst = useMemo(() => sortBy(relationships, [getLatestDate]).reverse(), [relationships])
  // The worker's id isn't handed on: the worker column stays, even in the table of one worker.
  const attributes = useRelationshipAttributes({
    clientId: client?.id,
    locationId: location?.id,
    groupByClient,
    groupByWorker,
  })
  return (
    <FilterProvider type="Relationship">
      <DataProvider records={latestFirst}>
        {(allowGroupByClient || allowGroupByWorker) && (
          <ToolbarRow wrap padding={[2, 3]} gap={4}>
            {allowGroupByClient && (
              <Toggle
                label={word('group-by-client')}
                labelIcon={modelIcons.client.icon}
                isChecked={isByClient}
                onChange={setIsByClient}
              />
            )}
            {allowGroupByWorker && (
              <Toggle
                label={word('group-by-worker')}
                labelIcon={modelIcons.worker.icon}
                isChecked={isByWorker}
                onChange={setIsByWorker}
              />
            )}
          </ToolbarRow>
        )}
        <QuickFilters />
        <DataView {...view} table={{ showPageInfo: true, ...table }} attributes={attributes} />
      </DataProvider>
    </FilterProvider>
  )
}

/**
 * Picks the later of the two dates as text, which works because the year comes first. With
 * '2026-03-01' and no booked shift, the sorted pair is '0000', '2026-03-01' and the second is
 * taken. A row with neither date yields '0000' and so ends at the bottom of the table.
 */
const getLatestDate = ({ last_worked_shift_date, next_booked_shift_date }: Relationship): string =>
  [last_worked_shift_date ?? '0000', next_booked_shift_date ?? '0000'].sort()[1] ?? ''

/**
 * What the table is limited to and how its rows are merged. An id is undefined when the table
 * isn't that of one client or one location.
 */
interface TableScope {
  clientId?: RecordId
  locationId?: RecordId
  groupByClient: boolean
  groupByWorker: boolean
}

/** The shifts table with the worked shifts that a row counts: those of a merged row are of several places. */
function getShiftsPage(relationship: Relationship, scope: TableScope): string {
  const { worker_id, client_id, location_id, last_worked_shift_date } = relationship
  const { clientId, locationId, groupByClient, groupByWorker } = scope
  // A row merged by worker can span clients and locations, so its own place ids would leave out
  // shifts that it counts; the ids of the table take their place. A row merged by client can still
  // use its own client_id. An unmerged row is pinned down by its location. Worker is tested first,
  // so it wins when both toggles are on. In the table of client 7, the merged row of worker 5
  // filters on worker 5 and client 7, without a location.
  const place = groupByWorker
    ? { client_id: clientId, location_id: locationId }
    : groupByClient
      ? { client_id, location_id: locationId }
      : { location_id }
  // An id that the scope lacks becomes an undefined condition, which leaves no trace in the link,
  // rather than a search for the value undefined.
  const conditions = mapValues({ worker_id, ...place }, (id) =>
    id === undefined ? undefined : { type: 'ModelId', operator: 'IN', values: [id] },
  )
  // Booked shifts can also lie ahead, so the date of the last worked shift is the upper bound that
  // keeps those out. Without such a date there is no bound.
  const worked = {
    status: ['Booked', 'Declared'],
    date: last_worked_shift_date
      ? { type: 'Date', operator: '<=', value: last_worked_shift_date }
      : undefined,
  }
  // no view: the one that was last chosen there has other shifts
  return withFilterParameter(`${staffRoutes.shifts.overview}?view=`, { ...conditions, ...worked })
}

/** What never happened needs no line on a card. */
const hideEmpty = (field: keyof Relationship) => ({ hidden: (row: Relationship) => !row[field] })

function useRelationshipAttributes(scope: TableScope) {
  const { word } = useI18n()
  // The scope is a new object on each render, so the memo below depends on its four fields
  // instead. The link renderer closes over the scope itself, which stays right as long as every
  // field is among the dependencies: add a new one there too.
  const { clientId, locationId, groupByClient, groupByWorker } = scope
  return useColumns<DataViewAttribute<JoinedRelationship>>(
    () => [
      { accessor: 'worker_id', dataType: 'workerId', listRole: 'title' },
      !clientId && !locationId && { accessor: 'client_id', dataType: 'clientId', listRole: 'title' },
      !groupByClient &&
        !groupByWorker && { accessor: 'location_id', dataType: 'locationId', listRole: 'title' },
      { accessor: 'status', dataType: RelationshipStatus, listRole: 'tag', table: { fixedWidth: 120 } },
      {
        accessor: 'number_of_worked_shifts',
        listRole: 'meta',
        list: {
          ...hideEmpty('number_of_worked_shifts'),
          header: false,
          // No case for zero is needed here, since hideEmpty hides the entry for any falsy count.
          render: ({ value }) => word('x-worked-shifts', { count: Number(value) }),
        },
        table: {
          fixedWidth: 140,
          totals: true,
          // A negative rowIndex is no position in the list of records, so that count is shown
          // without a target. Zero or a missing count shows the empty value instead of a link to
          // nothing.
          render: ({ row, rowIndex, value }) =>
            value ? (
              <LabelLink to={rowIndex < 0 ? undefined : getShiftsPage(row, scope)}>
                {word('x-shifts', { count: Number(value) })}
              </LabelLink>
            ) : (
              <EmptyValue />
            ),
        },
      },
      {
        accessor: 'number_of_worked_hours',
        dataType: 'numberOfHours',
        listRole: 'meta',
        list: hideEmpty('number_of_worked_hours'),
        table: { fixedWidth: 140, totals: true },
      },
      {
        accessor: 'last_worked_shift_date',
        dataType: 'date',
        listRole: 'meta',
        list: hideEmpty('last_worked_shift_date'),
        table: { fixedWidth: 140 },
      },
      {
        accessor: 'next_booked_shift_date',
        dataType: 'date',
        listRole: 'meta',
        list: hideEmpty('next_booked_shift_date'),
        table: { fixedWidth: 140 },
      },
    ],
    [word, clientId, locationId, groupByClient, groupByWorker],
  )
}
