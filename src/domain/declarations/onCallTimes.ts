import type { OnCallActivePeriod } from '@/domain/records/shifts'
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
