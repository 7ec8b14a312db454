// What the cells of an exported table hold, whatever the kind of file.
import { parseDate } from '@/core/dates/parse'
import { toWallClock } from '@/core/dates/zone'
import { isTranslation, type Locale, translateValue } from '@/core/i18n/translationValue'
import { readPath } from '../sortRecords'
import { type ExportColumn, excelNumberFormats } from './exportColumn'

/** Dates hold the clock time that the cell shows in their UTC fields. */
export type SheetCell = string | number | boolean | Date | null

export interface Sheet {
  headers: string[]
  rows: SheetCell[][]
  /** In characters. */
  widths: number[]
  /** Of each column, where it has one. */
  numberFormats: (string | undefined)[]
}

const minimumWidth = 10

function readValue<Row>(row: Row, { formattedAccessor, accessor }: ExportColumn<Row>): unknown {
  const source = formattedAccessor ?? accessor
  return typeof source === 'function' ? source(row) : source && readPath(row, source)
}

function toCell(value: unknown, locale: Locale): SheetCell {
  if (value instanceof Date) return Number.isNaN(value.getTime()) ? null : toWallClock(value.getTime())
  if (typeof value === 'number') return Number.isFinite(value) ? value : null
  if (typeof value === 'string' || typeof value === 'boolean') return value
  if (value === null || value === undefined) return null
  if (Array.isArray(value)) return value.map((item) => writeCell(toCell(item, locale))).join(', ')
  return isTranslation(value) ? translateValue(value, locale) : JSON.stringify(value)
}

/** A text that is no date after all stays as it is. */
const toDateCell = (value: unknown, locale: Locale): SheetCell =>
  (typeof value === 'string' && value !== '' && toCell(parseDate(value), locale)) || toCell(value, locale)

const twoDigits = (value: number) => String(value).padStart(2, '0')

const writeDate = (date: Date) =>
  `${twoDigits(date.getUTCDate())}/${twoDigits(date.getUTCMonth() + 1)}/${date.getUTCFullYear()}`

const writeTime = (date: Date) => `${twoDigits(date.getUTCHours())}:${twoDigits(date.getUTCMinutes())}`

const dateFormats: readonly unknown[] = [excelNumberFormats.Date, excelNumberFormats.DateTime]

/** The cell as a text, with the comma that spreadsheets here expect in a number. */
export function writeCell(cell: SheetCell, numberFormat?: string): string {
  if (cell instanceof Date) {
    return writeDate(cell) + (numberFormat === excelNumberFormats.DateTime ? ` ${writeTime(cell)}` : '')
  }
  if (typeof cell !== 'number') return String(cell ?? '')
  // sheets keep so many digits: beyond them is the noise of a sum
  if (numberFormat !== excelNumberFormats.Currency) {
    return String(Number(cell.toPrecision(15))).replace('.', ',')
  }
  // the price of a minute is finer than cents
  const [whole, decimals = ''] = String(Number(cell.toFixed(6))).split('.')
  return `${whole},${decimals.padEnd(2, '0')}`
}

export function buildSheet<Row>(
  columns: readonly ExportColumn<Row>[],
  rows: readonly Row[],
  locale: Locale,
): Sheet {
  const cells = rows.map((row) =>
    columns.map((column) => {
      const value = readValue(row, column)
      return dateFormats.includes(column.excelNumberFormat)
        ? toDateCell(value, locale)
        : toCell(value, locale)
    }),
  )
  return {
    headers: columns.map(({ header }) => header),
    rows: cells,
    widths: columns.map(({ header, excelNumberFormat }, index) =>
      cells.reduce(
        (width, row) => Math.max(width, writeCell(row[index] ?? null, excelNumberFormat).length),
        Math.max(minimumWidth, header.length),
      ),
    ),
    numberFormats: columns.map(({ excelNumberFormat }) => excelNumberFormat),
  }
}
