import type { WeekSchedule, WeekScheduleDay } from '@/domain/records/shifts'
import { listOfferedTypes, type OfferedChoices } from '@/domain/weekSchedule/shiftTypes'

type Choices = Partial<
  Pick<WeekScheduleDay, 'shift_type_id' | 'on_call_shift_type' | 'on_call_start_time' | 'on_call_end_time'>
>

export const offersShiftType = (offered: OfferedChoices, id: WeekScheduleDay['shift_type_id']): boolean =>
  listOfferedTypes(offered).some((shiftType) => shiftType.id === id)

export const noOnCallDuty = { on_call_shift_type: null, on_call_start_time: null, on_call_end_time: null }

/** The changes that leave a row without what it can't choose. */
export const listUnofferedChoices = (row: Choices, offered: OfferedChoices): Choices => ({
  ...(row.shift_type_id && !offersShiftType(offered, row.shift_type_id) && { shift_type_id: null }),
  ...(row.on_call_shift_type &&
    !offered.allowedOnCallShiftTypes?.includes(row.on_call_shift_type) &&
    noOnCallDuty),
})

export const keepOfferedChoices = (schedule: WeekSchedule, offered: OfferedChoices): WeekSchedule => ({
  ...schedule,
  days: schedule.days.map((day) => ({ ...day, ...listUnofferedChoices(day, offered) })),
})
