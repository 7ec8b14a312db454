/**
 * Calls back when the browser has laid an element out, just before it paints: asking for positions and sizes
 * sooner makes it do so once more. The result calls it off.
 */
export function whenLaidOut(element: Element, callback: () => void): () => void {
  if (!globalThis.ResizeObserver) {
    callback()
    return () => {}
  }
  const observer = new ResizeObserver(() => {
    observer.disconnect()
    callback()
  })
  observer.observe(element)
  return () => observer.disconnect()
}

/**
 * Scrolls an element that was just laid out. Safari may know only some frames later that it holds more than it shows;
 * one that shows all of it stays.
 */
export function startAtLeft(element: Element, left: number, frames = 10): void {
  element.scrollLeft = left
  if (left && frames && !element.scrollLeft) {
    requestAnimationFrame(() => startAtLeft(element, left, frames - 1))
  }
}
