/*
 * Turns a set of shift types into options for a select, narrowed to one weekday if a date is given
 * and sorted by start time. The filtering and sorting stand apart from the component, so they can
 * be used without rendering.
 */
import { sortBy } from 'es-toolkit/array'
import { useMemo } from 'react'
import type { DateValue } from '@/core/dates/parse'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { ShiftType } from '@/domain/records/rates'
import { isoWeekday } from '@/domain/weekSchedule/schedule'
import { listTypesForWeekday } from '@/domain/weekSchedule/shiftTypes'
import { modelIcons } from '@/ui/icons/modelIcons'
import type { SelectOption } from '@/ui/select/option'
import { Select } from '@/ui/select/Select'
import type { SelectProps } from '@/ui/select/selectProps'

interface ShiftTypeSelectProps<Value> extends Omit<SelectProps<Value>, 'options'> {
  shiftTypes: readonly ShiftType[]
  /** Offers only the types of its day of the week. */
  forDate?: DateValue | null
}

/** The types that can be chosen on a date, or on any; the earliest first. */
export function listShiftTypes(shiftTypes: readonly ShiftType[], date?: DateValue | null): ShiftType[] {
  // ISO counts Sunday as 7 while the types count it as 0, hence the remainder: 7 % 7 = 0, and
  // Monday to Saturday stay 1 to 6.
  const offered = date ? listTypesForWeekday(shiftTypes, isoWeekday(date) % 7) : shiftTypes
  // Times are compared as text, which needs the leading zero: "07:00" comes before "14:00", but
  // "7:00" would come after it.
  return sortBy(offered, [({ shift_attributes }) => shift_attributes.start_time])
}

/** A choice among the types of shift of a set. */
export function ShiftTypeSelect<Value = unknown>({
  shiftTypes,
  forDate,
  ...select
}: ShiftTypeSelectProps<Value>) {
  const word = useBundleTranslator('words')
  // The list is rebuilt when the array of types is a new one, so callers should keep it stable
  // between renders.
  const options = useMemo(
    () =>
      listShiftTypes(shiftTypes, forDate).map(({ id, code, title, shift_attributes }): SelectOption => {
        const { start_time, end_time, minutes_breaktime } = shift_attributes
        return {
          value: id,
          label: code,
          icon: modelIcons.shiftType.icon,
          info: title,
          labelForSearch: title,
          meta: [
            { key: 'times', icon: 'clock', label: `${start_time} - ${end_time}` },
            minutes_breaktime > 0 && {
              key: 'breaktime',
              icon: modelIcons.breaktime.icon,
              label: word('x-minutes-short', { count: minutes_breaktime }),
            },
          ],
        }
      }),
    [shiftTypes, forDate, word],
  )
  return <Select placeholder={word('select')} {...select} options={options} />
}
