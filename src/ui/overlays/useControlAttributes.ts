import { useEffect } from 'react'
import { findControl } from './focusable'

/**
 * Tells assistive software about the control that opens a layer. The control is any element of the caller's,
 * so its attributes are set from outside; afterwards it has its own again. A description comes on top.
 */
export function useControlAttributes(
  anchor: Element | null,
  attributes: Record<`aria-${string}`, string | null>,
): void {
  const key = JSON.stringify(attributes)
  useEffect(() => {
    const control = anchor && findControl(anchor)
    if (!control) return
    const entries = Object.entries<string | null>(JSON.parse(key))
    const own = new Map(entries.map(([name]) => [name, control.getAttribute(name)]))
    for (const [name, value] of entries) {
      const description = name === 'aria-describedby' && own.get(name)
      if (value !== null) control.setAttribute(name, description ? `${description} ${value}` : value)
    }
    return () => {
      for (const [name, value] of own) {
        if (value === null) control.removeAttribute(name)
        else control.setAttribute(name, value)
      }
    }
  }, [anchor, key])
}
