import { compact } from '@/core/util/lists'
import { type ImportCell, type ImportColumnRules, isUnreadCell } from '../importTypes'
import { castImportValue } from './castImportValue'
import { needsValueMap } from './needsValueMap'

/** Whether a column can read any of these values; empty ones tell nothing. */
export function canTakeValues(column: ImportColumnRules, values: readonly ImportCell[]): boolean {
  if (needsValueMap(column)) return true
  const read = compact(values.map((cell) => castImportValue(cell, {}, column)))
  return !read.length || read.some((value) => !isUnreadCell(value))
}
