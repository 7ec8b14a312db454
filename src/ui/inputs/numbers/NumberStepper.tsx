/*
 * A number field with a minus and a plus button beside it, which are left out on touch and small
 * screens. Buttons and arrow keys go through `takeStep` and give the form a number, while typing
 * gives it the raw text; that is why the control's value may be either. `value` reads both back as
 * a number, for the next step, the bounds check and the state of the buttons. Typed text is shown
 * until a step or blur drops it.
 */
import type { ComponentProps, FocusEvent, KeyboardEvent } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { IconButton } from '@/ui/buttons/IconButton'
import { type FormControlProps, useFormControl } from '@/ui/forms/engine/useFormControl'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { InputWrapper } from '../InputWrapper'
import { type InputWrapperProps, splitInputProps } from '../inputWrapperProps'
import { selectText } from '../text/selectText'
import { findNumberProblem, type NumberBounds, stepNumber } from '../typing/numberText'
import { useMistake } from '../typing/useMistake'
import { useNumberProblem } from '../typing/useNumberProblem'
import { useTypedText } from '../typing/useTypedText'

type StepperControlProps = FormControlProps<number | string>

type OwnPropName = keyof StepperControlProps | keyof InputWrapperProps | keyof NumberBounds | 'ref'

interface NumberStepperProps
  extends StepperControlProps,
    InputWrapperProps,
    NumberBounds,
    Omit<ComponentProps<'input'>, OwnPropName> {}

/**
 * Left and right step as well, so they don't move the cursor through the digits. Another key finds
 * nothing here and is left alone.
 */
const directions: { [key: string]: 1 | -1 } = { ArrowUp: 1, ArrowRight: 1, ArrowDown: -1, ArrowLeft: -1 }

/** A number that goes up and down in steps. What is typed is given as text, for the caller to make sense of. */
export function NumberStepper(props: NumberStepperProps) {
  // The step of 1 is for the buttons and keys; the input itself gets "any", so that the browser
  // accepts numbers between the steps.
  const [controlProps, wrapper, { min, max, step = 1, ...element }] = splitInputProps(props)
  const control = useFormControl<number | string>(controlProps)
  const t = useBundleTranslator('components.number-stepper')
  const isTouchOrSmall = useIsTouchOrSmallScreen()
  // Nothing, '' and text that is no number all count as 0, so a first step up from an empty field
  // starts there.
  const value = Number(control.value) || 0
  const { typedText, keepText, dropText } = useTypedText<unknown>(control.value)
  // An empty field is not held against the bounds, although `value` makes it 0.
  const problem = control.value ? findNumberProblem(value, { min, max }) : undefined
  const mistake = useMistake(useNumberProblem(control.path, problem, { min, max }))
  const isLocked = wrapper.readOnly || element.disabled

  function takeStep(direction: 1 | -1) {
    dropText()
    control.onChange(stepNumber(value, direction, { min, max, step }))
  }

  function handleChange(text: string) {
    // The text is given twice, as what is shown and as the value that goes with it, since it
    // reaches the form unread.
    keepText(text, text)
    control.onChange(text)
  }

  function handleKeyDown(event: KeyboardEvent<HTMLInputElement>) {
    const direction = directions[event.key]
    if (direction && !event.metaKey && !event.shiftKey && !event.ctrlKey && !isLocked) {
      // A number input steps by itself on arrow up and down; without this one press would count
      // twice.
      event.preventDefault()
      takeStep(direction)
    }
    element.onKeyDown?.(event)
  }

  function handleFocus(event: FocusEvent<HTMLInputElement>) {
    if (!isTouchOrSmall) selectText(event)
    element.onFocus?.(event)
  }

  function handleBlur(event: FocusEvent<HTMLInputElement>) {
    // From here on the input shows what the control holds.
    dropText()
    element.onBlur?.(event)
  }

  // At a bound the button of that side is off, and beyond it too: with `max` 5 the plus can't be
  // pressed at 5, nor after 9 was typed.
  return (
    <InputWrapper {...wrapper} {...mistake.frame}>
      {!isTouchOrSmall && (
        <IconButton
          icon="minus"
          size="small"
          aria-label={t('less')}
          disabled={isLocked || (min !== undefined && value <= min)}
          onClick={() => takeStep(-1)}
        />
      )}
      <input
        inputMode="numeric"
        {...control.inputAttributes}
        {...mistake.element}
        {...element}
        type="number"
        name={control.name}
        min={min}
        max={max}
        step="any"
        readOnly={wrapper.readOnly}
        value={typedText ?? control.value ?? ''}
        onChange={(event) => handleChange(event.target.value)}
        onFocus={handleFocus}
        onBlur={handleBlur}
        onKeyDown={handleKeyDown}
        // who scrolls on from here changes no number
        onWheel={(event) => event.currentTarget.blur()}
      />
      {!isTouchOrSmall && (
        <IconButton
          icon="plus"
          size="small"
          aria-label={t('more')}
          disabled={isLocked || (max !== undefined && value >= max)}
          onClick={() => takeStep(1)}
        />
      )}
    </InputWrapper>
  )
}
