import type { StaffSearchResult } from './searchItem'
import type { SearchResultType } from './searchResultType'

/** Best first; what is called exactly as asked for goes before what scores the same. */
export function sortResults(results: readonly StaffSearchResult[], query: string): StaffSearchResult[] {
  const wanted = query.trim().toLowerCase()
  const rate = ({ item, score }: StaffSearchResult) => score - (item.label.toLowerCase() === wanted ? 1 : 0)
  return results.toSorted((one, other) => rate(one) - rate(other))
}

/** The number of results of each type that there is. */
export function countTypes(results: readonly StaffSearchResult[]): Map<SearchResultType, number> {
  const counts = new Map<SearchResultType, number>()
  for (const { item } of results) counts.set(item.type, (counts.get(item.type) ?? 0) + 1)
  return counts
}

/** The neighbour in a ring that also has a place for nothing, between the last and the first. */
export function stepType(
  types: readonly SearchResultType[],
  current: SearchResultType | undefined,
  step: 1 | -1,
): SearchResultType | undefined {
  const ring = [undefined, ...types]
  return ring.at((ring.indexOf(current) + step) % ring.length)
}
