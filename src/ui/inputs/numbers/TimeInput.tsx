import type { FocusEvent, KeyboardEvent } from 'react'
import { formatTime } from '@/core/dates/format'
import { type DateValue, parseDate } from '@/core/dates/parse'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useChange } from '@/core/util/useChange'
import { useFieldProblem } from '@/ui/forms/engine/useFieldHold'
import { useFormControl } from '@/ui/forms/engine/useFormControl'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { isValidTime } from '@/ui/validators/time'
import { splitInputProps } from '../inputWrapperProps'
import { FormattedInput } from '../text/FormattedInput'
import { TextInput, type TextInputProps } from '../text/TextInput'
import { type InputFormat, timeFormat } from '../typing/inputFormats'
import { completeTime, placeTime } from '../typing/typedTime'
import { useHalfFilled } from '../typing/useHalfFilled'
import { useMistake } from '../typing/useMistake'
import { useTypedText } from '../typing/useTypedText'

export interface TimeInputProps extends Omit<TextInputProps, 'type'> {
  /** "HH:mm", or "yyyy-MM-dd HH:mm:ss" in Amsterdam. */
  valueType?: 'time' | 'dateTime'
  /** The day of a date-time; by default the one that it is on, or today. */
  date?: DateValue | null
  /** A date-time may be on the day before or after, when it is close to this moment there. */
  closeTo?: DateValue | null
  /** A date-time before this moment moves to the next day on which it isn't. */
  forceValueAfter?: DateValue | null
  /** Takes the place of parts of the format. */
  options?: Partial<InputFormat>
  hideClockIcon?: boolean
  /** Emptied, it has no value, where otherwise the form would keep the old one until there is another. */
  keepsEmpty?: boolean
}

/** A time of day. Only whole and possible times are stored. */
export function TimeInput(props: TimeInputProps) {
  const [controlProps, wrapper, rest] = splitInputProps(props)
  const { valueType, date, closeTo, forceValueAfter, options, hideClockIcon, ...others } = rest
  const { nullable, keepsEmpty, ...element } = others
  const control = useFormControl<string | null>(controlProps)
  const value = control.value || null
  const shownTime = valueType === 'dateTime' ? readTime(value) : (value ?? '')
  const { typedText, isLeft, keepText, leaveText, dropText } = useTypedText(value)
  const text = typedText ?? shownTime
  const isTouchOrSmall = useIsTouchOrSmallScreen()
  const t = useBundleTranslator('components.time-input')
  const { isHalfFilled, checkFilled } = useHalfFilled(text)
  const isWhole = text.length === 5
  // only a form can wait for another time; other callers hear that there is none
  const canBeEmpty = nullable || keepsEmpty || !value || control.path === undefined
  const problem = findProblem()
  const message = problem && t(problem)
  useFieldProblem(control.path, isHalfFilled || typedText !== undefined ? message : undefined)
  const mistake = useMistake(isWhole || isLeft || isHalfFilled ? message : undefined)

  function findProblem() {
    if (isHalfFilled) return 'incomplete'
    // the value is still the old time, which isn't to be sent
    if (!text) return typedText === '' && !canBeEmpty ? 'missing' : undefined
    if (isValidTime(text)) return undefined
    return isWhole ? 'invalid' : 'incomplete'
  }

  const toValue = (time: string) =>
    valueType === 'dateTime'
      ? placeTime(time, { date: date ?? forceValueAfter ?? value, closeTo, forceValueAfter })
      : time

  useChange(forceValueAfter && parseDate(forceValueAfter).getTime(), () => {
    if (valueType !== 'dateTime' || !isValidTime(text)) return
    const next = toValue(text)
    if (next !== value) control.onChange(next)
  })

  function handleChange(typed: string | null) {
    // the clear button, which also works without the focus
    if (typed === null) {
      dropText()
      return control.onChange(null)
    }
    const isNew = isValidTime(typed) && typed !== shownTime
    const next = isNew ? toValue(typed) : value
    keepText(typed, next, !isValidTime(typed))
    if (isNew) control.onChange(next)
  }

  /** Takes what was typed as far as it says a time; the rest stays, to be corrected. */
  function takeOver(input: HTMLInputElement) {
    checkFilled(input)
    if (typedText === undefined) return
    const completed = completeTime(typedText)
    const isTime = isValidTime(completed)
    if (input.validity.badInput || !(isTime || (!typedText && canBeEmpty))) return leaveText()
    dropText()
    if (!typedText && value) control.onChange(null)
    else if (isTime && completed !== shownTime) control.onChange(toValue(completed))
  }

  function handleBlur(event: FocusEvent<HTMLInputElement>) {
    takeOver(event.currentTarget)
    element.onBlur?.(event)
  }

  function handleKeyDown(event: KeyboardEvent<HTMLInputElement>) {
    // it sends the form
    if (event.key === 'Enter') takeOver(event.currentTarget)
    element.onKeyDown?.(event)
  }

  const inputProps = {
    ...control.inputAttributes,
    ...mistake.element,
    ...element,
    ...wrapper,
    ...mistake.frame,
    name: control.name,
    value: text,
    onChange: handleChange,
    onBlur: handleBlur,
    onKeyDown: handleKeyDown,
  }
  if (isTouchOrSmall) return <TextInput {...inputProps} type="time" nullable={nullable} />
  return (
    <FormattedInput
      icon={hideClockIcon ? undefined : 'clock'}
      inputMode="numeric"
      {...inputProps}
      options={options ? { ...timeFormat, ...options } : timeFormat}
      useFormattedValue
      selectOnFocus
    />
  )
}

/** The time of day of a date-time; nothing for what is none. */
const readTime = (value: string | null) =>
  value && !Number.isNaN(parseDate(value).getTime()) ? formatTime(value) : ''
