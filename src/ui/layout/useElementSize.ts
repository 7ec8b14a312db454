import { type RefObject, useLayoutEffect, useRef, useState } from 'react'

interface ElementSize {
  width: number
  height: number
}

interface Options<Target> extends Partial<ElementSize> {
  /** Measured in place of the element that gets the returned reference. */
  target?: RefObject<Target | null>
}

/** The size of an element's content box; before it is known the given size, if any. */
export function useElementSize<Target extends Element = HTMLDivElement>({
  target,
  width,
  height,
}: Options<Target> = {}): { ref: RefObject<Target | null>; size: ElementSize | undefined } {
  const own = useRef<Target>(null)
  const ref = target ?? own
  const [measured, setMeasured] = useState<ElementSize>()

  // the element may come and go between renders; setting the same one could have all of it drawn once more
  const [element, setElement] = useState<Target | null>(null)
  useLayoutEffect(() => {
    if (ref.current !== element) setElement(ref.current)
  })

  useLayoutEffect(() => {
    if (!element || !globalThis.ResizeObserver) return
    const observer = new ResizeObserver(([entry]) => {
      if (entry) setMeasured({ width: entry.contentRect.width, height: entry.contentRect.height })
    })
    observer.observe(element)
    return () => observer.disconnect()
  }, [element])

  const given = width !== undefined && height !== undefined ? { width, height } : undefined
  return { ref, size: measured ?? given }
}
