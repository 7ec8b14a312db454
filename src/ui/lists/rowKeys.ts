import type { KeyboardEvent } from 'react'
import { isTypingTarget } from '../keyboard/shortcuts'

const steps: Record<string, number | undefined> = { ArrowUp: -1, ArrowDown: 1 }

const isChecked = (control: Element) => control.getAttribute('aria-checked') === 'true'

/** Selects a row as a click with shift does: the others keep their state. */
function select(control: Element) {
  if (isChecked(control)) return
  control.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true, shiftKey: true }))
}

/** Up and down go to the same control of the next row; with shift they select the rows on the way. */
export function handleRowKeys(event: KeyboardEvent<HTMLElement>): void {
  const { key, target, currentTarget, shiftKey } = event
  const step = steps[key]
  if (!step || event.altKey || event.ctrlKey || event.metaKey || isTypingTarget(target)) return
  if (!(target instanceof HTMLElement) || !target.dataset.rowControl) return
  const kind = target.dataset.rowControl
  const controls = [
    ...currentTarget.querySelectorAll<HTMLElement>(`[data-row-control="${kind}"]:not(:disabled)`),
  ]
  const next = controls[controls.indexOf(target) + step]
  event.preventDefault()
  event.stopPropagation()
  if (!next) return
  next.focus()
  if (shiftKey && kind === 'select') [target, next].forEach(select)
}
