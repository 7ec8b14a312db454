// How an input is built. It
// - takes the props of its value (`FormControlProps`), of its frame (`InputWrapperProps`) and of its
//   element, and parts them with `splitInputProps`;
// - gets its value from `useFormControl` alone, which knows whether a form or the caller holds it;
// - spreads `inputAttributes` on the element that takes the focus (`groupAttributes` on a box of several),
//   so that the field's label, help and errors belong to it;
// - gives null when it is emptied as a whole, and keeps no copy of its value.
import type { ComponentProps, FocusEvent, KeyboardEvent } from 'react'
import { type FormControlProps, useFormControl } from '@/ui/forms/engine/useFormControl'
import { InputWrapper } from '../InputWrapper'
import { type InputWrapperProps, splitInputProps } from '../inputWrapperProps'
import { ClearButton } from './ClearButton'
import { selectText } from './selectText'

type TextControlProps = FormControlProps<string | null>

export interface TextInputProps
  extends TextControlProps,
    InputWrapperProps,
    Omit<ComponentProps<'input'>, keyof TextControlProps | keyof InputWrapperProps> {
  /** Can be emptied as a whole: the value is then null. */
  nullable?: boolean
}

const keyboards: { [type: string]: TextInputProps['inputMode'] } = { email: 'email', number: 'numeric' }

/** A line of text. */
export function TextInput(props: TextInputProps) {
  const [{ name, ...controlProps }, wrapper, { nullable, onFocus, onKeyDown, ...element }] =
    splitInputProps(props)
  const control = useFormControl<string | null>(controlProps)
  const text = String(control.value ?? '')
  const isWrong = Boolean(wrapper.errorTooltip) || wrapper.isValid === false
  const isLocked = wrapper.readOnly || element.disabled

  function handleFocus(event: FocusEvent<HTMLInputElement>) {
    selectText(event)
    onFocus?.(event)
  }

  function handleKeyDown(event: KeyboardEvent<HTMLInputElement>) {
    const deletes = event.key === 'Backspace' || event.key === 'Delete'
    if (nullable && deletes && !text && !isLocked) control.onChange(null)
    // it would send the form around what is searched
    if (wrapper.search && event.key === 'Enter') event.preventDefault()
    onKeyDown?.(event)
  }

  return (
    <InputWrapper {...wrapper}>
      <input
        inputMode={keyboards[element.type ?? 'text']}
        {...control.inputAttributes}
        aria-invalid={control.inputAttributes['aria-invalid'] ?? (isWrong || undefined)}
        {...element}
        name={name}
        readOnly={wrapper.readOnly}
        value={text}
        onChange={(event) => control.onChange(event.target.value)}
        onFocus={handleFocus}
        onKeyDown={handleKeyDown}
      />
      {nullable && text && !isLocked && <ClearButton onClear={() => control.onChange(null)} />}
    </InputWrapper>
  )
}
