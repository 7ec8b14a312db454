/** Spreadsheet programs save texts as UTF-8, or else in the old character set of the device. */
export function readText(bytes: Uint8Array): string {
  if (bytes[0] === 0xff && bytes[1] === 0xfe) return new TextDecoder('utf-16le').decode(bytes)
  if (bytes[0] === 0xfe && bytes[1] === 0xff) return new TextDecoder('utf-16be').decode(bytes)
  try {
    return new TextDecoder('utf-8', { fatal: true }).decode(bytes)
  } catch {
    return new TextDecoder('windows-1252').decode(bytes)
  }
}

const findIn = (text: string, delimiters: readonly string[]) => {
  const unquoted = text.replace(/"[^"]*"/g, '')
  return delimiters.find((delimiter) => unquoted.includes(delimiter))
}

/** The header tells: in the rows below, amounts have commas too. */
function findDelimiter(text: string): string {
  const start = text.slice(0, 10_000)
  const header = /^[\r\n]*((?:"[^"]*"|[^"\r\n])*)/.exec(start)?.[1] ?? ''
  // a title may stand above it; without any of them there is one column, whatever its texts hold
  return findIn(header, ['\t', ';', ',']) ?? findIn(start, ['\t', ';']) ?? '\t'
}

/** Separates the lines of a table from what says how its columns are divided. */
export function splitDelimiter(text: string): { delimiter: string; table: string } {
  // a line that spreadsheet programs write for each other
  const [line = '', delimiter = findDelimiter(text)] = /^"?sep=(.)"?\r?\n/i.exec(text) ?? []
  return { delimiter, table: text.slice(line.length) }
}
