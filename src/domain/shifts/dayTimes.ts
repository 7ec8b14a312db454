import { daysFrom } from '@/core/dates/days'
import { setTimeOfDay, toApiDateTime } from '@/core/dates/parse'
import type { OnCallShiftType } from '@/domain/records/enumKeys'
import type { ApiDate, ApiTime } from '@/domain/records/values'

export interface DayTimes {
  start_time: ApiTime
  end_time: ApiTime
  on_call_shift_type?: OnCallShiftType | null
  on_call_start_time?: ApiTime | null
  on_call_end_time?: ApiTime | null
}

/** A time that the clock skips in spring moves an hour on. */
const at = (date: ApiDate, time: ApiTime) => toApiDateTime(setTimeOfDay(date, time))

/** What isn't after its start is on the next day. */
const after = (date: ApiDate, start: ApiTime, end: ApiTime) => at(end > start ? date : daysFrom(date, 1), end)

function readOnCallTimes(date: ApiDate, day: DayTimes) {
  const { on_call_shift_type, on_call_start_time: from, on_call_end_time: until, start_time } = day
  if (!on_call_shift_type) return { on_call_starts_at: null, on_call_ends_at: null }
  const startDate = from && from < start_time ? daysFrom(date, 1) : date
  return {
    on_call_starts_at: from ? at(startDate, from) : null,
    on_call_ends_at: until ? after(startDate, from ?? start_time, until) : null,
  }
}

/** When a shift begins and ends that a form describes by its date and clock times. */
export const readDayTimes = (date: ApiDate, day: DayTimes) => ({
  starts_at: at(date, day.start_time),
  ends_at: after(date, day.start_time, day.end_time),
  ...readOnCallTimes(date, day),
})

/**
 * Whether the time on call, as far as it is known, lies within the shift. Otherwise it would be that of another
 * night: this one would be paid as work, and couldn't be declared.
 */
export const isOnCallDuringShift = ({
  starts_at,
  ends_at,
  on_call_starts_at,
  on_call_ends_at,
}: ReturnType<typeof readDayTimes>): boolean =>
  (on_call_starts_at ?? starts_at) < ends_at && (on_call_ends_at ?? ends_at) <= ends_at
