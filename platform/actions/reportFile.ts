/*
 * Turns a sheet into the bytes of a file in the requested format, and lists the content type that
 * goes with each extension. The page is built here as text, while the other formats are left to
 * the workbook and sheet writers.
 */
import { escape as escapeHtml } from 'es-toolkit'
import { writeOds } from 'hucre/ods'
import type { ReportExtension } from '@/domain/enums/reports'
import { type Sheet, writeCell } from '@/shell/dataviews/export/sheet'
import { toWorkbook, writeSheet } from '@/shell/dataviews/export/writeSheet'

export const reportFileTypes: Record<ReportExtension, string> = {
  xlsx: 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
  csv: 'text/csv',
  ods: 'application/vnd.oasis.opendocument.spreadsheet',
  html: 'text/html; charset=utf-8',
}

/**
 * The title, the headers and the cells are all escaped, so a name with "<b>" shows as typed and
 * adds no markup.
 */
function writePage({ headers, rows, numberFormats }: Sheet, title: string): string {
  const row = (tag: 'th' | 'td', texts: readonly string[]) =>
    `<tr>${texts.map((text) => `<${tag}>${escapeHtml(text)}</${tag}>`).join('')}</tr>`
  // Formats are found by the position of the column, so cells and numberFormats must keep the same
  // order.
  const lines = rows.map((cells) =>
    row(
      'td',
      cells.map((cell, index) => writeCell(cell, numberFormats[index])),
    ),
  )
  return `<!doctype html>
<html lang="nl">
<head><meta charset="utf-8"><title>${escapeHtml(title)}</title></head>
<body>
<table>
<thead>${row('th', headers)}</thead>
<tbody>
${lines.join('\n')}
</tbody>
</table>
</body>
</html>
`
}

export async function writeReport(
  sheet: Sheet,
  extension: ReportExtension,
  title: string,
): Promise<Uint8Array> {
  if (extension === 'html') return new TextEncoder().encode(writePage(sheet, title))
  // With html gone above and ods taken here, writeSheet is left with xlsx and csv.
  return extension === 'ods' ? writeOds(toWorkbook(sheet, title)) : writeSheet(sheet, extension, title)
}
