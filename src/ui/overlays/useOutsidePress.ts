import { useEffect, useRef } from 'react'
import { isInOrOverLayer } from './layerRoot'

let isClosing = false

if (typeof window !== 'undefined') {
  const forget = () => {
    isClosing = false
  }
  for (const type of ['pointerdown', 'keydown']) window.addEventListener(type, forget, true)
  // clicks of assistive software come without a press
  window.addEventListener('click', () => setTimeout(forget), true)
}

/**
 * Whether this press, or the click that it ends in, is one beside an open menu. On the blank of a row, a card or a day
 * it only closes the menu: nobody meant to select what lies there.
 */
export const isClosingPress = (): boolean => isClosing

/** Tells when the mouse or a finger presses outside a layer, its anchor and all that opened over it. */
export function useOutsidePress(
  layer: HTMLElement | null,
  anchor: unknown,
  onPress: (() => void) | undefined,
  /** Nobody needs a press to be rid of it. */
  isHint = false,
) {
  const latest = useRef(onPress)
  useEffect(() => {
    latest.current = onPress
  })
  useEffect(() => {
    if (!layer) return
    function isOutside({ target }: MouseEvent) {
      // one that is hidden with its part of the app waits for the user to be back there
      if (!(target instanceof Node) || layer!.inert || isInOrOverLayer(layer!, target)) return false
      return !(anchor instanceof Element && anchor.contains(target))
    }
    function handlePointerDown(event: MouseEvent) {
      if (!isHint && latest.current && isOutside(event)) isClosing = true
    }
    function handleMouseDown(event: MouseEvent) {
      if (isOutside(event)) latest.current?.()
    }
    // in the capture phase: controls stop their own events
    window.addEventListener('pointerdown', handlePointerDown, true)
    window.addEventListener('mousedown', handleMouseDown, true)
    return () => {
      window.removeEventListener('pointerdown', handlePointerDown, true)
      window.removeEventListener('mousedown', handleMouseDown, true)
    }
  }, [layer, anchor, isHint])
}
