import { useLayoutEffect, useRef } from 'react'
import { useDataContext } from './dataContext'

/** Shows each next page of a list from its top, once its records are there. */
export function useTopOfNewPage(scroller: HTMLElement | null, top: HTMLElement | null = scroller): void {
  const { pageInfo, shownList } = useDataContext() ?? {}
  const page = pageInfo && `${pageInfo.currentPage} ${shownList}`
  const shownPage = useRef(page)
  useLayoutEffect(() => {
    const isNext = shownPage.current !== undefined && page !== shownPage.current
    shownPage.current = page
    if (!isNext || !scroller) return
    scroller.scrollTop = 0
    // a list that is as high as its rows may begin far above what is in view
    if (top && top.getBoundingClientRect().top < 0) top.scrollIntoView()
  }, [page, scroller, top])
}
