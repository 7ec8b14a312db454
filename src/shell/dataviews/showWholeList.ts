import type { WheelEvent } from 'react'
import { isLowWindow } from '@/ui/layout/breakpoints'
import { findScroller } from '@/ui/layout/findScroller'

/** In a low window the page scrolls around a list: the wheel over the rows also brings the list's end into view. */
export function showWholeList({
  currentTarget: list,
  target,
  deltaX,
  deltaY,
}: WheelEvent<HTMLElement>): void {
  // a swipe to the side also goes down a little
  if (deltaY <= Math.abs(deltaX) || !isLowWindow()) return
  // a menu that a row has opened isn't in the list
  if (!list.contains(target as Node)) return
  const scroller = findScroller(list)
  if (!scroller) return
  const [{ top, bottom }, view] = [list.getBoundingClientRect(), scroller.getBoundingClientRect()]
  const bar = Number.parseFloat(getComputedStyle(scroller).scrollPaddingBottom) || 0
  const hidden = Math.min(bottom - (view.bottom - bar), top - view.top)
  if (hidden > 0) scroller.scrollTop += hidden
}
