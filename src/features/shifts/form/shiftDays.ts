import type { EditedShift, ShiftBatchDay } from '@/domain/actions/shifts'
import type { WeekSchedule, WeekScheduleDay } from '@/domain/records/shifts'
import type { ApiDate, RecordId } from '@/domain/records/values'
import { getScheduleDay } from '@/domain/weekSchedule/schedule'
import type { OfferedChoices } from '@/domain/weekSchedule/shiftTypes'
import { noOnCallDuty, offersShiftType } from './offeredChoices'

/** A row of the forms that make and edit shifts: those of one date, or one that exists. */
export type ShiftDayValues = Partial<ShiftBatchDay & EditedShift>

/** The times that new shifts get until someone chooses others. */
export const defaultShiftDaysTemplate: WeekSchedule = {
  same_for_all_days: true,
  days: [
    {
      day_of_week: 0,
      start_time: '08:00',
      end_time: '17:00',
      minutes_breaktime: 0,
      number_of_workers: 1,
      on_call_start_time: null,
      on_call_end_time: null,
      on_call_shift_type: null,
      shift_type_id: null,
    },
  ],
}

/** A row whose times are set together with those of others. */
export interface ScheduledRow extends OfferedChoices {
  date: ApiDate
  /** That it has until now. */
  shift_type_id?: RecordId | null
  /** Has its worker. */
  isBooked?: boolean
}

/**
 * What a row takes over from the usual times of a week; what these leave open stays as it is. Another type of
 * shift goes to the rows that can have it, and brings its break and on-call duty, or that there is none. Of a
 * schedule that was shown first only what was changed counts, and then also that there is no break.
 */
export function listScheduledFields(
  schedule: WeekSchedule,
  row: ScheduledRow,
  shown?: WeekSchedule,
): [field: string, value: unknown][] {
  const day = getScheduleDay(schedule, row.date)
  const shownDay = getScheduleDay(shown, row.date)
  if (!day) return []
  const { day_of_week, number_of_workers, shift_type_id, ...others } = day
  const { on_call_shift_type, on_call_start_time = null, on_call_end_time = null, ...times } = others
  const duty = { on_call_shift_type, on_call_start_time, on_call_end_time }
  const isSet = ([field, value]: [string, unknown]) =>
    shownDay ? (value || value === 0) && value !== shownDay[field as keyof WeekScheduleDay] : Boolean(value)
  const listSet = (fields: object) => Object.entries(fields).filter(isSet)
  const usual = listSet({ ...times, ...(!row.isBooked && { number_of_workers }) })
  if (shift_type_id && ![row.shift_type_id, shownDay?.shift_type_id].includes(shift_type_id)) {
    if (!offersShiftType(row, shift_type_id)) return usual
    const { minutes_breaktime = 0 } = times
    const ofType = { shift_type_id, minutes_breaktime, ...(on_call_shift_type ? duty : noOnCallDuty) }
    return [...usual, ...Object.entries(ofType)]
  }
  const isAllowed = on_call_shift_type && row.allowedOnCallShiftTypes?.includes(on_call_shift_type)
  return isAllowed ? [...usual, ...listSet(duty)] : usual
}
