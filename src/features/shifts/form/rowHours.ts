import { addDays } from 'date-fns/addDays'
import { addMinutes } from 'date-fns/addMinutes'
import { AmsterdamDate } from '@/core/dates/amsterdamDate'
import { setTimeOfDay } from '@/core/dates/parse'
import type { ApiDate } from '@/domain/records/values'
import type { ShiftDayValues } from './shiftDays'

type RowTimes = Pick<ShiftDayValues, 'start_time' | 'end_time' | 'minutes_breaktime'>

/** The hours that a row comes to, without the break; one that ends before it can goes on the next day. */
export function getRowHours(date: ApiDate, { start_time, end_time, minutes_breaktime }: RowTimes): number {
  if (!start_time || !end_time) return 0
  const breakMinutes = minutes_breaktime ?? 0
  const start = setTimeOfDay(date, start_time)
  const earliestEnd = addMinutes(start, breakMinutes)
  let end = new AmsterdamDate(setTimeOfDay(date, end_time))
  while (end <= earliestEnd) end = addDays(end, 1)
  return (end.getTime() - earliestEnd.getTime()) / 3_600_000
}
