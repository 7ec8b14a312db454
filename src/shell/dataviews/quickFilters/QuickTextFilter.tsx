/*
 * Passes typed text through useSettledText, which gets the stored value and the way to store a new
 * one; leaving the input settles the text.
 */
import { TextInput } from '@/ui/inputs/text/TextInput'
import { useSettledText } from '../filterEditors/useSettledText'
import type { QuickInputProps } from './quickInput'
import { useQuickFilterValue } from './useQuickFilterValue'

export function QuickTextFilter({ option }: QuickInputProps) {
  const { value: condition, setValue } = useQuickFilterValue(option)
  const text = useSettledText({
    hasPhoneNumbers: option.hasPhoneNumbers,
    stored: condition?.value,
    // Emptied text asks for nothing; 'ann' becomes a LIKE condition instead of the default '='.
    store: (value) => setValue(value ? { value, operator: 'LIKE' } : undefined),
  })
  return (
    <TextInput
      search
      width={220}
      aria-label={option.label}
      value={text.value}
      onChange={(typed) => text.type(typed ?? '')}
      onBlur={text.settle}
    />
  )
}
