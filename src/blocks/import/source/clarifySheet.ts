import { isEqual } from 'es-toolkit'
import { daysBetween } from '@/core/dates/days'
import type { ImportCell, ImportSourceRow } from '../importTypes'
import { simplifyHeader } from '../mapping/autoMapImportColumns'
import { canTakeValues } from '../mapping/canTakeValues'
import { isDayOnly, isMoment, readDateCell, readTimeCell } from '../mapping/readCell'
import { isEmptyCell, type Worksheet } from './worksheet'

/** How the attributes of records are called in a sheet. */
type AttributeNames = (attribute: string) => string

export interface SheetTexts {
  attribute: AttributeNames
  /** What else the columns of places and people are called, separated by commas. */
  otherNames: AttributeNames
}

const listFilled = (row: ImportSourceRow) => row.filter((cell) => !isEmptyCell(cell))

const areAll = (row: ImportSourceRow, form: RegExp) =>
  listFilled(row).every((cell) => typeof cell === 'string' && form.test(cell))

/** Rows have dates, times or numbers in them; names may be "Toeslag 1" or "125%". */
const hasOnlyWords = (row: ImportSourceRow) => areAll(row, /^\D*(\p{L} *\d+|\d+ *%\D*)?$/u)

/** As many lines as a title takes, with what else is told above a table. */
const longestTitle = 10

const isLabel = (cell: ImportCell) => typeof cell === 'string' && cell.trimEnd().endsWith(':')

/** "Naam:" and "Week:" tell of the cell beside them, unless columns that lie side by side are called that way. */
function countNames(row: ImportSourceRow): number {
  const filled = listFilled(row)
  const areNames = filled.some((cell, index) => isLabel(cell) && isLabel(filled[index + 1]))
  return areNames ? filled.length : filled.filter((cell) => !isLabel(cell)).length
}

/** Where work stands below its day, as in "31-12-2026 | Afdeling | Van | Tot", each next day has these names again. */
function areNamesBesideDay(row: ImportSourceRow, below: readonly ImportSourceRow[]): boolean {
  const column = row.findIndex(isDay)
  const listNames = (each: ImportSourceRow) => listFilled(each.toSpliced(column, 1))
  const nextDays = below.filter((each) => isDay(each[column]))
  const isSame = (each: ImportSourceRow) => isEqual(listNames(each), listNames(row))
  // work that is the same each day has no such rows between
  const hasWork = nextDays.length > 0 && nextDays[0] !== below[0]
  return hasWork && areAll(listNames(row), /^\D*$/) && nextDays.every(isSame)
}

/** A title above the names of the columns goes; a first row that leaves most columns without a name is one. */
function dropTitle(rows: readonly ImportSourceRow[]): readonly ImportSourceRow[] {
  const widths = rows.map(countNames)
  const halfWidth = widths.reduce((widest, width) => Math.max(widest, width), 2) / 2
  const isWide = (index: number) => (widths[index] ?? 0) > halfWidth
  const findHeader = (form: RegExp) =>
    rows.slice(0, longestTitle).findIndex((row, index) => isWide(index) && areAll(row, form))
  // "Toeslag 22-6 uur" is a name too, but above the table there may be "Maand" and "januari 2027"
  const [plain, first] = [findHeader(/^\D*$/), findHeader(/^\D*\p{L}|%/u)]
  const width = widths[plain] ?? 0
  const countBelow = (isMeant: (other: number, row: ImportSourceRow) => boolean) =>
    rows.filter((row, index) => index > plain && isMeant(widths[index] ?? 0, row)).length
  // a day off has only words as well, but no times, which the days of work have; remarks stand beside a few
  const isDayOff =
    width < (widths[first] ?? 0) &&
    countBelow((other) => other > width) >
      countBelow((other, row) => other === width && !areAll(row, /^\D*$/))
  const named = plain < 0 || isDayOff ? first : plain
  const header = named < 0 ? rows.slice(0, longestTitle).findIndex((_, index) => isWide(index)) : named
  const isHeader = named >= 0 || areNamesBesideDay(rows[header] ?? [], rows.slice(header + 1))
  return header > 0 && isHeader && !isWide(0) ? rows.slice(header) : rows
}

const isDay = (cell: ImportCell) => !isEmptyCell(cell) && readDateCell(cell) !== undefined

/** "Begin (bv. 08:30)" is a name. */
const hasClock = (cell: ImportCell) =>
  cell instanceof Date ? !isDayOnly(cell) : typeof cell === 'string' && /^\P{L}*\d:\d\d/u.test(cell)

/** Where the first row has a day and a time like the one below it, the columns have no names: it is work as well. */
function keepFirstRow(rows: readonly ImportSourceRow[]): readonly ImportSourceRow[] {
  const [first = [], second = first] = rows
  const isLikeSecond = (isMeant: (cell: ImportCell) => boolean) =>
    first.some((cell, index) => isMeant(cell) && isMeant(second[index]))
  return isLikeSecond(isDay) && isLikeSecond(hasClock) ? [first.map(() => null), ...rows] : rows
}

/** Merged cells spread the names over two rows: "Begin" and "Eind" below "Tijden", and "Datum" beside that. */
function joinNames(rows: readonly ImportSourceRow[]): readonly ImportSourceRow[] {
  const [above = [], below = [], ...others] = rows
  const isIn = (row: ImportSourceRow, index: number) => !isEmptyCell(row[index])
  const places = Array.from({ length: Math.max(above.length, below.length) }, (_, index) => index)
  const areSpread =
    hasOnlyWords(below) &&
    // else the second row is one of many that hold only words
    others.some((row) => !hasOnlyWords(row)) &&
    places.some((index) => isIn(above, index) && (!isIn(below, index) || below[index] === above[index])) &&
    places.some((index) => isIn(below, index) && !isIn(above, index))
  return areSpread
    ? [places.map((index) => (isIn(below, index) ? below[index] : above[index])), ...others]
    : rows
}

const clock = String.raw`(\d{1,2}(?:[:.uh]\d\d)?(?:\s?(?:[ap]\.?m\.?|uur|uhr|u|h))?)`

/** "08:30 - 17:00", "8u30–17u", "8.30 tot 17 uur", "8:30 AM to 5 PM" */
const timesForm = new RegExp(String.raw`^\s*${clock}\s*(?:[-–—]|tot|bis|to|à)\s*${clock}\s*$`, 'i')

function readTimes(cell: ImportCell, isAmongTimes = false): string[] | undefined {
  const times = typeof cell === 'string' ? timesForm.exec(cell)?.slice(1) : undefined
  // "4-1" is a day, but "15-23" below "7:30-15" is none
  return isAmongTimes || times?.some((time) => /\D/.test(time)) ? times : undefined
}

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

/** The column of an attribute, by the first of its names that is in the header; -1 for none. */
function findColumn(header: ImportSourceRow, name: string, { attribute, otherNames }: SheetTexts): number {
  const headers = header.map((cell) => simplifyHeader(String(cell ?? '')))
  const names = [attribute(name), ...otherNames(name).split(', ')].map(simplifyHeader)
  const known = names.find((each) => headers.includes(each))
  return known === undefined ? -1 : headers.indexOf(known)
}

/** A column of begin and end times becomes one of each, where there are none yet. */
function splitTimes(rows: readonly ImportSourceRow[], texts: SheetTexts): readonly ImportSourceRow[] {
  const [header = [], ...others] = rows
  const attributes = ['start_time', 'end_time']
  const column = findTimesColumn(rows)
  const isThere = (name: string) => {
    const known = findColumn(header, name, texts)
    const cells = others.map((row) => row[known])
    return known >= 0 && canTakeValues({ name, type: 'time' }, cells)
  }
  // beside "Van" and "Tot" they are those of the break, unless those are days or places
  if (column < 0 || attributes.some(isThere)) return rows
  const names = attributes.map(texts.attribute)
  return rows.map((row) => {
    const cell = row[column]
    // a header may come back further down
    const isHeader = row === header || (!isEmptyCell(cell) && cell === header[column])
    return row.toSpliced(column, 1, ...(isHeader ? names : (readTimes(cell, true) ?? [cell, cell])))
  })
}

/** Also where the row ends before the cell. */
const withCell = (row: ImportSourceRow, column: number, cell: ImportCell): ImportSourceRow =>
  Object.assign([...row], { [column]: cell })

/** "Tot" ends what begins with "Van". Beside "Begin" and "Einde" it is short for "Totaal": its "8:00" are hours. */
function nameTotals(rows: readonly ImportSourceRow[]): readonly ImportSourceRow[] {
  const [header = []] = rows
  const names = header.map((cell) => simplifyHeader(String(cell ?? '')))
  const column = names.indexOf('tot')
  if (column < 0 || names.includes('van') || !names.some((name) => /^eind(e|tijd|uur)?$/.test(name)))
    return rows
  return rows.map((row) => (row[column] === header[column] ? withCell(row, column, 'Totaal') : row))
}

/** Whether work can last from the one to the other. */
function areWithinDay(begin: ImportCell, end: ImportCell): boolean {
  const [from = 0, until = 0] = [begin, end].map((cell) =>
    Date.parse(`${readDateCell(cell)}T${readTimeCell(cell)}Z`),
  )
  return until > from && until - from < 24 * 3600 * 1000
}

/** Clocks tell the day with the time. Where no column is about days alone, work is of the day on which it begins. */
function tellDays(rows: readonly ImportSourceRow[], texts: SheetTexts): readonly ImportSourceRow[] {
  // enough to know what the columns hold
  const [header = [], ...others] = rows.slice(0, 100)
  const named = ['start_time', 'end_time'].map((name) => findColumn(header, name, texts))
  const holdsMostly = (column: number, isMeant: (cell: ImportCell) => boolean) => {
    const filled = others.map((row) => row[column]).filter((cell) => !isEmptyCell(cell))
    return filled.filter(isMeant).length > filled.length / 2
  }
  // "In" and "Uit", "Ingeklokt" and "Uitgeklokt"
  const [first = -1, second = -1, ...more] = header.flatMap((_, column) =>
    holdsMostly(column, isMoment) ? column : [],
  )
  const areUnnamed = named.every((column) => column < 0) && !more.length
  const isClock =
    areUnnamed && others.filter((row) => areWithinDay(row[first], row[second])).length > others.length / 2
  const [begin = -1, end = -1] = isClock ? [first, second] : named
  // of work that mostly begins or ends at midnight, the other end tells that these are times
  if (!holdsMostly(begin, isDay) || ![begin, end].some((column) => holdsMostly(column, isMoment))) return rows
  // "46391" may be a day too, but beside a clock it is the number of a worker
  const isDayAlone = (cell: ImportCell) => isDay(cell) && !isMoment(cell) && !/^\d{5}$/.test(String(cell))
  // "Aangemaakt op" isn't about the work; a night after midnight may be of the day before
  const isOfWork = (column: number) => {
    const areNear = (row: ImportSourceRow) =>
      Math.abs(daysBetween(readDateCell(row[column]) ?? '', readDateCell(row[begin]) ?? '')) <= 1
    return column !== begin && column !== end && others.filter(areNear).length > others.length / 2
  }
  if (header.some((_, column) => isOfWork(column) && holdsMostly(column, isDayAlone))) return rows
  const day = texts.attribute('date')
  return rows.map((row) => {
    const isHeader = row === header || row[begin] === header[begin]
    return row.toSpliced(begin, 0, isHeader ? day : row[begin])
  })
}

/** A space after a name is no part of it. */
const trimCell = (cell: ImportCell) => (typeof cell === 'string' ? cell.trim() : cell)

/**
 * Clients call their locations alike: "Afdeling West" becomes "Afdeling West (De Linde)". Where only a client is told,
 * that is the place.
 */
function nameClients(rows: readonly ImportSourceRow[], texts: SheetTexts): readonly ImportSourceRow[] {
  const [header = []] = rows
  const [location, client] = [findColumn(header, 'location', texts), findColumn(header, 'client', texts)]
  if (location < 0 || client < 0) return rows
  return rows.map((row) => {
    const [place, owner] = [trimCell(row[location]), trimCell(row[client])]
    if (isEmptyCell(owner) || place === owner || row[location] === header[location]) return row
    return withCell(row, location, isEmptyCell(place) ? owner : `${place} (${owner})`)
  })
}

const namePrefix = /^(van|von|de[nrs]?|te[nr]?|in|op|['’]t|l[ae]|el)$/i

/** "Annie de Vries", "Vries, Anna de" and "A. de Vries" beside "Anna", but neither "De Vries" nor "García López". */
function isInFull(name: ImportCell, firstName: ImportCell): boolean {
  const words = String(name)
    .toLowerCase()
    .split(/[\s,]+/)
    .filter((word) => word && !namePrefix.test(word))
  const initial = String(firstName ?? '')
    .charAt(0)
    .toLowerCase()
  return words.length > 1 && words.some((word) => word.startsWith(initial))
}

/**
 * Several people have a last name: "Anna", "de" and "Vries" become "Anna de Vries" in the column of the last one. Where
 * another column says who works, they may be someone else.
 */
function joinPersonNames(rows: readonly ImportSourceRow[], texts: SheetTexts): readonly ImportSourceRow[] {
  const [header = [], ...others] = rows
  const find = (name: string) => findColumn(header, name, texts)
  const [first, prefix, last] = [find('first_name'), find('last_name_prefix'), find('last_name')]
  if (first < 0 || last < 0) return rows
  // beside "Voornaam", "Naam" may be either
  const named = others.filter((row) => !isEmptyCell(row[last]))
  if (named.filter((row) => isInFull(row[last], row[first])).length > named.length / 2) return rows
  const worker = texts.attribute('worker')
  const label = header.includes(worker) ? header[last] : worker
  return rows.map((row) => {
    if (isEmptyCell(row[last])) return row
    const isHeader = row === header || row[last] === header[last]
    const name = listFilled([row[first], row[prefix], row[last]]).join(' ')
    return withCell(row, last, isHeader ? label : name)
  })
}

/** In this order: each goes on with what the one before it has made clear. */
const steps = [
  dropTitle,
  keepFirstRow,
  joinNames,
  nameTotals,
  splitTimes,
  tellDays,
  nameClients,
  joinPersonNames,
]

/** Says in each cell what an import needs to know of it alone, where a sheet tells it otherwise. */
export const clarifySheet = (sheet: Worksheet, texts: SheetTexts): Worksheet => ({
  ...sheet,
  rows: steps.reduce((rows, clarify) => clarify(rows, texts), sheet.rows),
})
