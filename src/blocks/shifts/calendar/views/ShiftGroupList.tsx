/*
 * Lists the shift groups of a calendar as records of a data view. Groups of other types are
 * dropped first, then each one left is copied with the number of distinct workers who responded to
 * its shifts. That number is sorted on like a field of the record, and it also decides whether a
 * column for responses exists at all.
 */
import { uniqBy } from 'es-toolkit'
import { useMemo } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { useColumns } from '@/domain/cells/useColumns'
import type { Shift } from '@/domain/records/shifts'
import { DataProvider } from '@/shell/dataviews/DataProvider'
import { DataView } from '@/shell/dataviews/DataView'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { useCalendarEvents } from '@/ui/calendar/context'
import type { CalendarEventGroup } from '@/ui/calendar/events/calendarEvent'
import { modelIcons } from '@/ui/icons/modelIcons'
import { IconLabel } from '@/ui/primitives/IconLabel'
import { useActiveOptations } from '../eventData'
import { isShiftGroup } from '../shiftEvents'
import { GroupDatesCell } from './GroupDatesCell'

interface ListedGroup extends CalendarEventGroup<Shift> {
  /** How many workers responded. */
  optations: number
}

/** The calendar's shift groups below each other, whatever their dates. */
export function ShiftGroupList() {
  const groups = useListedGroups()
  // One group with responses brings in the column for all rows; when no group has them it is left
  // out.
  const attributes = useGroupAttributes(groups.some(({ optations }) => optations > 0))
  return (
    <DataProvider records={groups} defaultSortBy={{ attribute: 'startsAt', direction: 'asc' }} disableFilters>
      <DataView attributes={attributes} />
    </DataProvider>
  )
}

function useListedGroups(): ListedGroup[] {
  const { groupedEvents = [] } = useCalendarEvents()
  // The same array of responses gives the same grouped object, so this dependency does not undo
  // the memo below on each render.
  const optations = useActiveOptations()
  return useMemo(
    () =>
      groupedEvents.filter(isShiftGroup).map((group) => {
        // A shift without active responses has no entry at all, hence the empty fallback.
        const ofGroup = group.records.flatMap(({ id }) => optations[id] ?? [])
        // Workers are counted, not responses: if worker 4 responded to two shifts of the group and
        // worker 7 to one, the number is 2.
        return { ...group, optations: uniqBy(ofGroup, ({ worker_id }) => worker_id).length }
      }),
    [groupedEvents, optations],
  )
}

function useGroupAttributes(hasOptations: boolean) {
  const { attr, word } = useI18n()
  // The accessors that begin with records.0 read the first shift only, so a group with mixed roles
  // or jobs is listed under those of its first shift. The dates column has the start as its value,
  // while its cell shows the whole span.
  return useColumns<DataViewAttribute<ListedGroup>>(
    () => [
      {
        accessor: 'startsAt',
        header: attr('dates'),
        listRole: 'title',
        render: GroupDatesCell,
        table: { minWidth: 310 },
      },
      {
        accessor: 'records.length',
        header: attr('number_of_shifts'),
        sortDescFirst: true,
        listRole: 'meta',
        list: {
          header: false,
          icon: 'calendar',
          render: ({ row }) => word('x-shifts', { count: row.records.length }),
        },
        table: { fixedWidth: 100 },
      },
      {
        accessor: 'records.0.location_id',
        header: attr('location_id'),
        dataType: 'locationId',
        listRole: 'tag',
        list: { color: 'primary' },
      },
      { accessor: 'records.0.role_id', header: attr('role_id'), dataType: 'roleId', listRole: 'tag' },
      hasOptations && {
        accessor: 'optations',
        header: attr('optations'),
        sortDescFirst: true,
        listRole: 'meta',
        list: {
          ...modelIcons.optation,
          header: false,
          // The column may exist because of another group, so a row without responses hides its
          // own zero.
          hidden: ({ optations }) => !optations,
          render: ({ row }) => word('x-optations', { count: row.optations }),
        },
        table: {
          fixedWidth: 100,
          // The comparison yields false for zero; a bare number before the && would make React
          // print a 0 in the cell.
          render: ({ row }) =>
            row.optations > 0 && <IconLabel {...modelIcons.optation} label={row.optations} />,
        },
      },
      {
        accessor: 'records.0.job_id',
        header: attr('job_id'),
        dataType: 'jobId',
        listRole: 'tag',
        list: { hidden: ({ records }) => !records[0]?.job_id },
      },
    ],
    [attr, word, hasOptations],
  )
}
