import { addDays, isWeekend, nextMonday } from '@/core/dates/calendar'
import { toApiDate } from '@/core/dates/parse'
import { type DateRange, getViewDateRange, toDayRange } from '@/ui/calendar/viewRange'

/** The days that a week shows: of this week what is still to come, and as many days of the next. */
export function getShownWeek(date: Date, today: Date, hideWeekend = false): DateRange {
  if (toApiDate(date) !== toApiDate(today)) return getViewDateRange(date, 'Week')
  return toDayRange([hideWeekend && isWeekend(date) ? nextMonday(date) : date, addDays(date, 6)])
}
