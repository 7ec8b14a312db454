import { useLayoutEffect, useRef, useState } from 'react'

/** The element that a layer lies beside. It is told when the layer first opens: closed fields needn't draw themselves twice. */
export function useAnchor(isOpen: boolean) {
  const ref = useRef<HTMLDivElement>(null)
  const [anchor, setAnchor] = useState<HTMLElement | null>(null)
  useLayoutEffect(() => {
    if (isOpen) setAnchor(ref.current)
  }, [isOpen])
  return { ref, anchor }
}
