/*
 * Edits a `LIKE` condition through `useSettledText`, which holds the typed text until it rests or
 * the input is left.
 */
import { TextInput } from '@/ui/inputs/text/TextInput'
import type { FilterEditorProps } from './conditions'
import { useSettledText } from './useSettledText'

export function TextFilterEditor({ filterOption, value, onChange }: FilterEditorProps) {
  const { key, type, label, hasPhoneNumbers } = filterOption
  const text = useSettledText({
    hasPhoneNumbers,
    stored: value?.value,
    // An empty text removes the condition instead of storing one that asks nothing.
    store: (typed) => onChange(typed ? { key, type, operator: 'LIKE', value: typed } : undefined, key),
  })
  return (
    <TextInput
      search
      aria-label={label}
      isLoading={text.isUnsettled && text.value !== ''}
      value={text.value}
      onChange={(typed) => text.type(typed ?? '')}
      onBlur={text.settle}
    />
  )
}
