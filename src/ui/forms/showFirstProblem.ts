import { flushSync } from 'react-dom'
import { findControl, focusCalmly } from '../overlays/focusable'
import { openTabsAround } from '../tabs/openTab'
import { reveal } from './FoldingBody'

/** A field in a tab that isn't open stays there: its problem is told beside the tabs. */
const isSeen = (field: Element) => field.checkVisibility?.({ checkVisibilityCSS: true }) ?? true

const listInvalidFields = (form: Element) => [...form.querySelectorAll('[data-invalid]')]

/** The element with the problems of a path; a field may show those of several. */
export const findInvalidField = (form: Element | null | undefined, path: string): Element | undefined =>
  form
    ? listInvalidFields(form).find((field) => field.getAttribute('data-invalid')?.split(' ').includes(path))
    : undefined

/** Scrolls to a field and puts the focus in it. */
function goToField(field: Element): void {
  const isCalm = window.matchMedia?.('(prefers-reduced-motion: reduce)').matches
  field.scrollIntoView?.({ block: 'center', behavior: isCalm ? 'auto' : 'smooth' })
  const input = field.querySelector<HTMLElement>('[aria-invalid="true"]') ?? findControl(field)
  if (input) focusCalmly(input)
}

/** Opens what hides a field, and goes there. */
export function showField(field: Element): void {
  flushSync(() => {
    openTabsAround(field)
    reveal(field)
  })
  goToField(field)
}

/**
 * Opens what hides fields with a problem, scrolls to the first of them and puts the focus in it. Not for the
 * middle of a drawing: what is folded takes the focus only once it is open.
 */
export function showFirstProblem(form: Element): void {
  const fields = listInvalidFields(form)
  // where one part opens at a time, that of the first field has the last word
  flushSync(() => fields.toReversed().forEach(reveal))
  const first = fields.find(isSeen)
  if (first) goToField(first)
}
