import type { ImportCell, ImportSourceRow } from '../importTypes'

/** One sheet of a workbook, as far as an import reads it. */
export interface Worksheet {
  name: string
  /** The number of the last row that holds a value; the first is 1. */
  lastRow: number
  /** The first row, and those after it that hold a value. A row may be shorter than the sheet is wide. */
  rows: readonly ImportSourceRow[]
}

export const isEmptyCell = (cell: ImportCell): cell is null | undefined | '' =>
  cell === null || cell === undefined || cell === ''

const firstRealYear = 1905

/** Sheets keep a time without a day as a moment in their first days. */
export const isTimeOnly = (moment: Date): boolean => moment.getUTCFullYear() < firstRealYear

/** The value of a cell, of a formula its result: also when that is 0, false or an empty text. */
export const getExcelCellValue = (row: ImportSourceRow | undefined, index: number): ImportCell =>
  row?.[index] ?? null
