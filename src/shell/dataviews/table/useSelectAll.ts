import { useMemo } from 'react'
import { getRecordKey } from '@/ui/lists/getRecordKey'
import type { SelectionKey } from '@/ui/selection/selectionRules'
import { useDataContext } from '../dataContext'
import { useSelection } from './useSelection'

const readKey = (record: object) => getRecordKey(record, {}, -1)

/** Selects all records around a control, or none of them. */
export function useSelectAll({ getKey = readKey }: { getKey?: (record: object) => SelectionKey } = {}) {
  const records = useDataContext()?.records
  const { selection, setSelection } = useSelection({ optional: true })
  const keys = useMemo(() => records?.map(getKey) ?? [], [records, getKey])
  const allSelected = useMemo(() => {
    const selected = new Set(selection)
    return keys.length > 0 && keys.every((key) => selected.has(key))
  }, [keys, selection])
  const selectAll = () => setSelection(keys)
  const selectNone = () => setSelection([])
  return {
    allSelected,
    noneSelected: selection.length === 0,
    toggleSelectAll: allSelected ? selectNone : selectAll,
    selectAll,
    selectNone,
  }
}
