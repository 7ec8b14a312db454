const openEvent = 'open-tab'

/** Opens the tabs that an element stands in. */
export const openTabsAround = (element: Element) =>
  element.dispatchEvent(new CustomEvent(openEvent, { bubbles: true }))

/** The `ref` of a closed tab's panel. */
export const opensOnRequest = (open: () => void) => (panel: Element | null) => {
  panel?.addEventListener(openEvent, open)
  return () => panel?.removeEventListener(openEvent, open)
}
