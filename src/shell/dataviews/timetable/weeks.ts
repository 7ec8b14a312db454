// Weeks of the clock in Amsterdam, from Monday to Sunday.

import { addDays, differenceInCalendarISOWeeks, setISODay } from '@/core/dates/calendar'
import { toApiDate } from '@/core/dates/parse'

/** Moves a date to another day of its week: 1 is Monday, 7 is Sunday. */
export const alignToDay = (date: Date, isoDay: number): Date => setISODay(date, isoDay)

export interface ShownPeriod {
  date: Date
  /** The day of the week that comes first; 0 begins at the date itself. */
  startOnDay: number
  numberOfDays: number
}

/** The days that show around a date. */
export function listShownDays({ date, startOnDay, numberOfDays }: ShownPeriod): Date[] {
  const first = startOnDay ? alignToDay(date, startOnDay) : date
  return Array.from({ length: numberOfDays }, (_, index) => addDays(first, index))
}

/** The date after a step back or forward; whole weeks begin on Monday. */
export function movePeriod(date: Date, direction: 1 | -1, numberOfDays: number): Date {
  const moved = addDays(date, direction * numberOfDays)
  return numberOfDays === 7 ? alignToDay(moved, 1) : moved
}

/** The number of weeks from the week of one date to that of another. */
export const countWeeksBetween = (from: Date, to: Date): number => differenceInCalendarISOWeeks(to, from)

/** Names the week of a date: the date of its Monday. */
export const getWeekKey = (date: Date): string => toApiDate(alignToDay(date, 1))
