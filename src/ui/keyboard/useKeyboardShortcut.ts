import { useEffect, useRef } from 'react'
import { toArray } from '@/core/util/lists'
import { useIsHidden } from '../overlays/Hideable'
import { isTopmostLayer, useEnclosingKeyLayer } from './keyLayers'
import { isTypingTarget, type KeyboardShortcuts, matchesShortcut } from './shortcuts'

interface ShortcutOptions {
  /** Also while the user types in a field. */
  allowInInputs?: boolean
  /** The open layer that the shortcut belongs to; by default the one that the component stands in. */
  layer?: symbol
  disabled?: boolean
}

/** Runs the handler on a key press; unless it returns false, the browser's own action is prevented. */
export function useKeyboardShortcut(
  shortcuts: KeyboardShortcuts | undefined,
  handler: (event: KeyboardEvent) => unknown,
  { allowInInputs = false, layer, disabled = false }: ShortcutOptions = {},
): void {
  const enclosingLayer = useEnclosingKeyLayer()
  // the keys that a hidden page listens for are pressed for the page that shows
  const isOff = useIsHidden() || disabled
  const latest = useRef(handler)
  useEffect(() => {
    latest.current = handler
  })
  const key = toArray(shortcuts ?? []).join(' ')
  useEffect(() => {
    if (!key || isOff) return
    function handleKeyDown(event: KeyboardEvent) {
      // held down, it would close a menu and then the window around it, with all that was typed there
      if (event.key === 'Escape' && event.repeat) return
      if (!allowInInputs && isTypingTarget(event.target)) return
      if (!key.split(' ').some((shortcut) => matchesShortcut(shortcut, event))) return
      if (!isTopmostLayer(layer ?? enclosingLayer, event)) return
      if (latest.current(event) !== false) event.preventDefault()
    }
    window.addEventListener('keydown', handleKeyDown)
    return () => window.removeEventListener('keydown', handleKeyDown)
  }, [key, allowInInputs, layer, enclosingLayer, isOff])
}
