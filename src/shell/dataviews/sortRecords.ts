import { isPlainObject } from 'es-toolkit'
import { compileFilter } from '@/core/filter/evaluate'
import { type FilterQuery, isEmptyFilter } from '@/core/filter/query'
import { type Locale, type Translatable, translateValue } from '@/core/i18n/translationValue'
import { compareNaturally } from '@/core/text/naturalOrder'
import { measure } from '@/core/util/diagnostics'
import { isObject } from '@/core/util/isObject'
import type { SortBy } from './dataContext'

/** What stands at a dotted path of a record. */
export function readPath(record: unknown, path: string): unknown {
  let value = record
  for (const key of path.split('.')) {
    if (!isObject(value)) return undefined
    value = value[key]
  }
  return value
}

/** The records that pass; all of them when the filter asks nothing, whatever its logic. */
export const filterRecords = <Row extends object>(
  records: readonly Row[],
  filter: FilterQuery | null | undefined,
): readonly Row[] => (filter && !isEmptyFilter(filter) ? records.filter(compileFilter(filter)) : records)

interface Entry<Row> {
  row: Row
  value: unknown
}

function compareValues({ value: a }: Entry<unknown>, { value: b }: Entry<unknown>): number {
  // numbers by size, texts by character: whatever the values are, "less than" is defined
  const [one, other] = [a as number, b as number]
  if (one < other) return -1
  return other < one ? 1 : 0
}

const compareNames = ({ value: a }: Entry<unknown>, { value: b }: Entry<unknown>) =>
  compareNaturally(String(a), String(b))

/** A text in several languages counts as the one that shows. */
const translate = (value: unknown, locale: Locale): unknown =>
  isPlainObject(value) ? translateValue(value as Translatable, locale) || null : value

const rowsOf = <Row>(entries: readonly Entry<Row>[]) => entries.map(({ row }) => row)

/**
 * Sorts by one field, or by what `getName` makes of its values; records without a value come last in both
 * directions.
 */
export function sortRecords<Row extends object>(
  records: readonly Row[],
  sortBy: SortBy | null | undefined,
  getName?: (value: unknown) => string,
  locale: Locale = 'nl',
): readonly Row[] {
  if (!sortBy) return records
  return measure('Data', 'Sorting data', () => {
    const entries = records.map((row) => {
      const value = readPath(row, sortBy.attribute)
      return { row, value: getName ? getName(value) || null : translate(value, locale) }
    })
    const filled = entries
      .filter(({ value }) => value !== undefined && value !== null)
      .sort(getName ? compareNames : compareValues)
    const empty = [
      ...entries.filter(({ value }) => value === null),
      ...entries.filter(({ value }) => value === undefined),
    ]
    return sortBy.direction === 'desc'
      ? [...rowsOf(filled.reverse()), ...rowsOf(empty.reverse())]
      : [...rowsOf(filled), ...rowsOf(empty)]
  })
}
