import { toApiDate } from '@/core/dates/parse'
import { isEnumDefinition } from '@/core/enums/registry'
import { logDebug } from '@/core/util/diagnostics'
import type { ImportCell, ImportColumnMapping, ImportTemplateColumn } from '../importTypes'
import { cellText } from './cellText'

type Caster = (cell: ImportCell, column: ImportTemplateColumn) => unknown

/** The number at the start of a text, with a point or a comma before its decimals: "1.234,50 euro". */
function readNumber(text: string): number | null {
  const withoutSpaces = text.trim().replace(/(?<=\d)\s(?=\d{3}(?!\d))/g, '')
  const [digits] = /^[+-]?[\d.,]*\d/.exec(withoutSpaces) ?? []
  if (!digits) return null
  const separators = digits.replace(/[^.,]/g, '')
  const last = separators.at(-1)
  // one that comes back, as in "1.234.567", separates thousands
  const hasDecimals = last !== undefined && separators.indexOf(last) === separators.length - 1
  const end = hasDecimals ? digits.lastIndexOf(last) : digits.length
  return Number(`${digits.slice(0, end).replace(/[.,]/g, '')}.${digits.slice(end + 1)}`)
}

/** Hours and minutes as hours: a break of "0:30" is half an hour, and not none. */
function readHours(text: string): number | undefined {
  const [, hours, minutes] = /^\s*(\d+):([0-5]\d)(?::\d\d)?\s*$/.exec(text) ?? []
  return hours === undefined ? undefined : Number(hours) + Number(minutes) / 60
}

/** "yyyy-MM-dd" when there is such a day. */
function toExistingDay(day: string): string | undefined {
  const date = toApiDate(day)
  return date === 'INVALID' ? undefined : date
}

function readDay(text: string): string | undefined {
  const dayFirst = /(?<!\d)(\d{1,2})[-/.](\d{1,2})[-/.](\d\d(?:\d\d)?)(?!\d)/.exec(text)
  if (dayFirst) {
    const [, day = '', month = '', year = ''] = dayFirst
    return toExistingDay(`${year.padStart(4, '20')}-${month.padStart(2, '0')}-${day.padStart(2, '0')}`)
  }
  const [, day, zone] = /^\s*(\d{4}-\d\d-\d\d)(?:[T ][\d:.]+(Z|[+-]\d\d:?\d\d)?)?\s*$/.exec(text) ?? []
  if (!day) return undefined
  // only a moment with a zone may be another day in Amsterdam
  return toExistingDay(zone ? toApiDate(new Date(text.trim().replace(' ', 'T'))) : day)
}

const isDate = (cell: ImportCell): cell is Date => cell instanceof Date && !Number.isNaN(cell.getTime())

/** How a cell becomes the value of a column, by the column's type. */
export const importValueCasters: { readonly [type: string]: Caster | undefined } = {
  text: (cell) => (cell === undefined || cell === null ? null : cellText(cell)),
  number(cell, { minValue = Number.NEGATIVE_INFINITY, maxValue = Number.POSITIVE_INFINITY }) {
    const number = typeof cell === 'string' ? (readHours(cell) ?? readNumber(cell)) : cell
    return typeof number === 'number' ? Math.min(Math.max(number, minValue), maxValue) : null
  },
  date(cell, { minDate, maxDate }) {
    const day = isDate(cell) ? cell.toISOString().slice(0, 10) : readDay(cellText(cell))
    if (!day) return undefined
    if (minDate && day < minDate) return minDate
    return maxDate && day > maxDate ? maxDate : day
  },
  time(cell) {
    if (isDate(cell)) return cell.toISOString().slice(11, 16)
    const [, hours, minutes] = /^(\d\d)[:;.](\d\d)/.exec(cellText(cell).trim()) ?? []
    return hours && `${String(Number(hours) % 24).padStart(2, '0')}:${minutes}`
  },
}

/** The value that a cell gives to a column of the template. */
export function castImportValue(
  cell: ImportCell,
  { valueMap }: Pick<ImportColumnMapping, 'valueMap'>,
  column: ImportTemplateColumn,
): unknown {
  if (valueMap) {
    const key = cellText(cell)
    return Object.hasOwn(valueMap, key) ? valueMap[key] : undefined
  }
  if (isEnumDefinition(column.type)) return cell
  const cast = importValueCasters[column.type]
  if (cast) return cast(cell, column)
  logDebug('Import', `No mapping function found for type: ${column.type}`)
  return cell
}
