import { sum, sumBy } from 'es-toolkit'
import { type RefObject, useEffect, useState } from 'react'
import { flushSync } from 'react-dom'

const missingHeight = ({ scrollHeight, clientHeight }: Element) => scrollHeight - clientHeight

/** What shows only part of its content. */
const listScrollers = (frame: HTMLElement): Element[] =>
  [...frame.querySelectorAll('*')].filter(
    (element) =>
      missingHeight(element) > 1 &&
      /auto|scroll/.test(getComputedStyle(element).overflowY) &&
      !element.closest('[inert]'),
  )

const usualRow = 50

/** How high the rows are at most places of a list: high ones take more of it. */
function findRowHeight(frame: HTMLElement): number {
  const rows = [...frame.querySelectorAll<HTMLElement>('[data-index]')]
  const heights = rows.filter((row) => !row.closest('[inert]')).map((row) => row.offsetHeight)
  return Math.max(usualRow, sumBy(heights, (height) => height ** 2) / (sum(heights) || 1))
}

/**
 * Rows that would be cut by the edge of a sheet move to the next one: so much of the height may stay empty. On a few
 * sheets that can be a row more than usual.
 */
const addRoomForEdges = (height: number, rowHeight: number) => height * (1 + rowHeight / 1250) + 80

/** Paper doesn't scroll: makes the frame so high that what scrolls in it shows all that it holds. */
function growToContent(frame: HTMLElement): void {
  const windowHeight = frame.offsetHeight
  for (const scroller of listScrollers(frame)) {
    const missing = missingHeight(scroller)
    if (missing <= 1) continue
    const height = frame.offsetHeight
    frame.style.minHeight = `${height + missing}px`
    // what has a height of its own doesn't grow along
    if (missingHeight(scroller) >= missing) frame.style.minHeight = `${height}px`
  }
  const height = frame.offsetHeight
  if (height <= windowHeight) return
  frame.style.minHeight = `${addRoomForEdges(height, findRowHeight(frame))}px`
}

/** Whether the browser prints, or shows how that would look. What hangs on it is drawn before the browser goes on. */
export function usePrinting(frame: RefObject<HTMLElement | null>): boolean {
  const [isPrinting, setIsPrinting] = useState(false)
  useEffect(() => {
    let scrolled: [element: Element, top: number][] = []
    function begin() {
      if (!frame.current) return
      scrolled = [...frame.current.querySelectorAll('*')].flatMap((element) =>
        element.scrollTop ? [[element, element.scrollTop]] : [],
      )
      flushSync(() => setIsPrinting(true))
      growToContent(frame.current)
    }
    function end() {
      if (frame.current) frame.current.style.minHeight = ''
      flushSync(() => setIsPrinting(false))
      for (const [element, top] of scrolled) element.scrollTop = top
    }
    window.addEventListener('beforeprint', begin)
    window.addEventListener('afterprint', end)
    return () => {
      window.removeEventListener('beforeprint', begin)
      window.removeEventListener('afterprint', end)
    }
  }, [frame])
  return isPrinting
}
