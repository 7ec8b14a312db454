import { createContext, useContext, useEffect, useRef } from 'react'
import { useIsHidden } from '../overlays/Hideable'

/**
 * Menus, popovers and dialogs lie over each other, and each listens to the window for Escape, Enter and
 * the arrows. Only the topmost one may act: every layer registers while it is open, and a listener that
 * belongs to a layer asks whether that is the topmost.
 */
const openLayers: symbol[] = []

/** Those that are open in a hidden tab: the keys aren't for them. */
const hiddenLayers = new Set<symbol>()

/** The layer that a component stands in; null on the page itself. */
export const KeyLayerContext = createContext<symbol | null>(null)

/** Opens a layer while `isOpen`; hand the result to `KeyLayerContext` around the layer's content. */
export function useKeyLayer(isOpen: boolean): symbol {
  const layer = useRef(Symbol('layer')).current
  useEffect(() => {
    if (!isOpen) return
    openLayers.push(layer)
    return () => void openLayers.splice(openLayers.indexOf(layer), 1)
  }, [isOpen, layer])
  const isHidden = useIsHidden()
  useEffect(() => {
    if (!isHidden) return
    hiddenLayers.add(layer)
    return () => void hiddenLayers.delete(layer)
  }, [isHidden, layer])
  return layer
}

/** The topmost layer when a key went down: closing one must not hand the same key to the next. */
const topmostAt = new WeakMap<Event, symbol | null>()

export function isTopmostLayer(layer: symbol | null, event: Event): boolean {
  const topmost = topmostAt.get(event)
  if (topmost !== undefined) return topmost === layer
  const current = openLayers.findLast((open) => !hiddenLayers.has(open)) ?? null
  topmostAt.set(event, current)
  return current === layer
}

export const useEnclosingKeyLayer = (): symbol | null => useContext(KeyLayerContext)
