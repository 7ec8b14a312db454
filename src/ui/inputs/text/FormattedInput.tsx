import { maskitoTransform } from '@maskito/core'
import { useMaskito } from '@maskito/react'
import { type ChangeEvent, type ComponentProps, type FocusEvent, useState } from 'react'
import { type FormControlProps, useFormControl } from '@/ui/forms/engine/useFormControl'
import { InputWrapper } from '../InputWrapper'
import { type InputWrapperProps, splitInputProps } from '../inputWrapperProps'
import type { InputFormat } from '../typing/inputFormats'
import { selectText } from './selectText'

type OwnPropName = keyof FormControlProps<string> | keyof InputWrapperProps | 'ref'

interface FormattedInputProps
  extends FormControlProps<string>,
    InputWrapperProps,
    Omit<ComponentProps<'input'>, OwnPropName> {
  /** How the text is laid out. Keep it the same between renders. */
  options: InputFormat
  /** Gives the text as it shows, in place of what was typed alone. */
  useFormattedValue?: boolean
  selectOnFocus?: boolean
}

/** A line of text that takes its form while it is typed. */
export function FormattedInput(props: FormattedInputProps) {
  const [controlProps, wrapper, { options, useFormattedValue, selectOnFocus, onFocus, ...element }] =
    splitInputProps(props)
  const control = useFormControl<string>(controlProps)
  const maskRef = useMaskito({ options: options.mask })
  // a phone's keyboard writes a word anew with each letter: laid out before its end, it would stand there twice
  const [composedText, setComposedText] = useState<string>()

  function handleChange({ target: { value: text }, nativeEvent }: ChangeEvent<HTMLInputElement>) {
    setComposedText(nativeEvent instanceof InputEvent && nativeEvent.isComposing ? text : undefined)
    try {
      control.onChange(useFormattedValue ? text : options.strip(text))
    } catch (error) {
      console.warn('Could not set value in FormattedInput')
      console.warn(error)
    }
  }

  function handleFocus(event: FocusEvent<HTMLInputElement>) {
    if (selectOnFocus) selectText(event)
    onFocus?.(event)
  }

  return (
    <InputWrapper {...wrapper}>
      <input
        autoComplete="off"
        {...control.inputAttributes}
        {...element}
        ref={maskRef}
        name={control.name}
        readOnly={wrapper.readOnly}
        value={composedText ?? maskitoTransform(control.value ?? '', options.mask)}
        onChange={handleChange}
        onCompositionEnd={() => setComposedText(undefined)}
        onFocus={handleFocus}
      />
    </InputWrapper>
  )
}
