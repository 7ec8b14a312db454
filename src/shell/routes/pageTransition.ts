/** How long one page slides over the other, and how: quick at first, with a soft landing. */
export const slide = { duration: 320, easing: 'cubic-bezier(0.22, 1, 0.36, 1)' }

const listScrolled = (root: Element) =>
  [...root.querySelectorAll('*')].flatMap((element) => {
    const { scrollTop: top, scrollLeft: left } = element
    return top || left ? [{ element, top, left }] : []
  })

/**
 * A ref for a page that slides away when it goes: its element comes back for that moment, as dead as a
 * picture, so that nothing waits for the movement.
 */
export const slidesAway = (getDirection: () => 'left' | 'right') => (element: HTMLElement | null) => () => {
  if (!element?.animate || window.matchMedia('(prefers-reduced-motion: reduce)').matches) return
  const parent = element.parentElement
  const scrolled = listScrolled(element)
  queueMicrotask(() => {
    if (element.isConnected || !parent?.isConnected) return
    element.inert = true
    element.ariaHidden = 'true'
    parent.append(element)
    for (const { element: each, ...place } of scrolled) each.scrollTo({ ...place, behavior: 'instant' })
    const transform = `translateX(${getDirection() === 'left' ? -100 : 100}%)`
    element
      .animate([{ transform: 'none' }, { transform }], { ...slide, fill: 'forwards' })
      .finished.finally(() => element.remove())
  })
}
