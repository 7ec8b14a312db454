import { keepPreviousData } from '@tanstack/react-query'
import { useCallback, useState } from 'react'
import { type ApiQuery, useApiQuery } from '@/core/actions/useApiQuery'
import type { ModelRecord } from '@/core/api/jsonApi'
import type { ApiGetOptions } from '@/core/api/request'

export type PagedApiQuery<Item> = ApiQuery<Item, unknown> & {
  /** From 1. */
  currentPage: number
  /** Fails for a page that isn't there. */
  gotoPage: (page: number) => void
  /** Absent on the last page. */
  gotoNextPage: (() => void) | undefined
  gotoPreviousPage: (() => void) | undefined
}

/** A list of the API a page at a time; the page that shows stays until the next one is there. */
export function usePagedApiQuery<Item = ModelRecord>(
  path: string | readonly [path: string, options?: ApiGetOptions],
  options?: ApiGetOptions,
): PagedApiQuery<Item> {
  const [uri, pathOptions] = typeof path === 'string' ? [path] : path
  const [currentPage, setCurrentPage] = useState(1)
  const query = useApiQuery<Item>(
    uri,
    { pageSize: 100, ...(options ?? pathOptions), page: currentPage },
    { placeholderData: keepPreviousData },
    true,
  )
  const [lastAnswer, setLastAnswer] = useState({ records: query.records, pageInfo: query.pageInfo })
  if (query.records && query.records !== lastAnswer.records) {
    setLastAnswer({ records: query.records, pageInfo: query.pageInfo })
  }
  const { records, pageInfo } = query.records ? query : lastAnswer
  const totalPages = pageInfo?.totalPages

  const gotoPage = useCallback(
    (page: number) => {
      if (totalPages === undefined) return
      if (page < 1) throw new Error(`Incorrect page index: ${page}`)
      if (page > totalPages) {
        throw new Error(`Incorrect page index: ${page}. Only ${totalPages} available.`)
      }
      setCurrentPage(page)
    },
    [totalPages],
  )
  const gotoNextPage = useCallback(() => gotoPage(currentPage + 1), [gotoPage, currentPage])
  const gotoPreviousPage = useCallback(() => gotoPage(currentPage - 1), [gotoPage, currentPage])
  const hasNext = totalPages !== undefined && currentPage < totalPages
  const hasPrevious = totalPages !== undefined && currentPage > 1 && currentPage - 1 < totalPages

  return {
    ...query,
    records,
    pageInfo,
    currentPage,
    gotoPage,
    gotoNextPage: hasNext ? gotoNextPage : undefined,
    gotoPreviousPage: hasPrevious ? gotoPreviousPage : undefined,
  }
}
