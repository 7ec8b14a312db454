import { maxBy } from 'es-toolkit'
import { add, addDays } from '@/core/dates/calendar'
import { type DateValue, parseDate, toApiDateTime } from '@/core/dates/parse'
import type { Declaration } from '@/domain/records/shifts'
import type { ApiDateTime } from '@/domain/records/values'

interface DeclaredTimes {
  starts_at: ApiDateTime
  ends_at: ApiDateTime
  hours_breaktime?: number | null
  is_cancelled?: boolean
}

/** The hours that a declared shift was worked, without the break; none while that is still too long. */
export function getDeclaredHours({
  starts_at,
  ends_at,
  hours_breaktime,
  is_cancelled,
}: DeclaredTimes): number {
  if (is_cancelled) return 0
  const milliseconds = parseDate(ends_at).getTime() - parseDate(starts_at).getTime()
  return Math.max(Math.trunc(milliseconds / 60_000) / 60 - (hours_breaktime ?? 0), 0)
}

/** Whether a shift was declared as not worked: its times are only those that were planned. */
export const isDeclaredAsNotWorked = (
  declarations: readonly Pick<Declaration, 'id' | 'shift_attributes'>[] | null | undefined,
): boolean => Boolean(maxBy(declarations ?? [], ({ id }) => id)?.shift_attributes.is_cancelled)

/** Whether hours are still to come. People round their times, and the clock of a device may be behind. */
export const isYetToBeWorked = (endsAt: ApiDateTime | null | undefined, now: DateValue): boolean =>
  Boolean(endsAt && endsAt > toApiDateTime(add(now, { minutes: 15 })))

const moveDays = (dateTime: ApiDateTime, days: number): ApiDateTime => toApiDateTime(addDays(dateTime, days))

/** The end on the day that people mean who type a time only: after the start, for at most 24 hours of work. */
export function wrapDeclaredEnd(times: DeclaredTimes): ApiDateTime {
  let { ends_at } = times
  if (!ends_at || times.is_cancelled) return ends_at
  while (getDeclaredHours({ ...times, ends_at }) > 24) ends_at = moveDays(ends_at, -1)
  // without the break: one that is too long doesn't make the shift a day longer
  while (getDeclaredHours({ ...times, ends_at, hours_breaktime: 0 }) <= 0) ends_at = moveDays(ends_at, 1)
  return ends_at
}
