const returnSign = 13
const newLine = 10

/** Spreadsheet programs save texts as UTF-8, or else in the old character set of the device. */
export function readText(bytes: Uint8Array): string {
  if (bytes[0] === 0xff && bytes[1] === 0xfe) return new TextDecoder('utf-16le').decode(bytes)
  if (bytes[0] === 0xfe && bytes[1] === 0xff) return new TextDecoder('utf-16be').decode(bytes)
  try {
    return new TextDecoder('utf-8', { fatal: true }).decode(bytes)
  } catch {
    // only a Mac's own text files have a return alone at the end of a line
    const isOfMac = bytes.includes(returnSign) && !bytes.includes(newLine)
    return new TextDecoder(isOfMac ? 'macintosh' : 'windows-1252').decode(bytes)
  }
}

const findIn = (text: string, delimiters: readonly string[]) =>
  delimiters.find((delimiter) => text.includes(delimiter))

/** The header tells: in the rows below, amounts have commas too. */
function findDelimiter(text: string): string {
  const start = text.slice(0, 10_000).replace(/"[^"]*"/g, '')
  const [header = '', ...rows] = start.replace(/^[\r\n]+/, '').split(/[\r\n]+/)
  // a title above the table may have a comma; a table with commas has one in each row
  const rowsWithoutComma = rows.slice(0, 10).filter((row) => !row.includes(','))
  const rowsWithCommas = rows.filter((row) => /^[^\t;,]*,[^\t;,]*,[^\t;]*$/.test(row))
  return (
    findIn(header, ['\t', ';']) ??
    findIn(rowsWithoutComma.join('\n'), ['\t', ';']) ??
    findIn(header, [',']) ??
    // the title may have none
    (rowsWithCommas.length > rows.length / 2 ? ',' : undefined) ??
    findIn(start, ['\t', ';']) ??
    // there is one column, whatever its texts hold
    '\t'
  )
}

/** Separates the lines of a table from what says how its columns are divided. */
export function splitDelimiter(text: string): { delimiter: string; table: string } {
  // a line that spreadsheet programs write for each other
  const [line = '', delimiter = findDelimiter(text)] = /^"?sep=(.)"?\r?\n/i.exec(text) ?? []
  return { delimiter, table: text.slice(line.length) }
}

const lineEnd = /\r\n|[\r\n]/

/** Where the text ends that a quote begins; two quotes in it stand for one. */
function findClosingQuote(text: string, start: number): number {
  let end = text.indexOf('"', start + 1)
  while (end >= 0 && text[end + 1] === '"') end = text.indexOf('"', end + 2)
  return end
}

/**
 * The line, counted from 1, of a quote that begins a text but was never closed: all rows from there to the next quote
 * would be read as one cell.
 */
export function findOpenQuote(text: string, delimiter: string): number | undefined {
  let start = text.indexOf('"')
  while (start >= 0) {
    const before = text[start - 1] ?? '\n'
    let end = start
    if (before === delimiter || lineEnd.test(before)) {
      end = findClosingQuote(text, start)
      const next = text[end + 1] ?? ''
      const isFollowedByText = next !== delimiter && /\S/.test(next)
      if (end < 0 || (isFollowedByText && lineEnd.test(text.slice(start, end)))) {
        return text.slice(0, start).split(lineEnd).length
      }
    }
    start = text.indexOf('"', end + 1)
  }
  return undefined
}
