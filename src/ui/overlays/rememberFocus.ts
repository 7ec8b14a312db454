const isTextField = (element: Element) =>
  element instanceof HTMLInputElement || element instanceof HTMLTextAreaElement

/**
 * Puts the focus back, with the caret where it was. A field selects its text when it gets the focus: the next
 * key of someone who was typing would take the place of all of it.
 */
export function focusAgain(element: HTMLElement): void {
  const field = isTextField(element) ? element : undefined
  const { selectionStart = null, selectionEnd = null } = field ?? {}
  element.focus({ preventScroll: true })
  // some kinds of fields tell nothing of their caret
  if (selectionStart !== null) field?.setSelectionRange(selectionStart, selectionEnd)
}

/** Gives what puts the focus back where it is now. */
export function rememberFocus(): () => void {
  const { activeElement } = document
  return () => {
    if (activeElement instanceof HTMLElement) focusAgain(activeElement)
  }
}
