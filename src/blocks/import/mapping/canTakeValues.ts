import { compact } from '@/core/util/lists'
import { type ImportCell, type ImportColumnRules, isUnreadCell } from '../importTypes'
import { castImportValue } from './castImportValue'
import { needsValueMap } from './needsValueMap'
import { findDateOrder, isDayOnly } from './readCell'

/** Whether a column can read any of these values; empty ones tell nothing. */
export function canTakeValues(column: ImportColumnRules, values: readonly ImportCell[]): boolean {
  if (needsValueMap(column)) return true
  const rules = { ...column, isMonthFirst: findDateOrder(values) === 'MonthFirst' }
  // a day alone would be midnight
  const readCell = (cell: ImportCell) =>
    column.type === 'time' && isDayOnly(cell) ? { unread: cell } : castImportValue(cell, {}, rules)
  const read = compact(values.map(readCell))
  return !read.length || read.some((value) => !isUnreadCell(value))
}
