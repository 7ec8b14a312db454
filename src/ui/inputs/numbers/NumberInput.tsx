/*
 * Lets a number be typed as text while the form holds a number or null. As long as there is typed
 * text, the input shows that and each change is read into a number for the control; otherwise it
 * shows the value, written with `precision`. Problems come from the typed text when there is one
 * and from the stored value when there isn't, and go both to the form, by path, and to the
 * display. Blur and Enter mark the text as left, while an arrow step or the clear button drops it
 * and sets the value directly.
 */
import type { MaskitoElement } from '@maskito/core'
import { useMaskito } from '@maskito/react'
import { type ComponentProps, type FocusEvent, type KeyboardEvent, useMemo, useState } from 'react'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { type FormControlProps, useFormControl } from '@/ui/forms/engine/useFormControl'
import type { IconName } from '@/ui/icons/iconNames'
import { InputWrapper } from '../InputWrapper'
import { type InputWrapperProps, splitInputProps } from '../inputWrapperProps'
import { ClearButton } from '../text/ClearButton'
import { selectText } from '../text/selectText'
import {
  addStep,
  createNumberMask,
  findNumberProblem,
  type NumberBounds,
  readMinutes,
  readNumber,
  writeNumber,
} from '../typing/numberText'
import { useMistake } from '../typing/useMistake'
import { useNumberProblem } from '../typing/useNumberProblem'
import { useOutgrownProblem } from '../typing/useOutgrownProblem'
import { useTypedText } from '../typing/useTypedText'

type NumberControlProps = FormControlProps<number | null>

/**
 * Native attributes of the same name are left out, since these props give them other types:
 * `value` is a number or null here, not text.
 */
type OwnPropName = keyof NumberControlProps | keyof InputWrapperProps | keyof NumberBounds | 'ref'

export interface NumberInputProps
  extends NumberControlProps,
    InputWrapperProps,
    NumberBounds,
    Omit<ComponentProps<'input'>, OwnPropName> {
  /** The number of decimals; as many as there are by default. */
  precision?: number
  /** Counts minutes, which can be typed in hours too: "1:30". */
  isMinutes?: boolean
  mutedWhenValueIsZero?: boolean
  /** Shows a button that empties it. */
  nullable?: boolean
  nullableIcon?: IconName
}

/** A number, written as in the current language; null when empty. */
export function NumberInput(props: NumberInputProps) {
  const [controlProps, wrapper, rest] = splitInputProps(props)
  const { min, max, step, precision, isMinutes, mutedWhenValueIsZero, nullable, nullableIcon, ...element } =
    rest
  const bounds = { min, max, step }
  const control = useFormControl<number | null>(controlProps)
  // An unset field counts as empty, so that the comparisons below know one kind of empty.
  const value = control.value ?? null
  const { numberLocaleData: separators } = useLocale()
  const t = useBundleTranslator('components.number-input')
  const { typedText, isLeft, before, keepText, leaveText, dropText } = useTypedText(value)
  const { maskRef, hasLetters, forgetLetters } = useNumberMask(isMinutes)
  const read = isMinutes ? readMinutes : readNumber
  const limits = { min, max, precision }
  const isTyped = typedText !== undefined
  const outgrown = useOutgrownProblem({ path: control.path, value, isTyped }, bounds)
  // The text is judged, not the value, because for an unreadable text the value is still the one
  // from before.
  const problem =
    typedText === undefined ? outgrown : findNumberProblem(read(typedText, separators, precision), limits)
  const message = useNumberProblem(control.path, problem, limits)
  // more digits may make it right, but never lower
  const isTyping = typedText !== undefined && !isLeft && !hasLetters && problem !== 'too-high'
  // `isTyping` bears on the display alone; `useNumberProblem` has been given the problem whether
  // or not someone is still typing.
  const mistake = useMistake(message ?? (hasLetters ? t('invalid') : undefined), isTyping)
  const isLocked = wrapper.readOnly || element.disabled

  function handleChange(text: string) {
    const number = read(text, separators, precision)
    // of a text that is no number the first digits say nothing either
    const next = number === undefined ? before : number
    // The number that was read is judged, not `next`: for an unreadable text `next` is the earlier
    // value, which says nothing about what was typed.
    keepText(text, next, Boolean(findNumberProblem(number, limits)))
    // Text that still reads as the same number is kept as typed, but is no change for the form.
    if (next !== value) control.onChange(next)
  }

  function change(next: number | null) {
    // Typed text takes precedence over the value in the input, so it has to go or the new number
    // would stay hidden behind it.
    dropText()
    control.onChange(next)
  }

  function handleFocus(event: FocusEvent<HTMLInputElement>) {
    selectText(event)
    element.onFocus?.(event)
  }

  function handleBlur(event: FocusEvent<HTMLInputElement>) {
    leaveText()
    forgetLetters()
    element.onBlur?.(event)
  }

  function handleKeyDown(event: KeyboardEvent<HTMLInputElement>) {
    const direction = { ArrowUp: 1, ArrowDown: -1 } as const
    const hasModifier = event.shiftKey || event.ctrlKey || event.altKey || event.metaKey
    if ((event.key === 'ArrowUp' || event.key === 'ArrowDown') && !hasModifier && !isLocked) {
      event.preventDefault()
      // The step starts from the control's value, with an empty field counting as 0. With a
      // modifier the key keeps its usual work, such as selecting text.
      change(addStep(value ?? 0, direction[event.key], bounds))
    }
    // it sends the form, or stands for having finished
    if (event.key === 'Enter') leaveText()
    // The caller's handler runs last and for every key, also when the input is locked.
    element.onKeyDown?.(event)
  }

  // The order of the spreads counts: the caller's attributes win over those of the control and the
  // mistake, but the ref, name, value and handlers come after them. The caller's own focus, blur
  // and key handlers are still called, from within the handlers above.
  return (
    <InputWrapper {...wrapper} {...mistake.frame}>
      <input
        inputMode="decimal"
        autoComplete="off"
        {...control.inputAttributes}
        {...mistake.element}
        {...element}
        ref={maskRef}
        name={control.name}
        readOnly={wrapper.readOnly}
        style={mutedWhenValueIsZero && value === 0 ? { opacity: 0.7, ...element.style } : element.style}
        value={typedText ?? writeNumber(value, precision)}
        onChange={(event) => handleChange(event.target.value)}
        onFocus={handleFocus}
        onBlur={handleBlur}
        onKeyDown={handleKeyDown}
      />
      {nullable && (value !== null || typedText) && !isLocked && (
        <ClearButton icon={nullableIcon} onClear={() => change(null)} />
      )}
    </InputWrapper>
  )
}

/** Keeps letters out of the input, and tells when someone tries. */
function useNumberMask(isMinutes?: boolean) {
  const [hasLetters, setHasLetters] = useState(false)
  // The options keep their identity until `isMinutes` changes, so that the mask isn't set up anew
  // at each render.
  const options = useMemo(() => {
    // an O alone is taken for a zero, and these begin the word for an hour
    const letters = isMinutes ? /^(?![ohus]$)\D*\p{L}\D*$/iu : /^(?!o$)\D*\p{L}\D*$/iu
    // Input with a letter and without a digit counts as letters: "x" does, "12x" doesn't. A
    // deletion has no `data`, which is read as '' and takes the message away.
    const watchLetters = (element: MaskitoElement) => {
      // after "1:" that word goes on
      const handleInput = ({ data }: InputEvent) =>
        setHasLetters(letters.test(data ?? '') && !element.value.includes(':'))
      // At `beforeinput` the letter is still there to be seen, and `element.value` is the text
      // from before it.
      element.addEventListener('beforeinput', handleInput)
      return () => element.removeEventListener('beforeinput', handleInput)
    }
    const { plugins = [], ...mask } = createNumberMask(isMinutes)
    // The watcher is added to the mask's own plugins, which would be lost if it took their place.
    return { ...mask, plugins: [...plugins, watchLetters] }
  }, [isMinutes])
  return { maskRef: useMaskito({ options }), hasLetters, forgetLetters: () => setHasLetters(false) }
}
