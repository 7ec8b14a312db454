import { parseDate } from '@/core/dates/parse'
import { isObject } from '@/core/util/isObject'
import type { Shift } from '@/domain/records/shifts'

type ShiftTimes = Partial<Pick<Shift, 'starts_at' | 'ends_at' | 'hours_breaktime'>>

/** The worked hours: without the break; nothing while the shift has no times. */
export function getShiftHours(
  shift: ShiftTimes | null | undefined,
  allowNegative = true,
): number | undefined {
  if (!shift?.starts_at || !shift.ends_at) return undefined
  const milliseconds = parseDate(shift.ends_at).getTime() - parseDate(shift.starts_at).getTime()
  const hours = milliseconds / 3_600_000 - (shift.hours_breaktime ?? 0)
  return allowNegative ? hours : Math.max(hours, 0)
}

interface TimeSpan<Moment> {
  starts_at: Moment
  ends_at: Moment
}

/** Whether two shifts share time; those that only touch do so when `inclusive`. */
export const shiftsOverlap = <Moment extends string | Date>(
  one: TimeSpan<Moment>,
  other: TimeSpan<Moment>,
  inclusive = false,
): boolean =>
  inclusive
    ? one.starts_at <= other.ends_at && other.starts_at <= one.ends_at
    : one.starts_at < other.ends_at && other.starts_at < one.ends_at

type Times = Pick<Shift, 'id' | 'starts_at' | 'ends_at'>

/** The shifts of the first list that share time with another shift of the second. */
export function getOverlappingShifts<Candidate extends Times>(
  shifts: readonly Candidate[],
  others: readonly Times[],
): Candidate[] {
  const lasting = others.filter(({ starts_at, ends_at }) => starts_at < ends_at)
  return shifts.filter(
    ({ id, starts_at, ends_at }) =>
      starts_at < ends_at &&
      lasting.some((other) => other.id !== id && shiftsOverlap({ starts_at, ends_at }, other)),
  )
}

/** Whether a record or the data of a form says which job it belongs to. @public */
export const hasJobId = (value: unknown): boolean => isObject(value) && 'job_id' in value
