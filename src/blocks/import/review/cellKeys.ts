import type { KeyboardEvent } from 'react'
import { focusInSight, listTabStops } from '@/ui/overlays/focusable'

const steps: Record<string, number | undefined> = { ArrowUp: -1, ArrowDown: 1 }

/**
 * Enter goes to the same column of the next row, as in a spreadsheet, and with shift to the one before: it may not
 * send the form. So do up and down, where the input has no use for them.
 */
export function handleCellKeys(event: KeyboardEvent<HTMLElement>): void {
  const { key, target, currentTarget, shiftKey } = event
  const isEnter = key === 'Enter'
  const step = isEnter ? (shiftKey ? -1 : 1) : event.defaultPrevented ? undefined : steps[key]
  // what floats over the table bubbles through it too
  if (!step || !(target instanceof HTMLInputElement) || !currentTarget.contains(target)) return
  event.preventDefault()
  const cell = target.closest('[role="cell"]')
  const position = [...(cell?.parentElement?.children ?? [])].indexOf(cell!)
  const row = Number(target.closest<HTMLElement>('[data-index]')?.dataset.index)
  const next = currentTarget.querySelector(`[data-index="${row + step}"] [role="row"]`)?.children[position]
  if (next) focusInSight(listTabStops(next)[0])
}
