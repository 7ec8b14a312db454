import { useI18n } from '@/core/i18n/useI18n'
import { Button } from '@/ui/buttons/Button'
import { useSelectionContext } from '@/ui/selection/context'
import { useSelectAll } from '../table/useSelectAll'

/** Selects all records of its list, or none of them, where the selection is about a known set. */
export function SelectAllButton() {
  const { allowedKeys, mode } = useSelectionContext() ?? {}
  const { allSelected, noneSelected, toggleSelectAll } = useSelectAll()
  const { word } = useI18n()
  if (!allowedKeys?.length || mode === 'Single') return null
  return (
    <Button
      size="small"
      plain
      icon={allSelected ? 'check-square' : noneSelected ? 'check-double' : 'square-minus'}
      label={word(allSelected ? 'deselect-all' : 'select-all')}
      onClick={toggleSelectAll}
    />
  )
}
