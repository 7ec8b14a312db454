import { useEffect } from 'react'
import { findControl } from './focusable'

/**
 * Tells assistive software about the control that opens a layer. The control is any element of the caller's,
 * so its attributes are set from outside; one without a value is taken away.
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
    for (const [name, value] of entries) if (value !== null) control.setAttribute(name, value)
    return () => {
      for (const [name] of entries) control.removeAttribute(name)
    }
  }, [anchor, key])
}
