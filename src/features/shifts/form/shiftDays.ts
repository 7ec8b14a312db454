import type { EditedShift, ShiftBatchDay } from '@/domain/actions/shifts'
import type { WeekSchedule } from '@/domain/records/shifts'
import type { ApiDate } from '@/domain/records/values'
import { getScheduleDay } from '@/domain/weekSchedule/schedule'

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

/** What a row of a date takes over from the usual times of a week; what these leave open stays as it is. */
export function listScheduledFields(
  schedule: WeekSchedule,
  date: ApiDate,
): [field: string, value: unknown][] {
  const { day_of_week, ...fields } = getScheduleDay(schedule, date) ?? {}
  return Object.entries(fields).filter(([, value]) => value)
}
