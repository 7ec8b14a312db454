import { groupBy } from 'es-toolkit'
import { parseDate } from '@/core/dates/parse'
import { isSameValue } from '@/core/util/lists'
import { GroupShiftsBy } from '@/domain/enums/shiftGroups'
import type { Shift } from '@/domain/records/shifts'
import type { CalendarEventGroup } from '@/ui/calendar/events/calendarEvent'

/** The shifts that belong together as one event over the days they fall on. */
export const groupShiftsForCalendar = (
  shifts: readonly Shift[],
  groupByKey: GroupShiftsBy,
): CalendarEventGroup<Shift>[] =>
  // a letter in front keeps the order of the first shifts: number keys would be sorted
  Object.values(groupBy(shifts, (shift) => `_${GroupShiftsBy.enum[groupByKey].groupBy(shift)}`)).map(
    toEventGroup,
  )

/** By their first shift: a group whose shifts are the same stays the same one, and its card stays at rest. */
const knownGroups = new WeakMap<Shift, CalendarEventGroup<Shift>>()

function toEventGroup(records: readonly Shift[]): CalendarEventGroup<Shift> {
  const known = knownGroups.get(records[0]!)
  if (known && isSameValue(known.records, records)) return known
  const group = buildEventGroup(records)
  knownGroups.set(records[0]!, group)
  return group
}

function buildEventGroup(records: readonly Shift[]): CalendarEventGroup<Shift> {
  const starts = records.map(({ starts_at }) => starts_at).sort()
  const ends = records.map(({ ends_at }) => ends_at).sort()
  return {
    type: 'Shift',
    id: records.map(({ id }) => id).join('+'),
    records,
    dates: [...new Set(records.map(({ date }) => date.slice(0, 10)))].sort(),
    startsAt: parseDate(starts[0]!),
    endsAt: parseDate(ends.at(-1)!),
  }
}
