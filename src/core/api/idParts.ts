import { chunk, uniq } from 'es-toolkit'
import { type FilterEntry, isNestedQuery } from '../filter/query'
import { type ApiGetOptions, apiGet } from './request'
import type { ApiResponse } from './response'

/** So many ids fit in an address. */
export const mostIds = 250

const isLongIdList = (entry: FilterEntry): boolean =>
  !isNestedQuery(entry) &&
  entry.key === 'id' &&
  entry.operator === 'IN' &&
  (entry.values?.length ?? 0) > mostIds

/** Reads as `apiGet` does; the records of more ids than fit in an address come in parts, each in its own order. */
export async function apiGetInParts<Raw = unknown>(
  path: string,
  options: ApiGetOptions = {},
): Promise<ApiResponse<Raw>> {
  const { filter, page } = options
  const list = page || filter?.logic === 'Or' ? undefined : filter?.q.find(isLongIdList)
  if (!filter || !list || isNestedQuery(list)) return apiGet<Raw>(path, options)
  const parts = chunk(uniq(list.values ?? []), mostIds).map((values) => {
    const q = filter.q.map((entry) => (entry === list ? { ...list, values } : entry))
    return apiGet<Raw>(path, { ...options, filter: { ...filter, q } })
  })
  const answers = await Promise.all(parts)
  return { ...answers[0]!, pageInfo: undefined, records: answers.flatMap(({ records }) => records) }
}
