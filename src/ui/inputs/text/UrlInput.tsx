/*
 * Edits a web address through a `TextInput` that is driven from here: the control is read first,
 * so that its value can be checked before it is shown. The outcome goes to the input as validity
 * and as a mistake that also depends on whether someone is typing.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { type FormControlProps, useFormControl } from '@/ui/forms/engine/useFormControl'
import { isValidUrl } from '@/ui/validators/url'
import { useIsTyping } from '../typing/useIsTyping'
import { useMistake } from '../typing/useMistake'
import { TextInput } from './TextInput'

/** A web address that begins with https; null when empty. */
export function UrlInput({ name, value, onChange, transformValue }: FormControlProps<string | null>) {
  const { t, word } = useI18n('components.url-input')
  const control = useFormControl<string | null>({ name, value, onChange, transformValue })
  const { isTyping, handlers } = useIsTyping()
  const isValid = isValidUrl(control.value ?? '')
  // Null and an empty text are both falsy, so an empty field has no mistake, whatever `isValidUrl`
  // makes of it.
  const mistake = useMistake(control.value && !isValid ? word('invalid-url') : undefined, isTyping)
  return (
    <TextInput
      icon="globe"
      // of the type "url" a browser would keep the blanks around the address to itself
      inputMode="url"
      autoComplete="url"
      autoCapitalize="off"
      spellCheck={false}
      placeholder={t('placeholder')}
      {...control.inputAttributes}
      {...mistake.element}
      {...mistake.frame}
      {...handlers}
      isValid={control.value ? isValid : undefined}
      name={control.name}
      value={control.value ?? ''}
      onChange={(text) => control.onChange(text || null)}
    />
  )
}
