import type { FilterQuery } from '@/core/filter/query'
import { compact } from '@/core/util/lists'

type OptionalFilter = FilterQuery | null | undefined

/** One filter with the conditions of all; the first logic there is counts for the whole list. */
export function mergeFilters(...filters: OptionalFilter[]): FilterQuery {
  const present = compact(filters)
  const logic = present.find((filter) => filter.logic)?.logic
  const q = present.flatMap((filter) => filter.q)
  return logic ? { logic, q } : { q }
}

/** A filter that others can be merged with: its "Or" stays among its own conditions. */
function asOneEntry(filter: OptionalFilter): OptionalFilter {
  if (filter?.logic !== 'Or') return filter
  return filter.q.length ? { q: [filter] } : undefined
}

/** A filter that passes only what every one of the given filters does; nothing when none is given. */
export const requireAll = (...filters: OptionalFilter[]): FilterQuery | undefined =>
  filters.some(Boolean) ? mergeFilters(...filters.map(asOneEntry)) : undefined
