import { addDays } from 'date-fns/addDays'
import { isWeekend } from 'date-fns/isWeekend'
import { nextMonday } from 'date-fns/nextMonday'
import { AmsterdamDate } from '@/core/dates/amsterdamDate'
import { toApiDate } from '@/core/dates/parse'
import { type DateRange, getViewDateRange, toDayRange } from '@/ui/calendar/viewRange'

/** The days that a week shows: of this week what is still to come, and as many days of the next. */
export function getShownWeek(date: Date, today: Date, hideWeekend = false): DateRange {
  if (toApiDate(date) !== toApiDate(today)) return getViewDateRange(date, 'Week')
  const first = new AmsterdamDate(date)
  return toDayRange([hideWeekend && isWeekend(first) ? nextMonday(first) : first, addDays(first, 6)])
}
