import { type KeyboardEvent, useLayoutEffect } from 'react'
import { isTypingTarget } from '../keyboard/shortcuts'
import { findControl, listTabStops } from './focusable'

/**
 * Moves the focus into a layer when it opens, except from a field in which the user types, and back to where
 * it was when the layer goes. The Tab key leaves the layer at its ends. Gives the handler for the layer.
 */
export function useLayerFocus(
  layer: HTMLElement | null,
  anchor: unknown,
  onClose: (() => void) | undefined,
  isEnabled: boolean,
): ((event: KeyboardEvent) => void) | undefined {
  useLayoutEffect(() => {
    if (!layer || !isEnabled) return
    const before = document.activeElement
    const isTyping = !layer.contains(before) && isTypingTarget(before)
    if (!layer.contains(before) && !isTyping) layer.focus({ preventScroll: true })
    return () => {
      const { activeElement } = document
      // a field in the layer may have given the focus up
      const isNowhere = activeElement === document.body && !isTyping
      if (!isNowhere && !layer.contains(activeElement)) return
      const origin = before && !layer.contains(before) && before !== document.body ? before : anchor
      if (origin instanceof Element) findControl(origin)?.focus({ preventScroll: true })
    }
  }, [layer, anchor, isEnabled])

  if (!isEnabled || !onClose) return
  return (event) => {
    if (event.key !== 'Tab' || event.defaultPrevented || !layer) return
    const stops = listTabStops(layer)
    const end = event.shiftKey ? stops[0] : stops.at(-1)
    const isAtEnd =
      !end || document.activeElement === end || (event.shiftKey && document.activeElement === layer)
    if (!isAtEnd) return
    event.preventDefault()
    onClose()
  }
}
