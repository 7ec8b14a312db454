import { useCallback, useContext } from 'react'
import { isSelectionKey, type SelectionKey } from '@/ui/selection/selectionRules'
import type { RecordListOptions } from '../columns'
import { TableContext } from './tableContext'

/** What tells a row from the others: its id or key, else all that it holds. */
function readRowKey(row: object): SelectionKey {
  const { id, key } = row as { id?: unknown; key?: unknown }
  if (isSelectionKey(id)) return id
  return isSelectionKey(key) ? key : JSON.stringify(row)
}

/** Gives the key of a row, in the way of the given options or else of the table around it. */
export function useRowKey<Row extends object>(
  options?: Pick<RecordListOptions<Row>, 'getRowKey'>,
): (row: Row) => SelectionKey {
  const table = useContext(TableContext)
  const getRowKey = options ? options.getRowKey : (table?.getRowKey as RecordListOptions<Row>['getRowKey'])
  return useCallback((row: Row) => getRowKey?.(row) ?? readRowKey(row), [getRowKey])
}
