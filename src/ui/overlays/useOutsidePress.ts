import { useEffect, useRef } from 'react'
import { isInOrOverLayer } from './layerRoot'

/** Tells when the mouse or a finger presses outside a layer, its anchor and all that opened over it. */
export function useOutsidePress(
  layer: HTMLElement | null,
  anchor: unknown,
  onPress: (() => void) | undefined,
) {
  const latest = useRef(onPress)
  useEffect(() => {
    latest.current = onPress
  })
  useEffect(() => {
    if (!layer) return
    function handleMouseDown({ target }: MouseEvent) {
      // one that is hidden with its part of the app waits for the user to be back there
      if (!(target instanceof Node) || layer!.inert || isInOrOverLayer(layer!, target)) return
      if (anchor instanceof Element && anchor.contains(target)) return
      latest.current?.()
    }
    // in the capture phase: controls stop their own events
    window.addEventListener('mousedown', handleMouseDown, true)
    return () => window.removeEventListener('mousedown', handleMouseDown, true)
  }, [layer, anchor])
}
