import type { MouseEvent } from 'react'

export const controls =
  'a, button, input, select, textarea, label, summary, [role="button"], [contenteditable]'

/** Whether the click was meant for a control in the row, or for a layer that the row opened. */
export function belongsToOther({ target, currentTarget }: MouseEvent<HTMLElement>): boolean {
  if (!(target instanceof Element) || !currentTarget.contains(target)) return true
  const control = target.closest(controls)
  return control !== null && currentTarget.contains(control) && !control.matches('[data-row-control]')
}
