import { useMemo } from 'react'
import type { SelectionKey } from '@/ui/selection/selectionRules'
import { useSelection } from './useSelection'

/** The rows that totals are of: those that are selected, as only they go on. Where none is, all. */
export function useCountedRows<Row extends object>(
  rows: readonly Row[],
  getKey: (row: Row) => SelectionKey,
): readonly Row[] {
  const { selection } = useSelection({ optional: true })
  return useMemo(() => {
    const keys = new Set(selection)
    const selected = keys.size ? rows.filter((row) => keys.has(getKey(row))) : rows
    return selected.length ? selected : rows
  }, [rows, getKey, selection])
}
