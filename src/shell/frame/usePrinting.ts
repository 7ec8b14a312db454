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

/** Heights of a sheet on its side, by its width: A4 and letter paper, with and without margins. */
const sheetShapes = [0.68, 0.71, 0.76]

/** How much stays empty on sheets of this height: rows that would be cut by the edge of one move to the next. */
function findEmptyHeight(frame: HTMLElement, sheetHeight: number): number {
  const start = frame.getBoundingClientRect().top
  let empty = 0
  for (const row of frame.querySelectorAll('[data-index]')) {
    if (row.closest('[inert]')) continue
    const { top, height } = row.getBoundingClientRect()
    const room = sheetHeight - ((top - start + empty) % sheetHeight)
    if (height > room) empty += room
  }
  return empty
}

/** On a few sheets more can stay empty than on most. */
function addRoomForEdges(frame: HTMLElement): number {
  const height = frame.offsetHeight
  const sheetWidth = Math.max(frame.offsetWidth, 1000)
  const empty = sheetShapes.map((shape) => findEmptyHeight(frame, sheetWidth * shape))
  return Math.max(height * 1.04, height + Math.max(...empty)) + sheetWidth * 0.08
}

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
  if (frame.offsetHeight > windowHeight) frame.style.minHeight = `${addRoomForEdges(frame)}px`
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
