import type { ColumnSettings } from '../columns'

const leastWidth = 120

/** How much narrower columns may become, as a part of their width, before the table scrolls sideways. */
const mostSqueeze = 0.03

function squeeze(widths: number[], totalWidth: number): number[] {
  const share = totalWidth / widths.reduce((sum, width) => sum + width, 0)
  return share < 1 && share >= 1 - mostSqueeze ? widths.map((width) => width * share) : widths
}

/**
 * Pixels for each column: the fixed widths first, then the rest by weight. A column whose share is too small
 * gets its least width, and the others share what that leaves.
 */
export function computeColumnWidths(columns: readonly ColumnSettings[], totalWidth: number): number[] {
  const fixed = columns.reduce((sum, { fixedWidth = 0 }) => sum + fixedWidth, 0)
  const shared = columns.filter(({ fixedWidth }) => fixedWidth === undefined)
  const weights = shared.reduce((sum, { width = 1 }) => sum + width, 0)
  const shareOf = ({ width = 1 }: ColumnSettings) => ((totalWidth - fixed) * width) / weights

  const narrow = new Set(shared.filter((column) => shareOf(column) < (column.minWidth ?? leastWidth)))
  if (!narrow.size) {
    const widths = columns.map((column) => column.fixedWidth ?? shareOf(column))
    return squeeze(widths, totalWidth)
  }
  const settled = columns.map((column) =>
    narrow.has(column) ? { ...column, fixedWidth: column.minWidth ?? leastWidth } : column,
  )
  return computeColumnWidths(settled, totalWidth)
}
