import type { ImportCell } from '../importTypes'

/** A cell as text, by which value maps know it; an empty cell is "null". */
export const cellText = (cell: ImportCell): string =>
  cell instanceof Date && !Number.isNaN(cell.getTime()) ? cell.toISOString() : String(cell ?? null)
