/*
 * Chooses the form control for one attribute by its type. The control gets no value or change
 * handler from here; it is bound to the form field around it. A read-only attribute leaves before
 * the switch and is shown as locked text instead. Since a stored value may date from a time when
 * the attribute had another type, several controls get a transform that casts what they cannot
 * show to null. Choices and toggles have components of their own, which translate their labels.
 */
import { useMemo } from 'react'
import { parseDate } from '@/core/dates/parse'
import { getChoiceValue, nameChoice } from '@/core/enums/choices'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { ResourceSelect } from '@/domain/select/ResourceSelect'
import { DateInput } from '@/ui/dates/DateInput'
import type { TransformValue } from '@/ui/forms/engine/useFormControl'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { CurrencyInput } from '@/ui/inputs/numbers/CurrencyInput'
import { NumberInput } from '@/ui/inputs/numbers/NumberInput'
import { TimeInput } from '@/ui/inputs/numbers/TimeInput'
import { PhoneInput } from '@/ui/inputs/text/PhoneInput'
import { TextArea } from '@/ui/inputs/text/TextArea'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { UrlInput } from '@/ui/inputs/text/UrlInput'
import { Select } from '@/ui/select/Select'
import { AttributeValue } from './AttributeValue'
import { type FlatAttribute, toChoiceList, toNumber } from './definitions'

interface AttributeInputProps {
  attribute: FlatAttribute
  /** For a toggle whose label stands elsewhere. */
  hideLabel?: boolean
}

// what was filled in before the attribute had this type may be anything
const textsOnly: TransformValue<string | null> = {
  // A phone field that still holds the number 612345678 gets null and opens empty, as its input
  // expects a text.
  cast: (stored: unknown) => (typeof stored === 'string' ? stored : null),
  // as a text, an emptied date would come before all others
  uncast: (shown) => shown || null,
}
const numbersOnly: TransformValue<number | null> = {
  cast(stored: unknown) {
    // toNumber turns '7.50' into 7.5 but hands back 'XL' or an empty text unchanged, so the type
    // is checked afterwards.
    const number = toNumber(stored)
    return typeof number === 'number' ? number : null
  },
  uncast: (shown) => shown,
}
/**
 * Reads '["S","M"]' as two choices and 'M' as a list of one; what is chosen next is passed on as a
 * list.
 */
const severalChoices: TransformValue<unknown> = { cast: toChoiceList, uncast: (shown) => shown }

/** The input for an attribute's type, bound to the field around it. */
export function AttributeInput({ attribute, hideLabel }: AttributeInputProps) {
  const { type, unit: endLabel } = attribute
  const nullable = attribute.nullable ?? false
  if (attribute.isReadOnly) return <AttributeValue attribute={attribute} displayAsInput />
  switch (type) {
    // maxLength is not handed on, so a text that is too long stays in the field whole; an empty
    // component counts as plain text.
    case 'text':
      return (
        <TextInput
          type={attribute.component || 'text'}
          // the password of another service: the browser has only that of the user
          autoComplete={attribute.component === 'password' ? 'new-password' : undefined}
          endLabel={endLabel}
          nullable={nullable}
        />
      )
    case 'longText':
      return <TextArea endLabel={endLabel} />
    case 'email':
      return <TextInput type="email" icon="at" />
    case 'url':
      return <UrlInput />
    case 'phoneNumber':
      return <PhoneInput transformValue={textsOnly} />
    case 'number':
      return (
        <NumberInput
          {...readNumberLimits(attribute)}
          endLabel={endLabel}
          nullable={nullable}
          transformValue={numbersOnly}
        />
      )
    case 'currency':
      return (
        <CurrencyInput
          {...readNumberLimits(attribute, 0.01)}
          nullable={nullable}
          transformValue={numbersOnly}
        />
      )
    case 'date':
      return (
        <DateInput
          minDate={parseDate(attribute.minDate) ?? undefined}
          maxDate={parseDate(attribute.maxDate) ?? undefined}
          nullable={nullable}
          transformValue={textsOnly}
        />
      )
    case 'time':
      return <TimeInput keepsEmpty nullable={nullable} transformValue={textsOnly} />
    // Can be emptied whatever attribute.nullable says. The fallback to workers must match the one
    // in AttributeValue, or a locked field would look its ids up elsewhere.
    case 'modelId':
    case 'modelIdMultiple':
      return (
        <ResourceSelect
          resource={attribute.resource ?? 'workers'}
          multiple={type === 'modelIdMultiple'}
          nullable
        />
      )
    case 'enum':
    case 'enumMultiple':
      return <ChoiceInput attribute={attribute} />
    case 'boolean':
      return <AttributeToggle attribute={attribute} hideLabel={hideLabel} />
    default:
      return null
  }
}

function readNumberLimits({ minValue, maxValue, decimals }: FlatAttribute, step?: number) {
  // With decimals 2 the step is 1 / 10 ** 2 = 0.01 and the precision 2; decimals 0 gives steps of
  // 1. Without decimals the caller's step stands, which may be undefined.
  return {
    min: minValue ?? undefined,
    max: maxValue ?? undefined,
    step: typeof decimals === 'number' ? 1 / 10 ** decimals : step,
    precision: decimals ?? undefined,
  }
}

function ChoiceInput({ attribute: { type, options } }: AttributeInputProps) {
  const { tt } = useI18n()
  const { locale } = useLocale()
  const choices = useMemo(
    () => (options ?? []).map((choice) => ({ value: getChoiceValue(choice), label: tt(choice) })),
    [options, tt],
  )
  // Only a multiple select needs its stored value made into a list; a single choice stays as it
  // was stored.
  return (
    <Select
      options={choices}
      multiple={type === 'enumMultiple'}
      transformValue={type === 'enumMultiple' ? severalChoices : undefined}
      getDisplayValue={(value: unknown) => nameChoice(options, value, locale)}
      nullable
    />
  )
}

function AttributeToggle({ attribute: { label }, hideLabel }: AttributeInputProps) {
  const { tt } = useI18n()
  // An empty translation becomes undefined, so that no empty span is drawn as a label.
  const name = tt(label) || undefined
  return <Toggle label={hideLabel ? name : name && <span>{name}</span>} hideLabel={hideLabel} />
}
