import { clamp } from 'es-toolkit'
import type { PdfZoomLevel } from './viewerPlugin'

interface PageSize {
  width: number
  height: number
}

/** Pixels around and between the pages. */
export const pageGap = 12

export const getPageTop = (pages: readonly PageSize[], index: number, scale: number): number =>
  pages.slice(0, index).reduce((top, { height }) => top + height * scale + pageGap, pageGap)

interface PagePlace {
  pageIndex: number
  /** PDF points below the page's upper edge. */
  offset: number
}

/** What lies at a height of the column of pages. */
export function findPlace(pages: readonly PageSize[], scale: number, y: number): PagePlace {
  let top = pageGap
  for (const [pageIndex, { height }] of pages.entries()) {
    const bottom = top + height * scale
    if (y < bottom || pageIndex === pages.length - 1) return { pageIndex, offset: (y - top) / scale }
    top = bottom + pageGap
  }
  return { pageIndex: 0, offset: 0 }
}

const [smallestScale, largestScale] = [0.25, 5]
const largestAutoScale = 1.4

/** The scale of a zoom level where there is some width for the pages. */
export function resolveScale(level: PdfZoomLevel, pages: readonly PageSize[], width: number): number {
  if (typeof level === 'number') return clamp(level, smallestScale, largestScale)
  const pageWidth = Math.max(...pages.map((page) => page.width))
  const fitting = Math.max(width / pageWidth, smallestScale)
  return level === 'Auto' ? Math.min(fitting, largestAutoScale) : fitting
}

const steps = [0.25, 0.5, 0.75, 1, 1.25, 1.5, 2, 3, 4, 5]

/** The next scale to zoom to, up or down. */
export function stepScale(scale: number, direction: 1 | -1): number {
  const further = steps.filter((step) => (step - scale) * direction > 0.01)
  return (direction > 0 ? further[0] : further.at(-1)) ?? scale
}
