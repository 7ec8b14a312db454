import { flushSync } from 'react-dom'
import { findControl } from '../overlays/focusable'
import { reveal } from './FoldingBody'

function showField(field: Element): void {
  const isCalm = window.matchMedia?.('(prefers-reduced-motion: reduce)').matches
  field.scrollIntoView?.({ block: 'center', behavior: isCalm ? 'auto' : 'smooth' })
  findControl(field)?.focus({ preventScroll: true })
}

/** A field in a tab that isn't open stays there: its problem is told beside the tabs. */
const isSeen = (field: Element) => field.checkVisibility?.({ visibilityProperty: true }) ?? true

/**
 * Opens what hides fields with a problem, scrolls to the first of them and puts the focus in it. Not for the
 * middle of a drawing: what is folded takes the focus only once it is open.
 */
export function showFirstProblem(form: Element): void {
  const fields = [...form.querySelectorAll('[data-invalid]')]
  // where one part opens at a time, that of the first field has the last word
  flushSync(() => fields.toReversed().forEach(reveal))
  const first = fields.find(isSeen)
  if (first) showField(first)
}
