import { chunk } from 'es-toolkit'
import { mostIds } from '@/core/api/idParts'
import type { ModelRecord } from '@/core/api/jsonApi'
import { type ApiGetOptions, apiGet } from '@/core/api/request'
import { filterFromObject } from '@/core/filter/query'
import type { SelectionKey } from '@/ui/selection/selectionRules'
import { requireAll } from './mergeFilters'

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

/** The records of a list with the given ids. */
export async function fetchRecords(
  uri: string,
  options: ApiGetOptions,
  ids: readonly SelectionKey[],
): Promise<ModelRecord[]> {
  const reads = chunk(ids, mostIds).map((id) =>
    fetchAllPages(uri, { ...options, filter: requireAll(options.filter, filterFromObject({ id })) }),
  )
  return (await Promise.all(reads)).flat()
}
