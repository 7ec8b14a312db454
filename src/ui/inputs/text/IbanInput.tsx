/*
 * Shows a bank account number in groups while the form gets it stripped, because useFormattedValue
 * is left off and FormattedInput then passes on the stripped text. The control's value also drives
 * the check, whose outcome reaches the input as a mistake and as isValid; an empty field gets
 * neither.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { type FormControlProps, useFormControl } from '@/ui/forms/engine/useFormControl'
import { readsAsIban } from '@/ui/validators/iban'
import { createGroupFormat } from '../typing/inputFormats'
import { useIsTyping } from '../typing/useIsTyping'
import { useMistake } from '../typing/useMistake'
import { FormattedInput } from './FormattedInput'

/**
 * Made once, outside the component, as FormattedInput needs the same options between renders. The
 * groups add up to 34 characters, the longest an IBAN can be.
 */
const format = createGroupFormat([2, 2, 4, 4, 4, 4, 4, 4, 4, 2], { capitals: true })

/** A bank account number, stored without blanks. */
export function IbanInput({ name, value, onChange, transformValue }: FormControlProps<string>) {
  const word = useBundleTranslator('words')
  const control = useFormControl<string>({ name, value, onChange, transformValue })
  const { isTyping, handlers } = useIsTyping()
  const isValid = readsAsIban(control.value ?? '')
  const mistake = useMistake(control.value && !isValid ? word('invalid-iban') : undefined, isTyping)
  return (
    <FormattedInput
      autoCapitalize="characters"
      spellCheck={false}
      {...control.inputAttributes}
      {...mistake.element}
      {...mistake.frame}
      {...handlers}
      isValid={control.value ? isValid : undefined}
      options={format}
      name={control.name}
      value={control.value ?? ''}
      onChange={control.onChange}
    />
  )
}
