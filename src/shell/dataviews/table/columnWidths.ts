import type { ColumnSettings } from '../columns'

const leastWidth = 120

/** Pixels for each column: the fixed widths first, then the rest by weight, down to each column's least. */
export function computeColumnWidths(columns: readonly ColumnSettings[], totalWidth: number): number[] {
  const shared = columns.filter(({ fixedWidth }) => fixedWidth === undefined)
  const fixed = columns.reduce((sum, { fixedWidth = 0 }) => sum + fixedWidth, 0)
  const weights = shared.reduce((sum, { width = 1 }) => sum + width, 0)
  return columns.map(
    ({ fixedWidth, width = 1, minWidth = leastWidth }) =>
      fixedWidth ?? Math.max(((totalWidth - fixed) * width) / weights, minWidth),
  )
}
