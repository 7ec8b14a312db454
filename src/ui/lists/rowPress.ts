import type { MouseEvent } from 'react'

export const controls =
  'a, button, input, select, textarea, label, summary, [role="button"], [contenteditable]'

/** With shift a click selects no text, and leaves what was selected before. */
function isSelectingText({ currentTarget, shiftKey }: MouseEvent<HTMLElement>): boolean {
  const selection = document.getSelection()
  return !shiftKey && selection?.type === 'Range' && selection.getRangeAt(0).intersectsNode(currentTarget)
}

/**
 * Whether the click was meant for a control in the row, or for a layer that the row opened, or ends a drag over
 * the row's text.
 */
export function belongsToOther(event: MouseEvent<HTMLElement>): boolean {
  const { target, currentTarget } = event
  if (!(target instanceof Element) || !currentTarget.contains(target)) return true
  const control = target.closest(controls)
  if (!control || !currentTarget.contains(control)) return isSelectingText(event)
  return !control.matches('[data-row-control]')
}
