import { getISOWeek } from 'date-fns/getISOWeek'
import { getISOWeekYear } from 'date-fns/getISOWeekYear'
import { groupBy, sumBy } from 'es-toolkit'
import { AmsterdamDate } from '@/core/dates/amsterdamDate'
import { type DateValue, parseDate } from '@/core/dates/parse'
import type { Shift } from '@/domain/records/shifts'
import { getShiftHours } from '@/domain/rules/shifts'

export interface ShiftWeek {
  key: string
  /** Number and year as people write them: "1 27" also for the last days of 2026. */
  label: string
  shifts: Shift[]
  hours: number
}

const readWeek = (date: DateValue) => {
  const day = new AmsterdamDate(parseDate(date))
  return { week: getISOWeek(day), year: getISOWeekYear(day) }
}

export function getWeekKey(date: DateValue): string {
  const { week, year } = readWeek(date)
  return `${week}:${year}`
}

export const sumHours = (shifts: readonly Shift[]): number =>
  sumBy([...shifts], (shift) => getShiftHours(shift) ?? 0)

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
