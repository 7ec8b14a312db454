import { type FocusEvent, type KeyboardEvent, useState } from 'react'
import { toApiDate } from '@/core/dates/parse'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { useFieldProblem } from '../forms/engine/useFieldHold'
import { useHalfFilled } from '../inputs/typing/useHalfFilled'
import { useMistake } from '../inputs/typing/useMistake'
import { readDay } from './pickerDays'
import { type DateMistake, findDayMistake } from './typedDate'
import type { TypedDateInputProps } from './typedDateInputProps'
import { useDateMessage } from './useTypedDate'

/** Without a last day the control takes years of six digits: a key too many makes 2026 the year 20266. */
const lastDay = '9999-12-31'

/** The date input for a finger: the device's own control. */
export function DeviceDateInput(props: Omit<TypedDateInputProps, 'alwaysOpen'>) {
  const { control, wrapper, element, panel, format, nullable } = props
  const { minDate, maxDate } = panel
  // the control knows no names of days
  const day = readDay(control.value)
  const [chosen, setChosen] = useState<string | null>()
  const [isTyping, setIsTyping] = useState(false)
  const { isHalfFilled, checkFilled } = useHalfFilled(day)

  /** Not every control keeps to its bounds; a date that was there before may lie outside. */
  function findMistake(): DateMistake | undefined {
    if (isHalfFilled) return { reason: 'incomplete' }
    if (!day || day !== chosen) return undefined
    // who types "98" gets the year 98, and so does who is on the way to 1998
    if (day < '1000') return isTyping ? undefined : { reason: 'invalid' }
    return findDayMistake(day, panel)
  }
  const message = useDateMessage(findMistake(), format)
  useFieldProblem(control.path, message)
  const mistake = useMistake(message)

  function handleChange(next: string | null) {
    setChosen(next)
    setIsTyping(true)
    control.onChange(next || (nullable ? null : ''))
  }

  function finishTyping(input: HTMLInputElement) {
    setIsTyping(false)
    checkFilled(input)
  }

  function handleBlur(event: FocusEvent<HTMLInputElement>) {
    finishTyping(event.currentTarget)
    element.onBlur?.(event)
  }

  function handleKeyDown(event: KeyboardEvent<HTMLInputElement>) {
    if (event.key === 'Enter') finishTyping(event.currentTarget)
    element.onKeyDown?.(event)
  }

  return (
    <TextInput
      {...control.inputAttributes}
      {...mistake.element}
      {...element}
      {...wrapper}
      {...mistake.frame}
      name={control.name}
      type="date"
      min={minDate ? toApiDate(minDate) : undefined}
      max={maxDate ? toApiDate(maxDate) : lastDay}
      nullable={nullable}
      value={day}
      onChange={handleChange}
      onBlur={handleBlur}
      onKeyDown={handleKeyDown}
    />
  )
}
