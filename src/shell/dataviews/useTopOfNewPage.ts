import { useLayoutEffect, useRef } from 'react'
import { useDataContext } from './dataContext'

/** Shows each next page of a list from its top, once its records are there, and what a search finds. */
export function useTopOfNewPage(scroller: HTMLElement | null, top: HTMLElement | null = scroller): void {
  const { pageInfo, shownList, searchCount } = useDataContext() ?? {}
  const page = pageInfo && `${pageInfo.currentPage} ${shownList}`
  const shown = useRef({ page, searchCount })
  useLayoutEffect(() => {
    const before = shown.current
    shown.current = { page, searchCount }
    const isNextPage = before.page !== undefined && page !== before.page
    if (!scroller || !(isNextPage || searchCount !== before.searchCount)) return
    scroller.scrollTop = 0
    // a list that is as high as its rows may begin far above what is in view
    if (top && top.getBoundingClientRect().top < 0) top.scrollIntoView()
  }, [page, searchCount, scroller, top])
}
