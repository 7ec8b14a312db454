/** A ref for a row that runs on beyond its edges: an ordinary mouse wheel scrolls it sideways. */
export function scrollsByWheel(row: HTMLElement | null) {
  if (!row) return
  function handleWheel(event: WheelEvent) {
    if (event.ctrlKey || event.deltaX) return
    const before = row!.scrollLeft
    row!.scrollLeft += event.deltaY
    // at its end the page has its turn
    if (row!.scrollLeft !== before) event.preventDefault()
  }
  // React's own wheel events can't keep the page from scrolling along
  row.addEventListener('wheel', handleWheel, { passive: false })
  return () => row.removeEventListener('wheel', handleWheel)
}
