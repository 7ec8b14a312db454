/*
 * Joins a form value to a formatted text input and checks it as an IBAN, showing a translated
 * mistake when it fails.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { type FormControlProps, useFormControl } from '../forms/engine/useFormControl'
import { isValidIban } from '../validators/iban'
import { FormattedInput } from './FormattedInput'
import { createGroupFormat } from './typing/inputFormats'
import { markMistake } from './typing/markMistake'

/**
 * The groups add up to 2 + 2 + 7 × 4 + 2 = 34 characters, the longest an IBAN can be.
 */
const format = createGroupFormat([2, 2, 4, 4, 4, 4, 4, 4, 4, 2], { capitals: true })

/** A bank account number, stored without blanks. */
export function IbanInput({ name, value, onChange, transformValue }: FormControlProps<string>) {
  const word = useBundleTranslator('words')
  const control = useFormControl<string>({ name, value, onChange, transformValue })
  const isValid = isValidIban(control.value)
  // An empty field is neither right nor wrong: it gets no message here and an undefined isValid
  // below.
  const mistake = markMistake(control.value && !isValid ? word('invalid-iban') : undefined)
  return (
    <FormattedInput
      autoCapitalize="characters"
      spellCheck={false}
      {...control.inputAttributes}
      {...mistake.element}
      {...mistake.frame}
      isValid={control.value ? isValid : undefined}
      options={format}
      name={control.name}
      value={control.value ?? ''}
      onChange={control.onChange}
    />
  )
}
