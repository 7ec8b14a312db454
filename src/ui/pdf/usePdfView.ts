import { isEqual } from 'es-toolkit'
import { type RefObject, useCallback, useLayoutEffect, useMemo, useRef, useState } from 'react'
import { useElementSize } from '../layout/useElementSize'
import type { PdfPage } from './engine'
import { findPlace, getPageTop, pageGap, resolveScale } from './pageLayout'
import type { PdfViewerControls, PdfZoomLevel } from './viewerPlugin'

interface PageRange {
  current: number
  /** The pages in sight, and those within a screen of it. */
  firstNear: number
  lastNear: number
}

/** Which part of the pages a scrolling area shows, and at what scale. */
export function usePdfView(pages: readonly PdfPage[], area: RefObject<HTMLDivElement | null>) {
  const [level, setLevel] = useState<PdfZoomLevel>('Auto')
  const { size } = useElementSize({ target: area })
  const scale = resolveScale(level, pages, size?.width ?? 600)
  const [range, setRange] = useState<PageRange>({ current: 0, firstNear: 0, lastNear: 0 })
  const place = useRef({ pageIndex: 0, offset: -pageGap })

  const handleScroll = useCallback(() => {
    if (!area.current) return
    const { scrollTop, clientHeight } = area.current
    const pageAt = (y: number) => findPlace(pages, scale, y).pageIndex
    place.current = findPlace(pages, scale, scrollTop)
    const next = {
      current: pageAt(scrollTop + clientHeight / 3),
      firstNear: pageAt(scrollTop - clientHeight),
      lastNear: pageAt(scrollTop + 2 * clientHeight),
    }
    setRange((range) => (isEqual(range, next) ? range : next))
  }, [pages, scale, area])

  // another scale or height keeps the place where the reader is
  // biome-ignore lint/correctness/useExhaustiveDependencies: the area's height decides which pages are near
  useLayoutEffect(() => {
    if (!area.current) return
    const { pageIndex, offset } = place.current
    area.current.scrollTop = getPageTop(pages, pageIndex, scale) + offset * scale
    handleScroll()
  }, [pages, scale, area, handleScroll, size?.height])

  // not at another height: a phone's bars come and go while someone reads on the left
  // biome-ignore lint/correctness/useExhaustiveDependencies: another scale begins in the middle
  useLayoutEffect(() => {
    if (!area.current) return
    area.current.scrollLeft = (area.current.scrollWidth - area.current.clientWidth) / 2
  }, [pages, scale, area])

  const latestScale = useRef(scale)
  useLayoutEffect(() => {
    latestScale.current = scale
  })
  const controls = useMemo<PdfViewerControls>(
    () => ({
      numberOfPages: pages.length,
      zoom: setLevel,
      jumpToDestination({ pageIndex, leftOffset, bottomOffset }) {
        const page = pages[pageIndex]
        if (!page || !area.current) return
        const scale = latestScale.current
        place.current = { pageIndex, offset: page.height - bottomOffset }
        const margin = Math.max(pageGap, (area.current.clientWidth - page.width * scale) / 2)
        area.current.scrollTo({
          top: getPageTop(pages, pageIndex, scale) + (page.height - bottomOffset) * scale,
          left: margin + leftOffset * scale,
        })
      },
    }),
    [pages, area],
  )

  return { scale, level, range, controls, handleScroll }
}
