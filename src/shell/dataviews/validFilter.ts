import {
  type FilterEntry,
  type FilterQuery,
  filterTypes,
  isFilterQuery,
  isNestedQuery,
} from '@/core/filter/query'

/** The entry, which may come from outside, without what no longer means anything; nothing if that is all. */
function keepValid(entry: FilterEntry, isGone: (key: string) => boolean): FilterEntry | undefined {
  if (typeof entry !== 'object' || entry === null) return undefined
  if (isNestedQuery(entry)) {
    const query = isFilterQuery(entry) ? dropGoneFields(entry, isGone) : undefined
    return query?.q.length ? query : undefined
  }
  const isCondition = typeof entry.key === 'string' && filterTypes.includes(entry.type)
  return isCondition && !isGone(entry.key) ? entry : undefined
}

/** What is still valid of a filter that was made some time ago; the filter itself when all of it is. */
export function dropGoneFields(filter: FilterQuery, isGone: (key: string) => boolean): FilterQuery {
  const q = filter.q.flatMap((entry) => keepValid(entry, isGone) ?? [])
  const isWhole = q.length === filter.q.length && q.every((entry, index) => entry === filter.q[index])
  return isWhole ? filter : { ...filter, q }
}
