import { dateFormats } from '@/core/dates/format'
import { toApiDate } from '@/core/dates/parse'
import { useFormControl } from '../forms/engine/useFormControl'
import { splitInputProps } from '../inputs/inputWrapperProps'
import { TextInput, type TextInputProps } from '../inputs/TextInput'
import { useIsTouchOrSmallScreen } from '../layout/breakpoints'
import type { DatePanelOptions } from './DatePanel'
import { readDay } from './pickerDays'
import { TypedDateInput } from './TypedDateInput'

export interface DateInputProps extends Omit<TextInputProps, 'type'>, DatePanelOptions {
  /** How the date is written in the input. */
  format?: string
  /** Keeps the calendar under the input. */
  alwaysOpen?: boolean
}

/** A day, "yyyy-MM-dd": typed or chosen in a calendar, or with the device's own control where that is handier. */
export function DateInput(props: DateInputProps) {
  const [
    controlProps,
    wrapper,
    { format = dateFormats.friendly, alwaysOpen = false, nullable = false, ...rest },
  ] = splitInputProps(props)
  const {
    picker,
    allowMetaValue,
    showMonthSelect,
    showYearSelect,
    initialDate,
    minDate,
    maxDate,
    ...element
  } = rest
  const control = useFormControl<string | null>(controlProps)
  const isTouchOrSmall = useIsTouchOrSmallScreen()

  if (isTouchOrSmall) {
    return (
      <TextInput
        {...control.inputAttributes}
        {...element}
        {...wrapper}
        name={control.name}
        type="date"
        min={minDate ? toApiDate(minDate) : undefined}
        max={maxDate ? toApiDate(maxDate) : undefined}
        nullable={nullable}
        // the control knows no names of days
        value={readDay(control.value)}
        onChange={(day) => control.onChange(day || (nullable ? null : ''))}
      />
    )
  }
  const panel = { picker, allowMetaValue, showMonthSelect, showYearSelect, initialDate, minDate, maxDate }
  return <TypedDateInput {...{ control, wrapper, element, panel, format, alwaysOpen, nullable }} />
}
