import { useI18n } from '@/core/i18n/useI18n'
import { Button } from '@/ui/buttons/Button'
import { useSelectionContext } from '@/ui/selection/context'
import { useSelection } from '../table/useSelection'

/** Selects all that may be selected, or nothing. */
export function SelectAllButton() {
  const { allowedKeys, mode } = useSelectionContext() ?? {}
  const { selection, setSelection } = useSelection({ optional: true })
  const { word } = useI18n()
  if (!allowedKeys || mode === 'Single') return null
  const selected = new Set(selection)
  const hasAll = allowedKeys.length > 0 && allowedKeys.every((key) => selected.has(key))
  return (
    <Button
      size="small"
      plain
      icon={hasAll ? 'check-square' : selection.length ? 'square-minus' : 'check-double'}
      label={word(hasAll ? 'deselect-all' : 'select-all')}
      onClick={() => setSelection(hasAll ? [] : [...allowedKeys])}
    />
  )
}
