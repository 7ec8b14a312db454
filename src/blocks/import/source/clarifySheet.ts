import type { ImportCell, ImportSourceRow } from '../importTypes'
import { isEmptyCell, type Worksheet } from './worksheet'

/** How the attributes of records are called in a sheet. */
export type AttributeNames = (attribute: string) => string

const timesForm = /^\s*(\d{1,2}[:.]\d\d)\s*[-–]\s*(\d{1,2}[:.]\d\d)\s*$/

const readTimes = (cell: ImportCell) =>
  typeof cell === 'string' ? timesForm.exec(cell)?.slice(1) : undefined

/** The first column with "08:30 - 17:00" in most of its cells; -1 for none. */
function findTimesColumn([header = [], ...rows]: readonly ImportSourceRow[]): number {
  const counts: number[] = []
  for (const row of rows) {
    row.forEach((cell, index) => {
      if (isEmptyCell(cell) || cell === header[index]) return
      counts[index] = (counts[index] ?? 0) + (readTimes(cell) ? 1 : -1)
    })
  }
  return counts.findIndex((count) => count > 0)
}

/** A column of begin and end times becomes one of each, where there are none yet. */
function splitTimes(rows: readonly ImportSourceRow[], name: AttributeNames): readonly ImportSourceRow[] {
  const [header = []] = rows
  const names = [name('start_time'), name('end_time')]
  const column = findTimesColumn(rows)
  if (column < 0 || names.some((each) => header.includes(each))) return rows
  return rows.map((row) => {
    const cell = row[column]
    // a header may come back further down
    const isHeader = row === header || (!isEmptyCell(cell) && cell === header[column])
    return row.toSpliced(column, 1, ...(isHeader ? names : (readTimes(cell) ?? [cell, cell])))
  })
}

/** Clients call their locations alike: "Afdeling West" becomes "Afdeling West (De Linde)". */
function nameClients(rows: readonly ImportSourceRow[], name: AttributeNames): readonly ImportSourceRow[] {
  const [header = []] = rows
  const [location, client] = [name('location'), name('client')].map((label) => header.indexOf(label))
  if (location === undefined || client === undefined || location < 0 || client < 0) return rows
  return rows.map((row) => {
    const [place, owner] = [row[location], row[client]]
    const isTold = isEmptyCell(place) || isEmptyCell(owner) || place === owner || place === header[location]
    return isTold ? row : row.with(location, `${place} (${owner})`)
  })
}

/** Says in each cell what an import needs to know of it alone, where a sheet tells it otherwise. */
export const clarifySheet = (sheet: Worksheet, name: AttributeNames): Worksheet => ({
  ...sheet,
  rows: nameClients(splitTimes(sheet.rows, name), name),
})
