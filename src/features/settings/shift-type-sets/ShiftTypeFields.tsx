/*
 * Shows the fields of one shift type: its code, title and weekdays, its times and break, and
 * on-call duty where a flow allows that. The field names are relative, so the component has to
 * stand inside a form section that names the item. The on-call row reads the times of the shift
 * from the same form, uses them as placeholders, and reports a problem when the duty doesn't fit
 * the shift.
 */
import { uniq } from 'es-toolkit'
import { emptyListAsNull } from '@/blocks/settings/emptyListAsNull'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { useSyncResource } from '@/core/store/readers'
import { OnCallShiftType } from '@/domain/enums/shifts'
import type { ShiftTypeAttributes } from '@/domain/records/rates'
import { isOnCallDuringShift, readDayTimes } from '@/domain/shifts/dayTimes'
import { useFieldName } from '@/ui/forms/engine/fieldName'
import { useFieldProblem } from '@/ui/forms/engine/useFieldHold'
import { FormField } from '@/ui/forms/FormField'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { BreaktimeInput } from '@/ui/inputs/numbers/BreaktimeInput'
import { TimeInput } from '@/ui/inputs/numbers/TimeInput'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { endTimeFormat } from '@/ui/inputs/typing/inputFormats'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { EnumSelect } from '@/ui/select/EnumSelect'
import { Select } from '@/ui/select/Select'

/** The fields of one shift type, in a section of the form that has its name. */
export function ShiftTypeFields() {
  const { t } = useI18n('modules.shift-types.form.item')
  const onCallTypes = useOnCallShiftTypeOptions()
  return (
    <>
      <FieldRow>
        <FormField name="code" info={t('code')}>
          <TextInput />
        </FormField>
        <FormField name="title">
          <TextInput />
        </FormField>
        <FormField name="days_of_week" optional>
          <WeekdaySelect />
        </FormField>
      </FieldRow>
      <FieldRow>
        <FormField name="shift_attributes.start_time">
          <TimeInput />
        </FormField>
        <FormField name="shift_attributes.end_time">
          <TimeInput options={endTimeFormat} />
        </FormField>
        <FormField name="shift_attributes.minutes_breaktime">
          <BreaktimeInput />
        </FormField>
      </FieldRow>
      {onCallTypes.length > 0 && <OnCallRow allowed={onCallTypes} />}
    </>
  )
}

/** The kinds of on-call duty that shifts can have by any of the flows. */
function useOnCallShiftTypeOptions(): OnCallShiftType[] {
  // A flow without settings or without allowed types adds nothing, and a type that several flows
  // allow counts once. If none remain, the on-call row is left out altogether.
  const flows = useSyncResource('flowConfigurations')
  return uniq(flows.flatMap(({ settings }) => settings?.allowedOnCallShiftTypes ?? []))
}

/**
 * Reads one attribute of the shift type without its setter. The name also decides the type of the
 * value, and since this calls a hook it must run on each render, in the same order.
 */
const useAttribute = <Name extends keyof ShiftTypeAttributes>(name: Name) =>
  useFieldValue<ShiftTypeAttributes[Name]>(`shift_attributes.${name}`)[0]

/** The clock doesn't change on it. */
const plainDate = '2026-01-05'

/** Without times of its own the duty takes the whole shift. */
function OnCallRow({ allowed }: { allowed: readonly OnCallShiftType[] }) {
  const t = useBundleTranslator('components.create-shifts.details')
  const type = useAttribute('on_call_shift_type')
  const start = useAttribute('start_time')
  const end = useAttribute('end_time')
  // The keys match what readDayTimes takes beside the start and end of the shift, so the object
  // can be spread into that call as it is.
  const duty = {
    on_call_shift_type: type,
    on_call_start_time: useAttribute('on_call_start_time'),
    on_call_end_time: useAttribute('on_call_end_time'),
  }
  // The duty can only be judged against a shift that has both times, so it counts as possible
  // until they are filled in. The date is a fixed one because a shift type has times but no day of
  // its own.
  const isPossible =
    !start ||
    !end ||
    isOnCallDuringShift(readDayTimes(plainDate, { start_time: start, end_time: end, ...duty }))
  // The problem is put on the start time of the duty, also when its end is what falls outside the
  // shift. Passing undefined means that there is no problem.
  useFieldProblem(
    useFieldName('shift_attributes.on_call_start_time'),
    isPossible ? undefined : t('on-call-outside-shift'),
  )
  // The two time fields appear once a type of duty is chosen, while the select itself stays
  // visible and can be emptied again.
  return (
    <FieldRow widths={[1, 1, 1]}>
      <FormField name="shift_attributes.on_call_shift_type" optional>
        <EnumSelect nullable enumeration={OnCallShiftType} only={allowed} />
      </FormField>
      {type && (
        <FormField name="shift_attributes.on_call_start_time" labelName="start_time" optional>
          <TimeInput nullable placeholder={start} />
        </FormField>
      )}
      {type && (
        <FormField name="shift_attributes.on_call_end_time" labelName="end_time" optional>
          <TimeInput nullable placeholder={end} options={endTimeFormat} />
        </FormField>
      )}
    </FieldRow>
  )
}

// Sunday is 0, and comes last
const weekDays = [1, 2, 3, 4, 5, 6, 0]

/**
 * The values are day numbers, and only the labels follow the user's language. Choosing no day at
 * all is allowed, as the field is optional.
 */
function WeekdaySelect() {
  const { getWeekDayName } = useLocale()
  const options = weekDays.map((day) => ({ value: day, label: getWeekDayName(day) }))
  return <Select multiple nullable transformValue={emptyListAsNull} options={options} />
}
