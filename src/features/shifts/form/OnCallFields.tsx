import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { OnCallShiftType } from '@/domain/enums/shifts'
import type { ApiTime } from '@/domain/records/values'
import { useFieldName } from '@/ui/forms/engine/fieldName'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { useOfferedChoice } from '@/ui/forms/useOfferedChoice'
import { ToggleSwitch } from '@/ui/inputs/choices/ToggleSwitch'
import { FormInlineField } from '@/ui/inputs/FormInlineField'
import { TimeInput } from '@/ui/inputs/numbers/TimeInput'
import { endTimeFormat } from '@/ui/inputs/typing/inputFormats'
import { OnCallShiftTypeSelect } from './OnCallShiftTypeSelect'

interface OnCallFieldsProps {
  /** Where the row stands in the form. */
  name: string
  /** By the rules of the shift. */
  allowed: readonly OnCallShiftType[]
}

/** Whether the shifts of a row are on-call duty, and when. */
export function OnCallFields({ name, allowed }: OnCallFieldsProps) {
  const [value] = useOnCallType(name)
  const [onlyType, ...others] = allowed
  const isOffered = !value || allowed.includes(value)
  useOfferedChoice({ path: useFieldName(`${name}.on_call_shift_type`), value }, isOffered)
  if (others.length || !isOffered) return <ChoiceOfTypes name={name} allowed={allowed} />
  return onlyType ? <OneType name={name} type={onlyType} /> : null
}

const useOnCallType = (name: string) => useFieldValue<OnCallShiftType | null>(`${name}.on_call_shift_type`)

function OneType({ name, type }: { name: string; type: OnCallShiftType }) {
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
      {isOn && <OnCallTimes name={name} label={nameType(type)} />}
    </FormInlineField>
  )
}

function ChoiceOfTypes({ name, allowed }: OnCallFieldsProps) {
  const t = useBundleTranslator('components.create-shifts.details')
  // a shift type can stand beside it, so it goes by another name
  const weekText = useBundleTranslator('components.week-schedule-editor')
  const nameType = useEnumLabel(OnCallShiftType)
  const [value] = useOnCallType(name)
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
          <OnCallTimes name={name} label={label} />
        </FormInlineField>
      )}
    </>
  )
}

/** Left open, they are those of the shift. */
function OnCallTimes({ name, label }: { name: string; label: string }) {
  const word = useBundleTranslator('words')
  const [start] = useFieldValue<ApiTime | null | undefined>(`${name}.start_time`)
  const [end] = useFieldValue<ApiTime | null | undefined>(`${name}.end_time`)
  return (
    <>
      <TimeInput
        nullable
        hideClockIcon
        name={`${name}.on_call_start_time`}
        aria-label={`${label}, ${word('from')}`}
        placeholder={start ?? undefined}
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
