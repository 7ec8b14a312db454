import { parseDate } from '@/core/dates/parse'
import { toWallClock } from '@/core/dates/zone'
import type { WeekSchedule, WeekScheduleDay } from '@/domain/records/shifts'

export const maxWorkersPerScheduleDay = 25

/** The weekday in Amsterdam: Sunday is 0, Saturday 6. */
const weekdayOf = (date: Date | string): number => toWallClock(parseDate(date).getTime()).getUTCDay()

/** The weekday as surcharges count it: Monday is 1, Sunday 7. */
export const isoWeekday = (date: Date | string): number => weekdayOf(date) || 7

/** The usual times on a date, or on a weekday where Sunday is 0. */
export function getScheduleDay(
  schedule: WeekSchedule | null | undefined,
  day: Date | string | number,
): WeekScheduleDay | undefined {
  if (!schedule) return undefined
  if (schedule.same_for_all_days) return schedule.days[0]
  const weekday = typeof day === 'number' ? day % 7 : weekdayOf(day)
  return schedule.days.find(({ day_of_week }) => day_of_week % 7 === weekday)
}
