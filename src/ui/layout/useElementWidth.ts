import { useLayoutEffect, useState } from 'react'

/** The width of an element's content box, as soon as it is known; other heights change nothing. */
export function useElementWidth(element: Element | null): number | undefined {
  const [width, setWidth] = useState<number>()
  useLayoutEffect(() => {
    if (!element || !globalThis.ResizeObserver) return
    const observer = new ResizeObserver(([entry]) => setWidth(entry?.contentRect.width))
    observer.observe(element)
    return () => observer.disconnect()
  }, [element])
  return width
}
