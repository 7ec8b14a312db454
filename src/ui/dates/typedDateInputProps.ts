/*
 * Describes what the typed date input and its hooks share, from the form control and attributes to
 * the format for showing dates.
 */
import type { ComponentProps } from 'react'
import type { FormControl } from '../forms/engine/useFormControl'
import type { InputWrapperProps } from '../inputs/inputWrapperProps'
import type { DatePanelOptions } from './DatePanel'

export interface TypedDateInputProps {
  control: FormControl<string | null>
  wrapper: InputWrapperProps
  element: ComponentProps<'input'>
  panel: DatePanelOptions
  format: string
  alwaysOpen: boolean
  nullable: boolean
}
