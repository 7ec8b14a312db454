import type { ReactNode } from 'react'
import type { FormControlProps } from '../forms/engine/useFormControl'
import type { InputWrapperProps } from '../inputs/inputWrapperProps'
import type { SelectOption } from './option'

type FrameProps = Pick<
  InputWrapperProps,
  'beginLabel' | 'beginLabelColor' | 'icon' | 'iconColor' | 'isLoading' | 'readOnly' | 'transparent'
>

export interface SelectProps<Value = unknown> extends FormControlProps<Value>, FrameProps {
  options: readonly SelectOption[]
  /** The value is a list of option values. */
  multiple?: boolean
  /** Values that are no options are allowed too, and can be typed. */
  combo?: boolean
  /** What was chosen at first can stay when it is offered no more: no other field has made it impossible. */
  keepsFirst?: boolean
  /** For something new: what a link or a copy brought along was never stored, so it can't stay either. */
  isForNew?: boolean
  /** Can be emptied: the value is then null. */
  nullable?: boolean
  placeholder?: string
  /** Shows in place of the placeholder while there are no options at all. */
  noOptionsPlaceholder?: string
  /** Shows in the menu in place of "nothing found", as long as nobody knows that. */
  noMatchMessage?: string
  disableSearch?: boolean
  /** Opens the menu once, after 50 or the given number of milliseconds. */
  autoOpen?: boolean | number
  alwaysOpen?: boolean
  /** Called with what the user types, for options that come from the server. */
  onSearch?: (text: string) => void
  /** Names a value that is not, or not yet, among the options. A method, so that any value's type fits. */
  getDisplayValue?(value: Value extends readonly (infer Item)[] ? Item : Value): ReactNode
  small?: boolean
  /** Of several values only the last so many are kept. */
  maxItems?: number
  /** Reads text labels as markdown. */
  markdown?: boolean
  /** Names a select that has no field around it. */
  'aria-label'?: string
}
