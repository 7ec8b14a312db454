import type { ModelRecord } from '@/core/api/jsonApi'
import { type ApiGetOptions, apiGet } from '@/core/api/request'

/** Most lists fit on one such page. */
const pageSize = 10_000

/** All records of a list of the API, however few the server gives at a time. */
export async function fetchAllPages(uri: string, options: ApiGetOptions): Promise<ModelRecord[]> {
  const all: ModelRecord[] = []
  for (let page = 1, totalPages = 1; page <= totalPages; page++) {
    const { records, pageInfo } = await apiGet(uri, { ...options, page, pageSize })
    all.push(...records)
    totalPages = pageInfo?.totalPages ?? 1
  }
  return all
}
