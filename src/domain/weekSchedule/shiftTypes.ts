import type { OnCallShiftType } from '@/domain/records/enumKeys'
import type { ShiftType, ShiftTypeSet } from '@/domain/records/rates'
import type { WeekScheduleDay } from '@/domain/records/shifts'

/** What the place, role and flow configuration of a shift let it choose from. */
export interface OfferedChoices {
  shiftTypeSet?: ShiftTypeSet | null
  allowedOnCallShiftTypes?: readonly OnCallShiftType[] | null
}

/** The types of shift to choose from: one with an on-call duty would bring that along, allowed or not. */
export const listOfferedTypes = ({ shiftTypeSet, allowedOnCallShiftTypes }: OfferedChoices): ShiftType[] =>
  (shiftTypeSet?.shift_types ?? []).filter(({ shift_attributes }) => {
    const duty = shift_attributes?.on_call_shift_type
    return !duty || allowedOnCallShiftTypes?.includes(duty)
  })

/** The types of shift that can be worked on a weekday, or, without one, on every day. */
export const listTypesForWeekday = (shiftTypes: readonly ShiftType[], weekday?: number): ShiftType[] =>
  shiftTypes.filter(({ days_of_week: days }) => {
    if (!days) return true
    const offered = new Set(days.map((day) => day % 7))
    return weekday === undefined ? offered.size === 7 : offered.has(weekday)
  })

/** What a day takes over from the type of shift that is chosen for it. */
export function readShiftType(shiftType: ShiftType | undefined): Partial<WeekScheduleDay> {
  if (!shiftType) return { shift_type_id: null }
  const { id, shift_attributes } = shiftType
  if (!shift_attributes) return { shift_type_id: id }
  const { start_time, end_time, minutes_breaktime, on_call_shift_type } = shift_attributes
  const { on_call_start_time = null, on_call_end_time = null } = shift_attributes
  return {
    shift_type_id: id,
    start_time,
    end_time,
    minutes_breaktime: minutes_breaktime ?? 0,
    on_call_shift_type: on_call_shift_type ?? null,
    ...(on_call_shift_type && { on_call_start_time, on_call_end_time }),
  }
}
