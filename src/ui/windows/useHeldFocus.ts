import { type KeyboardEvent, useLayoutEffect, useRef, useState } from 'react'
import { findControl, listTabStops } from '../overlays/focusable'
import { useIsHidden } from '../overlays/Hideable'
import { isInOrOverLayer } from '../overlays/layerRoot'
import { focusAgain } from '../overlays/rememberFocus'

/** The page and its layers; a widget of another service beside them may have the focus at any time. */
const ownPage = '#app, #layers'

const takeFocus = (layer: HTMLElement, latest: HTMLElement | null) =>
  focusAgain(latest?.isConnected ? latest : layer)

/** The boxes around an element, the nearest first. Around all layers there is no place to go on from. */
function listAncestors(element: Element | null): HTMLElement[] {
  const parent = element?.parentElement
  return parent?.matches('body *:not(#layers)') ? [parent, ...listAncestors(parent)] : []
}

/** Where the focus goes back to: what lies around it may be all that is left by then. */
const describePlace = (element: Element | null) => ({ element, boxes: listAncestors(element) })

/** Lets the focus rest on a box that usually takes none. */
function focusBox(box: HTMLElement | undefined) {
  if (!box || box.hasAttribute('tabindex')) return box?.focus({ preventScroll: true })
  box.tabIndex = -1
  box.addEventListener('blur', () => box.removeAttribute('tabindex'), { once: true })
  box.focus({ preventScroll: true })
}

/**
 * Moves the focus into a layer, keeps it there while the layer is open, and then gives it back. Gives the
 * handler with which the Tab key goes round within the layer.
 */
export function useHeldFocus(layer: HTMLElement | null): (event: KeyboardEvent) => void {
  const isHidden = useIsHidden()
  // read at the first drawing: a child with autoFocus has the focus before any effect runs
  const [opener] = useState(() => (isHidden ? null : document.activeElement))
  const origin = useRef(describePlace(null))
  const latest = useRef<HTMLElement>(null)

  useLayoutEffect(() => {
    if (!layer) return
    origin.current = describePlace(opener)
    latest.current = layer

    function handleFocusIn({ target }: FocusEvent) {
      if (!(target instanceof HTMLElement) || layer!.inert) return
      if (layer!.contains(target)) latest.current = target
      else if (!isInOrOverLayer(layer!, target) && target.closest(ownPage)) {
        // what gets the focus underneath, such as the button of a menu that closes, has it afterwards
        origin.current = describePlace(target)
        takeFocus(layer!, latest.current)
      }
    }
    document.addEventListener('focusin', handleFocusIn)
    return () => {
      document.removeEventListener('focusin', handleFocusIn)
      queueMicrotask(() => {
        const isFree = () => document.activeElement === document.body || !document.activeElement
        if (layer.isConnected || !isFree()) return
        const { element, boxes } = origin.current
        const control = element?.isConnected && element !== document.body && findControl(element)
        if (control) focusAgain(control)
        // what was done in the layer may have taken its opener away, or disabled it
        if (isFree()) focusBox(boxes.find((box) => box.isConnected))
      })
    }
  }, [layer, opener])

  useLayoutEffect(() => {
    if (!layer || isHidden || layer.contains(document.activeElement)) return
    // one that opened in a hidden page gives the focus to where the user came back
    if (!origin.current.element) origin.current = describePlace(document.activeElement)
    takeFocus(layer, latest.current)
  }, [layer, isHidden])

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
