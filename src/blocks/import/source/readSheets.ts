// The spreadsheet reader; it loads when the first file is chosen.
import { groupBy } from 'es-toolkit'
import { streamCsvRows } from 'hucre/csv'
import { type MergeRange, readXlsx, type Sheet, streamXlsxRows } from 'hucre/xlsx'
import type { ImportCell, ImportSourceRow } from '../importTypes'
import { findWorkbookKind } from './findWorkbookKind'
import { findOpenQuote, readText, splitDelimiter } from './readText'
import { maxSheetColumns, maxSheetRows, WorkbookError } from './workbookError'
import { isEmptyCell, isTimeOnly, type Worksheet } from './worksheet'

interface NumberedRow {
  index: number
  values: ImportSourceRow
}

interface SheetContent {
  lastRow: number
  /** By their place in the sheet. */
  rows: Map<number, ImportCell[]>
}

const second = 1000

/** Sheets keep a time as a fraction of a day, which makes 08:30 a few thousandths of a second earlier. */
const roundMoment = (cell: ImportCell) =>
  cell instanceof Date ? new Date(Math.round(cell.getTime() / second) * second) : cell

/** Nobody travels that long, and hardly anyone begins that early. */
const longestDuration = 4

/** "12 km", "€ 7,50", "0:30"; but neither the day "4.1.2027" nor the time "08:30" */
const amountForm = /^(?!\d\d?\.\d\d?\.|0?[4-9]:|[12]\d:)[€\s]*[\d.,:]+\s*\p{L}*\.?$/u

const isAmount = (cell: ImportCell) =>
  cell instanceof Date
    ? isTimeOnly(cell) && cell.getUTCHours() < longestDuration
    : typeof cell !== 'string' || amountForm.test(cell)

const isTime = (cell: ImportCell) =>
  cell instanceof Date ? isTimeOnly(cell) : typeof cell === 'string' && /^\d\d?:\d\d$/.test(cell)

/** "02:00" beside "18:00" ends a night; beside both of them it is an amount. */
const isEndTime = (row: readonly ImportCell[], column: number) =>
  isTime(row[column]) && isTime(row[column - 1]) && !isTime(row[column - 2])

/** Enough to tell what the columns look like, and whether a workbook was ever calculated. */
const firstRows = 100

/** The columns below "Pauze", "Pause" or "Break". */
const findBreakColumns = ({ rows }: SheetContent): ReadonlySet<number> =>
  new Set(
    [...rows.values()]
      .slice(0, firstRows)
      .flatMap((row) => row.flatMap((cell, column) => (/pau[sz]e|break/i.test(String(cell)) ? column : []))),
  )

/** "30?" is no number: it waits for the user. */
const askAgain = (cell: ImportCell) =>
  `${cell instanceof Date ? cell.toISOString().slice(11, 16) : String(cell)}?`

/**
 * A day, a time or a place that is merged over several rows holds for each; an amount is told once. A break may be that
 * of each shift, or of a day in two parts.
 */
function spreadMerged(content: SheetContent, merges: readonly MergeRange[]): void {
  const { lastRow, rows } = content
  const breakColumns = findBreakColumns(content)
  for (const { startRow, startCol, endRow } of merges) {
    const first = rows.get(startRow) ?? []
    const value = first[startCol]
    if (isEmptyCell(value)) continue
    const isToldOnce = isAmount(value) && !isEndTime(first, startCol)
    if (isToldOnce && !breakColumns.has(startCol)) continue
    // a whole column can be merged, far below the last row
    for (let index = startRow + 1; index <= Math.min(endRow, lastRow); index++) {
      const row = rows.get(index)
      if (row) row[startCol] = isToldOnce ? askAgain(value) : value
    }
  }
}

/** Stops at a sheet that is too long or too wide, before it fills the memory. */
async function collectRows(rows: AsyncIterable<NumberedRow>): Promise<SheetContent> {
  const collected: SheetContent['rows'] = new Map([[0, []]])
  let lastRow = 0
  for await (const { index, values } of rows) {
    const width = values.findLastIndex((cell) => !isEmptyCell(cell)) + 1
    if (!width) continue
    if (width > maxSheetColumns) throw new WorkbookError('too-wide')
    collected.set(index, values.map(roundMoment))
    if (collected.size > maxSheetRows) throw new WorkbookError('too-long')
    lastRow = index + 1
  }
  return { lastRow, rows: collected }
}

const toWorksheet = (name: string, { lastRow, rows }: SheetContent): Worksheet => ({
  ...{ name, lastRow },
  rows: [...rows.values()],
})

/**
 * An apostrophe keeps a text from running as a formula: it is no part of the text. Between two commas there is nothing,
 * as at the end of a shorter row.
 */
const readCsvCell = (cell: ImportCell) =>
  typeof cell === 'string' ? cell.replace(/^'(?=\s*[=+\-@])/, '') || null : cell

async function* numberCsvRows(text: string): AsyncGenerator<NumberedRow> {
  const { delimiter, table } = splitDelimiter(text)
  const openQuoteLine = findOpenQuote(text, delimiter)
  if (openQuoteLine) throw new WorkbookError('open-quote', openQuoteLine)
  let index = 0
  for (const values of streamCsvRows(table, { delimiter })) {
    yield { index: index++, values: values.map(readCsvCell) }
  }
}

async function readSheetNames(bytes: Uint8Array): Promise<string[]> {
  const names: string[] = []
  await readXlsx(bytes, {
    sheets: ({ name }) => {
      names.push(name)
      return false
    },
  })
  return names
}

const firstCells = `A1:SF${firstRows}`

/**
 * Programs that write workbooks can leave the formulas to the one that opens them: until that has saved the file, a column
 * of them is empty here. A single row of totals does no harm.
 */
function isUncalculated({ cells = new Map() }: Sheet): boolean {
  const formulas = [...cells].filter(([, { formula }]) => formula !== undefined)
  const columns = new Set(formulas.map(([place]) => place.split(',')[1]))
  return columns.size < formulas.length && formulas.every(([, { value }]) => value === null)
}

/** Which cells are merged, and what the first ones look like; of several sheets at once, as each reading takes long. */
async function readLayouts(bytes: Uint8Array, contents: ReadonlyMap<number, SheetContent>): Promise<Sheet[]> {
  const { sheets } = await readXlsx(bytes, {
    sheets: (_, sheet) => contents.has(sheet),
    range: firstCells,
    readStyles: true,
  })
  if (sheets.some(isUncalculated)) throw new WorkbookError('uncalculated')
  return sheets
}

/** The euro sign of a column is only in its format. With it in the cells, as in a text file, "€ 20" isn't 20 km. */
function writeEuros({ rows }: SheetContent, { cells = new Map() }: Sheet): void {
  const isInEuros = (place: string) => Boolean(cells.get(place)?.style?.numFmt?.includes('€'))
  const first = [...rows].filter(([index]) => index < firstRows)
  const numbers = first.flatMap(([index, row]) =>
    row.flatMap((cell, column) =>
      typeof cell === 'number' ? { column, inEuros: isInEuros(`${index},${column}`) } : [],
    ),
  )
  for (const [column, own] of Object.entries(groupBy(numbers, (each) => each.column))) {
    // a total below other numbers says nothing of them
    if (!own.every(({ inEuros }) => inEuros)) continue
    for (const row of rows.values()) {
      const cell = row[Number(column)]
      if (typeof cell === 'number') row[Number(column)] = `€ ${Number(cell.toFixed(6))}`.replace('.', ',')
    }
  }
}

/** A sheet that is a chart is listed too, but has no cells to read. */
const isChartSheet = (error: unknown) =>
  error instanceof Error && /missing worksheet file/.test(error.message)

async function readWorksheets(bytes: Uint8Array): Promise<Worksheet[]> {
  try {
    const names = await readSheetNames(bytes)
    const contents = new Map<number, SheetContent>()
    for (const sheet of names.keys()) {
      try {
        contents.set(sheet, await collectRows(streamXlsxRows(bytes, { sheet })))
      } catch (error) {
        if (!isChartSheet(error)) throw error
      }
    }
    const layouts = await readLayouts(bytes, contents)
    return [...contents].map(([sheet, content], place) => {
      const layout = layouts[place]
      if (layout) {
        spreadMerged(content, layout.merges ?? [])
        writeEuros(content, layout)
      }
      return toWorksheet(names[sheet] ?? '', content)
    })
  } catch (error) {
    if (error instanceof WorkbookError) throw error
    console.warn(error)
    throw new WorkbookError('damaged')
  }
}

/** The sheets of a workbook; a text file is a workbook of one sheet that is called after it. */
export async function readSheets(file: File): Promise<Worksheet[]> {
  const bytes = new Uint8Array(await file.arrayBuffer())
  const isText = findWorkbookKind(bytes, file.name) === 'text'
  const sheets = isText
    ? [toWorksheet(file.name.replace(/\.\w+$/, ''), await collectRows(numberCsvRows(readText(bytes))))]
    : await readWorksheets(bytes)
  if (sheets.length > 0 && sheets.every(({ lastRow }) => lastRow === 0)) throw new WorkbookError('empty')
  return sheets
}
