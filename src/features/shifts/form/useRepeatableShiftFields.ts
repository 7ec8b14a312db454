import type { ShiftDayValues } from './shiftDays'
import { useFormValuesByName } from './useFormValuesByName'

/** What a copy of a row takes over. */
const repeatableShiftFieldNames = [
  'start_time',
  'end_time',
  'number_of_workers',
  'date',
  'minutes_breaktime',
  'on_call_shift_type',
  'on_call_start_time',
  'on_call_end_time',
  'shift_type_id',
  'worker_rate',
  'worker_additional_rates',
  'client_rate',
  'margin_formula_id',
] as const satisfies readonly (keyof ShiftDayValues)[]

export type RepeatableShiftFields = Pick<ShiftDayValues, (typeof repeatableShiftFieldNames)[number]>

/** The values of a row that its copies take over. */
export function useRepeatableShiftFields(name: string): RepeatableShiftFields {
  return useFormValuesByName<RepeatableShiftFields>(
    repeatableShiftFieldNames.map((field) => `${name}.${field}`),
  )
}
