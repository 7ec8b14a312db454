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
