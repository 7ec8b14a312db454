import { findControl } from '../overlays/focusable'
import { reveal } from './FoldingBody'

function showField(field: Element): void {
  const isCalm = window.matchMedia?.('(prefers-reduced-motion: reduce)').matches
  field.scrollIntoView?.({ block: 'center', behavior: isCalm ? 'auto' : 'smooth' })
  findControl(field)?.focus({ preventScroll: true })
}

/** Opens what hides fields with a problem, scrolls to the first of them and puts the focus in it. */
export function showFirstProblem(form: Element): void {
  const fields = [...form.querySelectorAll('[data-invalid]')]
  const [field] = fields
  if (!field) return
  const isFolded = field.closest('[inert]') !== null
  fields.forEach(reveal)
  // a folded part takes the focus only once it is open
  if (isFolded) requestAnimationFrame(() => showField(field))
  else showField(field)
}
