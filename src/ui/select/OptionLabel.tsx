/*
 * Shows a string label as inline Markdown if asked; other labels and the empty string pass
 * unchanged.
 */
import { Markdown } from '@/ui/primitives/text/Markdown'
import type { SelectOption } from './option'

interface OptionLabelProps {
  option: SelectOption
  markdown?: boolean
}

export const OptionLabel = ({ option: { label }, markdown }: OptionLabelProps) =>
  markdown && typeof label === 'string' && label ? <Markdown inline source={label} /> : label
