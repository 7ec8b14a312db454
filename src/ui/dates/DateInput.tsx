import { dateFormats } from '@/core/dates/format'
import type { TextInputProps } from '@/ui/inputs/text/TextInput'
import { useFormControl } from '../forms/engine/useFormControl'
import { splitInputProps } from '../inputs/inputWrapperProps'
import { useIsTouchOrSmallScreen } from '../layout/breakpoints'
import type { DatePanelOptions } from './DatePanel'
import { DeviceDateInput } from './DeviceDateInput'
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

  const panel = { picker, allowMetaValue, showMonthSelect, showYearSelect, initialDate, minDate, maxDate }
  const field = { control, wrapper, element, panel, format, nullable }
  return isTouchOrSmall ? (
    <DeviceDateInput {...field} />
  ) : (
    <TypedDateInput {...field} alwaysOpen={alwaysOpen} />
  )
}
