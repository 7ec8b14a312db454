/*
 * Turns a raw HTTP answer into the records and page data that callers get. A body that was saved
 * as a file, or that is not to be deserialized, passes through as `raw` beside an empty list of
 * records.
 */
import type { HttpResponse } from './client'
import { deserializeDocument, type ModelRecord } from './jsonApi'

export interface PageInfo {
  currentPage: number
  totalPages: number
  totalRecords: number
  perPage: number
}

export interface ApiResponse<Raw = unknown> {
  records: ModelRecord[]
  pageInfo?: PageInfo
  response: HttpResponse
  raw: Raw
}

interface Pagination {
  current_page: number
  total_pages: number
  total: number
  per_page: number
}

function readPageInfo(raw: unknown): PageInfo | undefined {
  // The cast checks nothing, so a null body or one without `meta.pagination` has to end in
  // undefined here.
  const pagination = (raw as { meta?: { pagination?: Pagination } } | null)?.meta?.pagination
  return (
    pagination && {
      currentPage: pagination.current_page,
      totalPages: pagination.total_pages,
      totalRecords: pagination.total,
      perPage: pagination.per_page,
    }
  )
}

export function handleApiResponse<Raw>(
  response: HttpResponse,
  { downloadAs, deserialize = true }: { downloadAs?: string; deserialize?: boolean },
): ApiResponse<Raw> {
  const raw = response.data as Raw
  if (!deserialize || downloadAs) return { records: [], response, raw }
  return { records: deserializeDocument(raw), pageInfo: readPageInfo(raw), response, raw }
}
