/*
 * Turns a range of dates into rows of days and finds the days between two corners of those rows.
 * Days are compared by key, so the time in a date plays no part. The place of a day in its row
 * serves as its column.
 */
import { isMonday } from '@/core/dates/calendar'
import { toApiDate } from '@/core/dates/parse'
import { type DateRange, datesInRange } from '../viewRange'

export interface CalendarDay {
  /** "yyyy-MM-dd" */
  key: string
  date: Date
}

/** "yyyy-MM" */
export const monthKeyOf = (date: Date): string => toApiDate(date).slice(0, 7)

/** The rows of a calendar: each Monday begins a new one. */
export function listWeeks(range: DateRange, hideWeekend = false): CalendarDay[][] {
  const weeks: CalendarDay[][] = []
  for (const date of datesInRange(range, hideWeekend)) {
    const day = { key: toApiDate(date), date }
    const week = weeks.at(-1)
    // The first day opens a row even when it isn't a Monday.
    if (!week || isMonday(date)) weeks.push([day])
    else week.push(day)
  }
  return weeks
}

const placeOf = (weeks: readonly CalendarDay[][], key: string) => {
  // A key that is in no week gives -1 for both row and column.
  const row = weeks.findIndex((week) => week.some((day) => day.key === key))
  return { row, column: weeks[row]?.findIndex((day) => day.key === key) ?? -1 }
}

/** All days in the rectangle between two days, week by week. */
export function coverDays(weeks: readonly CalendarDay[][], from: string, to: string): CalendarDay[] {
  const [start, end] = [placeOf(weeks, from), placeOf(weeks, to)]
  // Both ends count, and a drag may go up or to the left: columns 4 and 1 cover 1 to 4.
  const isBetween = (place: number, one: number, other: number) =>
    place >= Math.min(one, other) && place <= Math.max(one, other)
  return weeks.flatMap((week, row) =>
    isBetween(row, start.row, end.row)
      ? week.filter((_, column) => isBetween(column, start.column, end.column))
      : [],
  )
}
