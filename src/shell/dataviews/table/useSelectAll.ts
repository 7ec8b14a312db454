import { useMemo } from 'react'
import { getRecordKey } from '@/ui/lists/getRecordKey'
import type { SelectionKey } from '@/ui/selection/selectionRules'
import { useDataContext } from '../dataContext'
import { useSelection } from './useSelection'

const readKey = (record: object) => getRecordKey(record, {}, -1)

/**
 * Selects the records that show, or none of them; what is selected elsewhere stays so. Records that are
 * about to give way to others can't be selected as a whole.
 */
export function useSelectAll({ getKey = readKey }: { getKey?: (record: object) => SelectionKey } = {}) {
  const { records, isOutdated = false } = useDataContext() ?? {}
  const { selection, setSelection } = useSelection({ optional: true })
  const keys = useMemo(() => records?.map(getKey) ?? [], [records, getKey])
  const selectedCount = useMemo(() => {
    const selected = new Set(selection)
    return keys.filter((key) => selected.has(key)).length
  }, [keys, selection])
  const allSelected = keys.length > 0 && selectedCount === keys.length
  const selectAll = () => setSelection([...new Set([...selection, ...keys])])
  const selectNone = () => setSelection(selection.filter((key) => !keys.includes(key)))
  return {
    allSelected,
    noneSelected: selectedCount === 0,
    isDisabled: isOutdated,
    toggleSelectAll: allSelected ? selectNone : selectAll,
    selectAll,
    selectNone,
  }
}
