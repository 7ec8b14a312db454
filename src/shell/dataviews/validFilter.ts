import {
  type FilterCondition,
  type FilterEntry,
  type FilterQuery,
  filterOperators,
  filterTypes,
  isFilterQuery,
  isNestedQuery,
} from '@/core/filter/query'
import { isObject } from '@/core/util/isObject'

const isPlain = (value: unknown) => !isObject(value)

const isPlace = (latLng: unknown) =>
  Array.isArray(latLng) && latLng.slice(0, 2).filter(Number.isFinite).length === 2

/** Whether a condition that may come from outside is made as all that reads it takes for granted. */
const isReadable = ({ key, type, operator, value, valueMax, values, latLng }: FilterCondition): boolean =>
  typeof key === 'string' &&
  filterTypes.some((known) => known === type) &&
  (operator === undefined || filterOperators.includes(operator)) &&
  isPlain(value) &&
  isPlain(valueMax) &&
  (!values || (Array.isArray(values) && values.every(isPlain))) &&
  (!latLng || isPlace(latLng))

/** The entry, which may come from outside, without what no longer means anything; nothing if that is all. */
function keepValid(entry: FilterEntry, isGone: (key: string) => boolean): FilterEntry | undefined {
  if (!isObject(entry)) return undefined
  if (isNestedQuery(entry)) {
    const query = isFilterQuery(entry) ? dropGoneFields(entry, isGone) : undefined
    return query?.q.length ? query : undefined
  }
  return isReadable(entry) && !isGone(entry.key) ? entry : undefined
}

/** What is still valid of a filter that was made some time ago; the filter itself when all of it is. */
export function dropGoneFields(filter: FilterQuery, isGone: (key: string) => boolean): FilterQuery {
  const { logic } = filter
  if (logic && logic !== 'And' && logic !== 'Or') return { q: [] }
  const q = filter.q.flatMap((entry) => keepValid(entry, isGone) ?? [])
  const isWhole = q.length === filter.q.length && q.every((entry, index) => entry === filter.q[index])
  if (isWhole) return filter
  // nothing passes one of no conditions
  return q.length ? { ...filter, q } : { q }
}
