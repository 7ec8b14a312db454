import { isEnumDefinition } from '@/core/enums/registry'
import { logDebug } from '@/core/util/diagnostics'
import type { ImportCell, ImportColumnMapping, ImportColumnRules, UnreadCell } from '../importTypes'
import { cellText } from './cellText'
import { readDateCell, readNumberCell, readTimeCell, writeCell } from './readCell'

type Caster = (cell: ImportCell, column: ImportColumnRules) => unknown

const isWithin = <Value extends string | number>(value: Value | undefined, least?: Value, most?: Value) =>
  value !== undefined && (least === undefined || value >= least) && (most === undefined || value <= most)

/** What a cell that isn't empty gives to a column of a type; nothing when the column can't take it. */
const importValueCasters: { readonly [type: string]: Caster | undefined } = {
  text: (cell) => writeCell(cell),
  number(cell, column) {
    const number = readNumberCell(cell, column)
    return isWithin(number, column.minValue, column.maxValue) ? number : undefined
  },
  date(cell, column) {
    const { minDate, maxDate } = column
    const day = readDateCell(cell, column)
    return isWithin(day, minDate, maxDate) ? day : undefined
  },
  time: (cell, column) => readTimeCell(cell, column),
}

/** A dash says "none", except as a text; sheets show an amount of zero as "€ -". */
const isBlank = (cell: ImportCell, type: ImportColumnRules['type']) =>
  cell === undefined ||
  cell === null ||
  (typeof cell === 'string' && (type === 'text' ? /^$/ : /^[\s€–—-]*$/).test(cell))

const markUnread = (cell: ImportCell): UnreadCell => ({ unread: writeCell(cell) })

/** The value that a cell gives to a column of the template; an `UnreadCell` when it says something else. */
export function castImportValue(
  cell: ImportCell,
  { valueMap }: Pick<ImportColumnMapping, 'valueMap'>,
  column: ImportColumnRules,
): unknown {
  const { type } = column
  if (valueMap) {
    const key = cellText(cell)
    return Object.hasOwn(valueMap, key) ? valueMap[key] : undefined
  }
  if (isEnumDefinition(type)) return cell
  const cast = importValueCasters[type]
  if (!cast) {
    logDebug('Import', `No mapping function found for type: ${type}`)
    return cell
  }
  if (isBlank(cell, type)) return type === 'text' || type === 'number' ? null : undefined
  return cast(cell, column) ?? markUnread(cell)
}
