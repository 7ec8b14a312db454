const candidates =
  'a[href], button, input, select, textarea, summary, iframe, [tabindex], [contenteditable]:not([contenteditable="false"])'

const isReachable = (element: HTMLElement) =>
  element.tabIndex >= 0 &&
  !element.matches(':disabled, [type="hidden"]') &&
  !element.closest('[inert]') &&
  (element.checkVisibility?.({ checkVisibilityCSS: true }) ?? true)

/** What the Tab key reaches within an element, in its order. */
export const listTabStops = (element: Element): HTMLElement[] =>
  [...element.querySelectorAll<HTMLElement>(candidates)].filter(isReachable)

/** The control within an element that speaks for it: the first that can have the focus at all. */
export const findControl = (element: Element): HTMLElement | null =>
  element.matches(candidates) && element instanceof HTMLElement ? element : element.querySelector(candidates)

let isCalm = false

/** Puts the focus in an input without what it opens for who comes to it: that would cover what is said below it. */
export function focusCalmly(element: HTMLElement): void {
  isCalm = true
  element.focus({ preventScroll: true })
  isCalm = false
}

/** Puts the focus in an input and shows it: Safari doesn't scroll to one that selects its text as it gets the focus. */
export function focusInSight(element: HTMLElement | null | undefined): void {
  element?.focus()
  element?.scrollIntoView?.({ block: 'nearest' })
}

/** Whether an input that gets the focus opens what it has to choose from. */
export const opensOnFocus = (): boolean => !isCalm

/** The control that shows its focus. Searching the page for it takes long when many rows leave a large one. */
function findFocused(): HTMLElement | undefined {
  const { activeElement } = document
  return activeElement instanceof HTMLElement && activeElement.matches(':focus-visible')
    ? activeElement
    : undefined
}

/** Makes a change that may take the focused control away: who works by key then goes on at the next one. */
export function keepPlace(change: () => void): void {
  const focused = findFocused()
  const stops = focused ? listTabStops(focused.closest('form') ?? document.body) : []
  change()
  // once the change is drawn
  queueMicrotask(() => {
    if (!focused || focused.isConnected) return
    const place = stops.indexOf(focused)
    const isLeft = (stop: HTMLElement) => stop.isConnected
    const next = stops.slice(place).find(isLeft) ?? stops.findLast(isLeft)
    next?.focus()
  })
}

/**
 * A ref for what goes away when it is pressed: who works by key then goes on at what took its place. Not for what
 * leaves with its page, which begins at its heading.
 */
export function handsOnFocus(element: HTMLElement | null) {
  return () => {
    const focused = findFocused()
    if (!focused || !element?.contains(focused)) return
    const isBefore = (stop: HTMLElement) =>
      Boolean(element.compareDocumentPosition(stop) & Node.DOCUMENT_POSITION_PRECEDING)
    const stopsBefore = listTabStops(document.body).filter(isBefore)
    // once the change is drawn
    queueMicrotask(() => {
      if (document.activeElement !== document.body) return
      const stops = listTabStops(document.body)
      // the nearest may have gone along, such as the field of a row beside the button that deletes it
      const before = stopsBefore.findLast((stop) => stop.isConnected)
      const place = before ? stops.indexOf(before) + 1 : 0
      stops[Math.min(place, stops.length - 1)]?.focus()
    })
  }
}
