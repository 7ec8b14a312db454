import { daysFrom } from '@/core/dates/days'
import type { RepeatShiftsPeriodType } from '@/domain/enums/shifts'
import type { ApiDate } from '@/domain/records/values'

export interface RepeatSettings {
  period_type: RepeatShiftsPeriodType
  /** So many days from one shift to the next. */
  period_value: number
  // spelled as it is stored
  until_type: 'Date' | 'Occurences'
  until_date: ApiDate
  until_occurrences: number
}

/** The later dates on which a shift comes again. */
export function repeatDates(date: ApiDate, settings: RepeatSettings): ApiDate[] {
  const { period_value, until_type, until_date, until_occurrences } = settings
  if (until_type === 'Occurences') {
    return Array.from({ length: until_occurrences }, (_, index) => daysFrom(date, (index + 1) * period_value))
  }
  const dates: ApiDate[] = []
  for (let next = daysFrom(date, period_value); next <= until_date; next = daysFrom(next, period_value)) {
    dates.push(next)
  }
  return dates
}
