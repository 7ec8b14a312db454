import { type RefObject, useLayoutEffect, useRef, useState } from 'react'

interface Options<Target> {
  /** Measured in place of the element that gets the returned reference. */
  target?: RefObject<Target | null>
  /** What counts until the element is measured. */
  defaultValue?: DOMRect | null
}

const isSame = (one: DOMRect | null, other: DOMRect) =>
  one?.x === other.x && one.y === other.y && one.width === other.width && one.height === other.height

/** Where an element lies in the window; it is measured anew whenever it or the window changes size. */
export function useElementRect<Target extends Element = HTMLDivElement>({
  target,
  defaultValue = null,
}: Options<Target> = {}): { ref: RefObject<Target | null>; rect: DOMRect | null } {
  const own = useRef<Target>(null)
  const ref = target ?? own
  const [rect, setRect] = useState(defaultValue)
  useLayoutEffect(() => {
    const element = ref.current
    if (!element) return
    const measure = () => {
      const measured = element.getBoundingClientRect()
      setRect((current) => (isSame(current, measured) ? current : measured))
    }
    measure()
    const observer = globalThis.ResizeObserver && new ResizeObserver(measure)
    observer?.observe(element)
    window.addEventListener('resize', measure)
    return () => {
      observer?.disconnect()
      window.removeEventListener('resize', measure)
    }
  }, [ref])
  return { ref, rect }
}
