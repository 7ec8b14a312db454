import { daysFrom, listDays } from '@/core/dates/days'
import { toApiDate } from '@/core/dates/parse'
import { listPublicHolidays } from '@/domain/finance/publicHolidays'
import type { ApiDate } from '@/domain/records/values'

const isPlain = (day: ApiDate) =>
  new Date(day).getUTCDay() % 6 !== 0 &&
  !listPublicHolidays(Number(day.slice(0, 4))).some(({ date }) => date === day)

/** The last day that has passed, with its night, on which work is worth what it is on any other. */
export function findPlainDay(): ApiDate {
  const today = toApiDate(new Date())
  const days = listDays(daysFrom(today, -20), daysFrom(today, -2))
  return days.findLast((day) => isPlain(day) && isPlain(daysFrom(day, 1)))!
}
