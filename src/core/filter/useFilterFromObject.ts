import { useMemo } from 'react'
import { type FilterQuery, filterFromObject, serializeFilter } from './query'

type FilterSource = Record<string, unknown>

/**
 * The query that `filterFromObject` makes of the present source; the same object for as long as the
 * conditions are. Dependencies have no effect.
 */
export function useFilterFromObject(
  source: FilterSource | (() => FilterSource),
  _dependencies?: readonly unknown[],
): FilterQuery {
  const query = filterFromObject(typeof source === 'function' ? source() : source)
  // biome-ignore lint/correctness/useExhaustiveDependencies: the text stands for the query
  return useMemo(() => query, [serializeFilter(query)])
}
