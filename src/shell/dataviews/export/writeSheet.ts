// The spreadsheet writer; it loads when the first export is made.
import { writeCsv } from 'hucre/csv'
import { writeXlsx } from 'hucre/xlsx'
import type { TableExportFormat } from './exportColumn'
import { type Sheet, writeCell } from './sheet'

/** What a spreadsheet would run as a formula; numbers and phone numbers may begin in the same way. */
const isFormula = (text: string) => /^\s*[=+\-@]/.test(text) && !/^\s*[+-][\d\s.,()/-]*$/.test(text)

/** Texts come from outside: none may run when someone opens the file. */
const keepAsText = (text: string) => (isFormula(text) ? `'${text}` : text)

function writeCsvFile({ headers, rows, numberFormats }: Sheet): Uint8Array<ArrayBuffer> {
  const lines = rows.map((row) => row.map((cell, index) => keepAsText(writeCell(cell, numberFormats[index]))))
  return new TextEncoder().encode(
    writeCsv([headers.map(keepAsText), ...lines], { delimiter: ';', bom: true }),
  )
}

/** The name without what a worksheet's may not hold. */
const toSheetName = (title: string | undefined) =>
  title
    ?.replace(/[[\]:*?/\\]/g, ' ')
    .replace(/^'+|'+$/g, '')
    .slice(0, 31)
    .trim() || 'Sheet 1'

async function writeWorkbook(sheet: Sheet, title?: string): Promise<Uint8Array<ArrayBuffer>> {
  const { headers, rows, widths, numberFormats } = sheet
  const bytes = await writeXlsx({
    properties: { creator: 'Dovrania', created: new Date() },
    sheets: [
      {
        name: toSheetName(title),
        columns: widths.map((width, index) => ({ width, numFmt: numberFormats[index] })),
        freezePane: { rows: 1 },
        rows: [headers, ...rows],
      },
    ],
  })
  return new Uint8Array(bytes)
}

export const writeSheet = async (
  sheet: Sheet,
  format: TableExportFormat,
  title?: string,
): Promise<Uint8Array<ArrayBuffer>> => (format === 'csv' ? writeCsvFile(sheet) : writeWorkbook(sheet, title))
