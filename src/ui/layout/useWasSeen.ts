import { useEffect, useState } from 'react'
import { findScroller } from './findScroller'

/** Whether an element has been in sight, or as many pixels from it, so that its content is worth drawing. */
export function useWasSeen(element: { current: Element | null }, margin = 0): boolean {
  const [wasSeen, setWasSeen] = useState(!globalThis.IntersectionObserver)
  useEffect(() => {
    if (wasSeen || !element.current) return
    const reach = `${margin}px`
    // browsers that don't know the second margin look past the edge of what they look from only
    const root = 'scrollMargin' in IntersectionObserver.prototype ? null : findScroller(element.current)
    const options = { root, rootMargin: reach, scrollMargin: reach }
    const observer = new IntersectionObserver((entries) => {
      if (entries.some((entry) => entry.isIntersecting)) setWasSeen(true)
    }, options)
    observer.observe(element.current)
    return () => observer.disconnect()
  }, [element, margin, wasSeen])
  return wasSeen
}
