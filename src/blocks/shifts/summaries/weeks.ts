import { groupBy, sumBy } from 'es-toolkit'
import { addDays, startOfISOWeek } from '@/core/dates/calendar'
import { formatDate } from '@/core/dates/format'
import { type DateValue, toApiDate } from '@/core/dates/parse'
import type { Shift } from '@/domain/records/shifts'
import type { ApiDate } from '@/domain/records/values'
import { getShiftHours } from '@/domain/shifts/times'

export interface ShiftWeek {
  key: string
  /** Number and year as people write them: "1 27" also for the last days of 2026. */
  label: string
  shifts: Shift[]
  hours: number
}

/** The number of the date's week and the year that the week belongs to: "1:2027". */
export const getWeekKey = (date: DateValue): string => formatDate(date, 'nl', 'I:R')

/** The Monday from which on all weeks are whole, of shifts that are known from a date on. */
export const getFirstWholeWeek = (knownFrom: Date): ApiDate =>
  toApiDate(startOfISOWeek(addDays(knownFrom, 6)))

export const sumHours = (shifts: readonly Shift[]): number =>
  sumBy(shifts, (shift) => getShiftHours(shift) ?? 0)

/** The shifts by week, the newest first; those of a week from its first day on. */
export function groupByWeek(shifts: readonly Shift[]): ShiftWeek[] {
  const sorted = shifts.toSorted((one, other) => one.starts_at.localeCompare(other.starts_at))
  return Object.entries(groupBy(sorted, ({ date }) => getWeekKey(date)))
    .map(([key, group]) => {
      const [week, year = ''] = key.split(':')
      return { key, label: `${week} ${year.slice(-2)}`, shifts: group, hours: sumHours(group) }
    })
    .reverse()
}
