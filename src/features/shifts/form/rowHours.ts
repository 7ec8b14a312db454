import { addDays } from '@/core/dates/calendar'
import { setTimeOfDay } from '@/core/dates/parse'
import type { ApiDate } from '@/domain/records/values'
import type { ShiftDayValues } from './shiftDays'

type RowTimes = Pick<ShiftDayValues, 'start_time' | 'end_time' | 'minutes_breaktime'>

/** The hours that a row comes to, without the break; one that ends before it can goes on the next day. */
export function getRowHours(date: ApiDate, { start_time, end_time, minutes_breaktime }: RowTimes): number {
  if (!start_time || !end_time) return 0
  const earliestEnd = setTimeOfDay(date, start_time).getTime() + (minutes_breaktime ?? 0) * 60_000
  let end = setTimeOfDay(date, end_time)
  while (end.getTime() <= earliestEnd) end = addDays(end, 1)
  return (end.getTime() - earliestEnd) / 3_600_000
}
