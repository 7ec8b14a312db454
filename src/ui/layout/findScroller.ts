/** The nearest part of the page that scrolls an element up and down. */
export function findScroller({ parentElement: parent }: Element): HTMLElement | null {
  if (!parent) return null
  const scrolls = parent.scrollHeight > parent.clientHeight && getComputedStyle(parent).overflowY === 'auto'
  return scrolls ? parent : findScroller(parent)
}
