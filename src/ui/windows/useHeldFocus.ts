import { type KeyboardEvent, useLayoutEffect, useState } from 'react'
import { findControl, listTabStops } from '../overlays/focusable'
import { isInOrOverLayer } from '../overlays/layerRoot'

/** The page and its layers; a widget of another service beside them may have the focus at any time. */
const ownPage = '#app, #layers'

/**
 * Moves the focus into a layer, keeps it there while the layer is open, and then gives it back. Gives the
 * handler with which the Tab key goes round within the layer.
 */
export function useHeldFocus(layer: HTMLElement | null): (event: KeyboardEvent) => void {
  // read at the first drawing: a child with autoFocus has the focus before any effect runs
  const [opener] = useState(() => document.activeElement)

  useLayoutEffect(() => {
    if (!layer) return
    let origin = opener
    let latest = layer
    if (!layer.contains(document.activeElement)) layer.focus({ preventScroll: true })

    function handleFocusIn({ target }: FocusEvent) {
      if (!(target instanceof HTMLElement)) return
      if (layer!.contains(target)) latest = target
      else if (!isInOrOverLayer(layer!, target) && target.closest(ownPage)) {
        // what gets the focus underneath, such as the button of a menu that closes, has it afterwards
        origin = target
        const next = latest.isConnected ? latest : layer!
        next.focus({ preventScroll: true })
      }
    }
    document.addEventListener('focusin', handleFocusIn)
    return () => {
      document.removeEventListener('focusin', handleFocusIn)
      queueMicrotask(() => {
        const isFree = document.activeElement === document.body || !document.activeElement
        if (!layer.isConnected && isFree && origin?.isConnected && origin !== document.body) {
          findControl(origin)?.focus({ preventScroll: true })
        }
      })
    }
  }, [layer, opener])

  return (event) => {
    if (event.key !== 'Tab' || event.defaultPrevented || !layer) return
    const { activeElement } = document
    if (!layer.contains(activeElement)) return
    const stops = listTabStops(layer)
    const [first = layer, last = layer] = [stops[0], stops.at(-1)]
    const isAtEnd = event.shiftKey
      ? activeElement === first || activeElement === layer
      : activeElement === last
    if (!isAtEnd) return
    event.preventDefault()
    const next = event.shiftKey ? last : first
    next.focus()
  }
}
