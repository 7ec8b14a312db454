import { useEffect, useState } from 'react'

/** Whether an element has been in sight, or as many pixels from it, so that its content is worth drawing. */
export function useWasSeen(element: { current: Element | null }, margin = 0): boolean {
  const [wasSeen, setWasSeen] = useState(!globalThis.IntersectionObserver)
  useEffect(() => {
    if (wasSeen || !element.current) return
    const reach = `${margin}px`
    const options = { rootMargin: reach, scrollMargin: reach }
    const observer = new IntersectionObserver((entries) => {
      if (entries.some((entry) => entry.isIntersecting)) setWasSeen(true)
    }, options)
    observer.observe(element.current)
    return () => observer.disconnect()
  }, [element, margin, wasSeen])
  return wasSeen
}
