import {
  addBusinessDays,
  addDays,
  endOfDay,
  endOfISOWeek,
  endOfMonth,
  isWeekend,
  nextMonday,
  startOfDay,
  startOfISOWeek,
  startOfMonth,
} from '@/core/dates/calendar'
import { toApiDate } from '@/core/dates/parse'

export type DateRange = readonly [start: Date, end: Date]

export type CalendarView = 'Day' | 'TwoDays' | 'TenDays' | 'List' | 'Month' | 'Week' | 'TwoWeeks'

const firstDays: Record<CalendarView, (date: Date, hideWeekend: boolean) => Date> = {
  Day: (date) => date,
  TwoDays: (date) => date,
  TenDays: (date, hideWeekend) => (hideWeekend && isWeekend(date) ? nextMonday(date) : date),
  List: (date) => startOfISOWeek(startOfMonth(date)),
  Month: (date) => startOfISOWeek(startOfMonth(date)),
  Week: (date) => startOfISOWeek(date),
  TwoWeeks: (date) => startOfISOWeek(date),
}

const lastDays: Record<CalendarView, (first: Date, hideWeekend: boolean, date: Date) => Date> = {
  Day: (first) => first,
  TwoDays: (first) => addDays(first, 1),
  TenDays: (first, hideWeekend) => (hideWeekend ? addBusinessDays : addDays)(first, 9),
  List: (_first, _hideWeekend, date) => endOfISOWeek(endOfMonth(date)),
  Month: (_first, _hideWeekend, date) => endOfISOWeek(endOfMonth(date)),
  Week: (first) => addDays(first, 6),
  TwoWeeks: (first) => addDays(first, 13),
}

const isCalendarView = (view: string): view is CalendarView => Object.hasOwn(firstDays, view)

/** The days in Amsterdam that a calendar view shows around a date; none for an unknown view. */
export function getViewDateRange(date: Date, view: CalendarView, hideWeekend?: boolean): DateRange
export function getViewDateRange(date: Date, view: string, hideWeekend?: boolean): DateRange | undefined
export function getViewDateRange(date: Date, view: string, hideWeekend = false): DateRange | undefined {
  if (!isCalendarView(view)) return undefined
  const first = firstDays[view](date, hideWeekend)
  return toDayRange([first, lastDays[view](first, hideWeekend, date)])
}

/** From the start of the earliest day to the end of the latest. */
export const toDayRange = (dates: readonly Date[]): DateRange => {
  const moments = dates.map((date) => date.getTime())
  return [startOfDay(new Date(Math.min(...moments))), endOfDay(new Date(Math.max(...moments)))]
}

/** The first day and every later one up to the end; with `businessDays` no later Saturdays and Sundays. */
export function datesInRange([start, end]: DateRange, businessDays = false): Date[] {
  const last = endOfDay(end)
  const dates: Date[] = []
  for (let date = start; date <= last; date = addDays(date, 1)) {
    if (date === start || !businessDays || !isWeekend(date)) dates.push(date)
  }
  return dates
}

const reaches = (end: Date, start: Date) => toApiDate(end) >= toApiDate(start)

/** Whether two ranges have a day in common. */
export const rangesOverlap = (a: DateRange, b: DateRange): boolean =>
  reaches(a[1], b[0]) && reaches(b[1], a[0])
