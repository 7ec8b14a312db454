// The spreadsheet writer; it loads when the first export is made.
import { writeCsv } from 'hucre/csv'
import { type WriteOptions, writeXlsx } from 'hucre/xlsx'
import type { TableExportFormat } from './exportColumn'
import { type Sheet, type SheetCell, writeCell } from './sheet'

/** What a spreadsheet would run as a formula; numbers and phone numbers may begin in the same way. */
const isFormula = (text: string) => /^\s*[=+\-@]/.test(text) && !/^\s*[+-][\d\s.,()/-]*$/.test(text)

/** Texts come from outside: none may run when someone opens the file. */
const keepAsText = (text: string) => (isFormula(text) ? `'${text}` : text)

export function writeCsvFile({ headers, rows, numberFormats }: Sheet): Uint8Array {
  const lines = rows.map((row) => row.map((cell, index) => keepAsText(writeCell(cell, numberFormats[index]))))
  return new TextEncoder().encode(
    writeCsv([headers.map(keepAsText), ...lines], { delimiter: ';', bom: true }),
  )
}

/** The name without what a worksheet's may not hold. */
const toSheetName = (title: string | undefined) =>
  title
    ?.replace(/[[\]:*?/\\]/g, ' ')
    .slice(0, 31)
    // also where the cut leaves an apostrophe at the end
    .replace(/^['\s]+|['\s]+$/g, '') || 'Sheet 1'

// Excel's limits: it calls the whole file damaged for one cell beyond them, or one sign that XML doesn't know
const longestText = 32_767
const widestColumn = 255

const toWorkbookCell = (cell: SheetCell): SheetCell =>
  typeof cell === 'string' ? cell.replace(/[\uFFFE\uFFFF]/g, '').slice(0, longestText) : cell

/** The sheet as the writers of workbooks take it, whatever the kind of file. */
export const toWorkbook = (
  { headers, rows, widths, numberFormats }: Sheet,
  title?: string,
): WriteOptions => ({
  properties: { creator: 'Dovrania', created: new Date() },
  sheets: [
    {
      name: toSheetName(title),
      columns: widths.map((width, index) => ({
        width: Math.min(width, widestColumn),
        numFmt: numberFormats[index],
      })),
      freezePane: { rows: 1 },
      rows: [headers, ...rows].map((row) => row.map(toWorkbookCell)),
    },
  ],
})

export const writeSheet = async (
  sheet: Sheet,
  format: TableExportFormat,
  title?: string,
): Promise<Uint8Array<ArrayBuffer>> =>
  new Uint8Array(format === 'csv' ? writeCsvFile(sheet) : await writeXlsx(toWorkbook(sheet, title)))
