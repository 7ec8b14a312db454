/*
 * Renders the on-call part of a shift row: a switch when one type is allowed, a select when there
 * are more, and nothing when there is none to offer or clear. Type and times live in the form
 * under the row's name, so the components share them through their paths. Once a type is set, the
 * time inputs appear and are checked against the shift's own times.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { OnCallShiftType } from '@/domain/enums/shifts'
import type { ApiDate, ApiTime } from '@/domain/records/values'
import { type DayTimes, isOnCallDuringShift, readDayTimes } from '@/domain/shifts/dayTimes'
import { useFieldName } from '@/ui/forms/engine/fieldName'
import { useFieldProblem } from '@/ui/forms/engine/useFieldHold'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { useOfferedChoice } from '@/ui/forms/useOfferedChoice'
import { ToggleSwitch } from '@/ui/inputs/choices/ToggleSwitch'
import { FormInlineField } from '@/ui/inputs/FormInlineField'
import { TimeInput } from '@/ui/inputs/numbers/TimeInput'
import { endTimeFormat } from '@/ui/inputs/typing/inputFormats'
import { useMistake } from '@/ui/inputs/typing/useMistake'
import { OnCallShiftTypeSelect } from './OnCallShiftTypeSelect'
import { useFormValuesByName } from './useFormValuesByName'

interface RowProps {
  /** Where the row stands in the form. */
  name: string
  date: ApiDate
}

interface OnCallFieldsProps extends RowProps {
  /** By the rules of the shift. */
  allowed: readonly OnCallShiftType[]
}

/** Whether the shifts of a row are on-call duty, and when. */
export function OnCallFields({ name, date, allowed }: OnCallFieldsProps) {
  const [value] = useOnCallType(name)
  const [onlyType, ...others] = allowed
  // No type at all is fine under any rules; a set type has to be among those allowed.
  const isOffered = !value || allowed.includes(value)
  // Stands before the returns, because hooks must run on every render.
  useOfferedChoice({ path: useFieldName(`${name}.on_call_shift_type`), value }, isOffered)
  // A type that isn't allowed any more gets the select even if one type or none is left, so that
  // it stays visible and can be changed. With one type allowed and another one set, the switch
  // would merely look off.
  if (others.length || !isOffered) return <ChoiceOfTypes name={name} date={date} allowed={allowed} />
  return onlyType ? <OneType name={name} date={date} type={onlyType} /> : null
}

const useOnCallType = (name: string) => useFieldValue<OnCallShiftType | null>(`${name}.on_call_shift_type`)

/**
 * Gets here with no type set or with exactly `type`, as `OnCallFields` sends other values to the
 * select. The switch writes the type itself or null, and leaves the times to their own inputs.
 */
function OneType({ name, date, type }: RowProps & { type: OnCallShiftType }) {
  const nameType = useEnumLabel(OnCallShiftType)
  const [value, setValue] = useOnCallType(name)
  const { icon, color } = OnCallShiftType.enum[type]
  const isOn = value === type
  return (
    <FormInlineField
      name={`${name}.on_call_shift_type`}
      otherNames={[`${name}.on_call_start_time`, `${name}.on_call_end_time`]}
      label={nameType(type)}
      icon={icon}
      iconColor={color}
    >
      <ToggleSwitch
        aria-label={nameType(type)}
        checked={isOn}
        onChange={() => setValue(isOn ? null : type)}
      />
      {isOn && <OnCallTimes name={name} date={date} label={nameType(type)} />}
    </FormInlineField>
  )
}

function ChoiceOfTypes({ name, date, allowed }: OnCallFieldsProps) {
  const t = useBundleTranslator('components.create-shifts.details')
  // a shift type can stand beside it, so it goes by another name
  const weekText = useBundleTranslator('components.week-schedule-editor')
  const nameType = useEnumLabel(OnCallShiftType)
  const [value] = useOnCallType(name)
  // Also made while no type is set, but shown only once there is one.
  const label = t('on-call-times', { type: nameType(value) })
  return (
    <>
      <FormInlineField name={`${name}.on_call_shift_type`} label={weekText('on-call-times')} inputWidth={150}>
        <OnCallShiftTypeSelect small only={allowed} />
      </FormInlineField>
      {value && (
        <FormInlineField
          name={`${name}.on_call_start_time`}
          otherNames={[`${name}.on_call_end_time`]}
          label={label}
          icon="bed"
          iconColor="tertiary"
        >
          <OnCallTimes name={name} date={date} label={label} />
        </FormInlineField>
      )}
    </>
  )
}

/** Why the times on call can't be those of the row's shift, which may have moved away from them. */
function useOnCallProblem({ name, date }: RowProps): string | undefined {
  const t = useBundleTranslator('components.create-shifts.details')
  const fields = ['start_time', 'end_time', 'on_call_start_time', 'on_call_end_time', 'on_call_shift_type']
  // Asked for by full path, yet read back by bare field name, such as `start_time`.
  const times = useFormValuesByName<Partial<DayTimes>>(fields.map((field) => `${name}.${field}`))
  const { start_time, end_time } = times
  // Until the shift has both its times there is nothing to compare with, so no problem is
  // reported.
  if (!start_time || !end_time) return undefined
  // The two times are repeated after the spread because the check above has narrowed them to
  // filled ones, which `times` itself doesn't show to the type checker.
  const isPossible = isOnCallDuringShift(readDayTimes(date, { ...times, start_time, end_time }))
  return isPossible ? undefined : t('on-call-outside-shift')
}

/** Left open, they are those of the shift. */
function OnCallTimes({ name, date, label }: RowProps & { label: string }) {
  const word = useBundleTranslator('words')
  // The shift's own times serve as placeholders: an empty on-call start in a shift from 09:00
  // shows 09:00 without storing it.
  const [start] = useFieldValue<ApiTime | null | undefined>(`${name}.start_time`)
  const [end] = useFieldValue<ApiTime | null | undefined>(`${name}.end_time`)
  const problem = useOnCallProblem({ name, date })
  // The problem is held at the start field, whichever of the times causes it; the marking from
  // `useMistake` goes to that same input.
  useFieldProblem(useFieldName(`${name}.on_call_start_time`), problem)
  const { frame, element } = useMistake(problem)
  return (
    <>
      <TimeInput
        nullable
        hideClockIcon
        name={`${name}.on_call_start_time`}
        aria-label={`${label}, ${word('from')}`}
        placeholder={start ?? undefined}
        {...frame}
        {...element}
      />
      -
      <TimeInput
        nullable
        hideClockIcon
        name={`${name}.on_call_end_time`}
        options={endTimeFormat}
        aria-label={`${label}, ${word('until')}`}
        placeholder={end ?? undefined}
      />
    </>
  )
}
