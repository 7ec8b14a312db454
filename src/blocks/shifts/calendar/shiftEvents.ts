import { isWeekend } from '@/core/dates/calendar'
import { formatTime } from '@/core/dates/format'
import { toApiDate } from '@/core/dates/parse'
import { compact } from '@/core/util/lists'
import type { Shift } from '@/domain/records/shifts'
import type { CalendarEventGroup } from '@/ui/calendar/events/calendarEvent'

export const isShiftGroup = (group: CalendarEventGroup): group is CalendarEventGroup<Shift> =>
  group.type === 'Shift'

export interface ShiftDay {
  date: Date
  /** Its place on the card. */
  column: number
  shifts: Shift[]
}

/** The days of a card that have shifts. */
export function listShiftDays(
  shifts: readonly Shift[],
  dates: readonly Date[],
  hideWeekend = false,
): ShiftDay[] {
  return dates
    .filter((date) => !hideWeekend || !isWeekend(date))
    .map((date, column) => {
      const day = toApiDate(date)
      return { date, column, shifts: shifts.filter((shift) => shift.date.startsWith(day)) }
    })
    .filter((day) => day.shifts.length > 0)
}

const joinDistinct = (texts: readonly string[]) => [...new Set(texts)].join('/')

/** The codes of the shifts' types, or else from when to when they are: "08:00/09:00 - 17:00". */
export function formatTimesOfDay(
  shifts: readonly Pick<Shift, 'starts_at' | 'ends_at' | 'shift_type'>[],
): string {
  const codes = compact(shifts.map(({ shift_type }) => shift_type?.code))
  if (codes.length) return joinDistinct(codes)
  const starts = shifts.map(({ starts_at }) => formatTime(starts_at))
  const ends = shifts.map(({ ends_at }) => formatTime(ends_at))
  return `${joinDistinct(starts)} - ${joinDistinct(ends)}`
}

/** Whether there is one value only, which may be none. */
export const areSame = (values: readonly unknown[]): boolean => new Set(values).size === 1
