/*
 * Edits a yes-or-no filter as an equality condition; clearing the answer reports undefined for the
 * key, and a stored value that is no boolean shows as unanswered.
 */
import { YesNoSelect } from '@/ui/inputs/choices/YesNoSelect'
import type { FilterEditorProps } from './conditions'

export function BooleanFilterEditor({
  filterOption: { key, type, label },
  value,
  onChange,
}: FilterEditorProps) {
  function handleChange(answer: boolean | null) {
    onChange(answer === null ? undefined : { key, type, operator: '=', value: answer }, key)
  }
  return (
    <YesNoSelect
      nullable
      aria-label={label}
      value={typeof value?.value === 'boolean' ? value.value : null}
      onChange={handleChange}
    />
  )
}
