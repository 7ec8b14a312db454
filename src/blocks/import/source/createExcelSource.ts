/*
 * Makes a worksheet available to the import as columns and rows. The sheet is first reshaped by
 * clarifySheet, and the first row of that result serves as the header for the labels and the rows
 * alike. Columns are worked out once, on creation, and their number sets the width of each row;
 * the settings affect only the rows, which read them anew at each call of rows().
 */
import { formatDate } from '@/core/dates/format'
import { fromWallClock } from '@/core/dates/zone'
import type { Locale } from '@/core/i18n/translationValue'
import type {
  ExcelSourceSettings,
  ImportCell,
  ImportSource,
  ImportSourceColumn,
  ImportSourceRow,
} from '../importTypes'
import { clarifySheet, type SheetTexts } from './clarifySheet'
import { ExcelSourceSettingsForm } from './ExcelSourceSettingsForm'
import { getExcelCellValue, isEmptyCell, type Worksheet } from './worksheet'

/** The letters of a column in a spreadsheet: 1 is "A", 27 is "AA". */
export function spreadsheetColumnLetters(number: number): string {
  if (number <= 0) return ''
  // Subtracting 1 makes up for the lack of a zero: 27 leaves 26 % 26 = 0, "A", and the rest, 1,
  // gives the "A" before it.
  const letter = String.fromCharCode(65 + ((number - 1) % 26))
  return spreadsheetColumnLetters(Math.floor((number - 1) / 26)) + letter
}

interface ColumnTexts extends SheetTexts {
  /** In which dates are written. */
  locale: Locale
  /** For columns without a header. */
  column: string
}

/**
 * Undefined makes listColumns fall back on the column's letters.
 */
function readHeader(cell: ImportCell, locale: Locale): string | undefined {
  if (isEmptyCell(cell)) return undefined
  if (cell instanceof Date) return formatDate(new Date(fromWallClock(cell.getTime())), locale)
  if (typeof cell === 'string') return /^Unnamed: \d/.test(cell) ? undefined : cell
  console.warn('Unknown label type:', cell, typeof cell)
  return undefined
}

function listColumns({ rows }: Worksheet, { locale, column }: ColumnTexts): ImportSourceColumn[] {
  const valueCounts: number[] = []
  for (const row of rows) {
    row.forEach((cell, index) => {
      valueCounts[index] = (valueCounts[index] ?? 0) + (isEmptyCell(cell) ? 0 : 1)
    })
  }
  // Only empty columns at the end are dropped; one in between stays, so that an index still points
  // at the same cell. Without any value findLastIndex gives -1 and the list is empty.
  return valueCounts.slice(0, valueCounts.findLastIndex(Boolean) + 1).map((valueCount, index) => ({
    index,
    key: String(index + 1),
    label:
      readHeader(getExcelCellValue(rows[0], index), locale) ??
      `${column} ${spreadsheetColumnLetters(index + 1)}`,
    valueCount,
  }))
}

/**
 * Empty cells match any header. A Date equals only the very same object, so a column with days in
 * its header has to be among valueColumns.
 */
const isHeaderRow = (row: ImportSourceRow, header: ImportSourceRow, valueColumns: readonly number[]) =>
  row.every((cell, index) => isEmptyCell(cell) || valueColumns.includes(index) || cell === header[index])

function* excelSourceRows({ rows }: Worksheet, width: number, settings: ExcelSourceSettings) {
  const valueColumns = settings.useHeaderAsValueForColumns ?? []
  let header: ImportSourceRow | undefined
  for (const cells of rows) {
    // Short rows are filled up to the full width, so that a value from the header has a cell to go
    // to.
    const row = Array.from({ length: width }, (_, index) => getExcelCellValue(cells, index))
    if (!header || (settings.hasRepeatingHeaderRows && isHeaderRow(row, header, valueColumns))) {
      header = row
      continue
    }
    for (const index of valueColumns) row[index] = header[index]
    yield row
  }
}

/** The rows of a worksheet, below its header. */
export function createExcelSource(
  sheet: Worksheet,
  settings: ExcelSourceSettings,
  texts: ColumnTexts,
): ImportSource {
  const worksheet = clarifySheet(sheet, texts)
  const columns = listColumns(worksheet, texts)
  const source: ImportSource = {
    key: 'excel',
    settings,
    SettingsComponent: ExcelSourceSettingsForm,
    getColumns: async () => columns,
    getRowCount: async () => worksheet.rows.filter((row) => !row.every(isEmptyCell)).length,
    rows: () => excelSourceRows(worksheet, columns.length, source.settings),
    updateSettings: (changed) => {
      // Replaces the settings as a whole; options that are left out are not kept.
      source.settings = changed
    },
  }
  return source
}
