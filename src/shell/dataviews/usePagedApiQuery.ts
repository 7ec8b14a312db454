import { useCallback, useState } from 'react'
import { type ApiQuery, describeApiRead, useApiQuery } from '@/core/actions/useApiQuery'
import type { ModelRecord } from '@/core/api/jsonApi'
import type { ApiGetOptions } from '@/core/api/request'
import { isObject } from '@/core/util/isObject'
import { useKeptState } from '../routes/useKeptState'

export type PagedApiQuery<Item> = ApiQuery<Item, unknown> & {
  /** The records are of another page or list, until those asked for are there. */
  isOutdated: boolean
  /** Tells the list that the records are of from those of another search, order or filter. */
  shownList: string
  /** From 1. */
  currentPage: number
  /** Fails for a page that isn't there. */
  gotoPage: (page: number) => void
  /** Absent on the last page. */
  gotoNextPage: (() => void) | undefined
  gotoPreviousPage: (() => void) | undefined
  /** What brings the page, for who keeps it up to date. */
  read: ReturnType<typeof describeApiRead>
}

interface Place {
  list: string
  page: number
}

const isPlace = (kept: unknown): kept is Place => isObject(kept) && 'list' in kept && 'page' in kept

/**
 * A list of the API a page at a time; the page that shows stays until the next one is there, or fails to
 * come. Another search, order or filter makes another list, which begins at its first page.
 */
export function usePagedApiQuery<Item = ModelRecord>(
  path: string | readonly [path: string, options?: ApiGetOptions],
  options?: ApiGetOptions,
): PagedApiQuery<Item> {
  const [uri, pathOptions] = typeof path === 'string' ? [path] : path
  const listOptions = { pageSize: 100, ...(options ?? pathOptions) }
  const list = JSON.stringify([uri, listOptions])
  const [place, setPlace] = useKeptState(`page of ${uri}`, { list, page: 1 }, isPlace)
  if (place.list !== list) setPlace({ list, page: 1 })
  const currentPage = place.list === list ? place.page : 1
  const pageOptions = { ...listOptions, page: currentPage }
  const query = useApiQuery<Item>(uri, pageOptions, undefined, true)
  const { records: ownRecords, error } = query
  // of another page or list, while the own one is on its way
  const [lastAnswer, setLastAnswer] = useState({ records: ownRecords, pageInfo: query.pageInfo, list })
  function findShown() {
    if (ownRecords) return { records: ownRecords, pageInfo: query.pageInfo, list }
    if (!error) return lastAnswer
    // nothing that was read before answers what is asked now; the list's other pages are still there
    const pageInfo = lastAnswer.list === list ? lastAnswer.pageInfo : undefined
    return { records: undefined, pageInfo, list }
  }
  const shown = findShown()
  if (shown.records !== lastAnswer.records || shown.list !== lastAnswer.list) setLastAnswer(shown)
  const { records, pageInfo } = shown
  const totalPages = pageInfo?.totalPages

  const gotoPage = useCallback(
    (page: number) => {
      if (totalPages === undefined) return
      if (page < 1) throw new Error(`Incorrect page index: ${page}`)
      if (page > totalPages) {
        throw new Error(`Incorrect page index: ${page}. Only ${totalPages} available.`)
      }
      setPlace({ list, page })
    },
    [totalPages, list, setPlace],
  )
  const gotoNextPage = useCallback(() => gotoPage(currentPage + 1), [gotoPage, currentPage])
  const gotoPreviousPage = useCallback(() => gotoPage(currentPage - 1), [gotoPage, currentPage])
  const hasNext = totalPages !== undefined && currentPage < totalPages
  const hasPrevious = totalPages !== undefined && currentPage > 1 && currentPage - 1 < totalPages

  return {
    ...query,
    records,
    pageInfo,
    isOutdated: Boolean(records && !ownRecords),
    shownList: shown.list,
    currentPage,
    gotoPage,
    gotoNextPage: hasNext ? gotoNextPage : undefined,
    gotoPreviousPage: hasPrevious ? gotoPreviousPage : undefined,
    read: describeApiRead(uri, pageOptions),
  }
}
