import type { OnCallActivePeriod, Shift } from '@/domain/records/shifts'
import type { ApiDateTime } from '@/domain/records/values'

/** Texts of one width compare as the times that they stand for. */
type OptionalTime = ApiDateTime | null | undefined

interface OnCallPeriod {
  startsAt: ApiDateTime
  endsAt: ApiDateTime
}

/** Whether someone was called, from start to end, while on call. */
export const isActiveWithinOnCall = (
  { starts_at, ends_at }: OnCallActivePeriod,
  { startsAt, endsAt }: OnCallPeriod,
): boolean => starts_at >= startsAt && starts_at < endsAt && starts_at <= ends_at && ends_at <= endsAt

interface DeclaredOnCallTimes {
  starts_at: ApiDateTime
  ends_at: ApiDateTime
  on_call_starts_at?: OptionalTime
  on_call_ends_at?: OptionalTime
}

/** Whether the time on call, as far as it is known, lies within the shift. */
export const isOnCallWithinShift = (declared: DeclaredOnCallTimes): boolean =>
  !(declared.on_call_starts_at && declared.on_call_starts_at < declared.starts_at) &&
  !(declared.on_call_ends_at && declared.on_call_ends_at > declared.ends_at)

/** When a worker is to be on call: the whole shift where it doesn't say; never in a shift of another kind. */
export const getPlannedOnCallTimes = (
  shift: Pick<
    Shift,
    'on_call_shift_type' | 'on_call_starts_at' | 'on_call_ends_at' | 'starts_at' | 'ends_at'
  >,
) => ({
  on_call_starts_at: shift.on_call_shift_type ? (shift.on_call_starts_at ?? shift.starts_at) : null,
  on_call_ends_at: shift.on_call_shift_type ? (shift.on_call_ends_at ?? shift.ends_at) : null,
})

/** Nobody is on call outside the shift; who went home before it began was so for no time. */
export function keepWithinShift(
  time: ApiDateTime,
  { starts_at, ends_at }: Pick<DeclaredOnCallTimes, 'starts_at' | 'ends_at'>,
): ApiDateTime {
  if (time < starts_at) return starts_at
  return time > ends_at ? ends_at : time
}
