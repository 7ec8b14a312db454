import { groupBy } from 'es-toolkit'
import { parseDate } from '@/core/dates/parse'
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

function toEventGroup(records: readonly Shift[]): CalendarEventGroup<Shift> {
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
