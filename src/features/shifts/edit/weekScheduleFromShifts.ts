/*
 * Builds a weekly schedule from shifts: each shift becomes a day entry, the first entry per
 * weekday stays, and entries that differ only in weekday collapse into one.
 */
import { isEqual, uniqBy } from 'es-toolkit'
import type { Shift, WeekSchedule, WeekScheduleDay } from '@/domain/records/shifts'
import { isoWeekday } from '@/domain/weekSchedule/schedule'
import { defaultShiftDaysTemplate } from '../form/shiftDays'
import { readClockTime, readMinutesBreaktime, readOnCallDuty } from './editRequest'

/**
 * The remainder turns ISO Sunday, 7, into 0 and leaves Monday to Saturday at 1 to 6.
 */
const readDay = (shift: Shift): WeekScheduleDay => ({
  day_of_week: isoWeekday(shift.starts_at) % 7,
  start_time: readClockTime(shift.starts_at),
  end_time: readClockTime(shift.ends_at),
  minutes_breaktime: readMinutesBreaktime(shift),
  number_of_workers: shift.number_of_workers || 1,
  shift_type_id: shift.shift_type_id,
  // a type goes with its duty
  ...(shift.shift_type_id && readOnCallDuty(shift)),
})

/** The times that shifts have by weekday: those of the first one on each. */
export function weekScheduleFromShifts(shifts: readonly Shift[]): WeekSchedule {
  // The order of the shifts decides which one counts for its weekday.
  const days = uniqBy(shifts.map(readDay), ({ day_of_week }) => day_of_week)
  const [first] = days
  if (!first) return defaultShiftDaysTemplate
  // The weekday is levelled first, or two days could never be equal.
  const isSame = days.every((day) => isEqual({ ...day, day_of_week: first.day_of_week }, first))
  return { same_for_all_days: isSame, days: isSame ? [first] : days }
}
