/**
 * A ref that lets an element leave visibly: once it is gone, a copy of it goes on to the given look.
 * Make it outside the component. The element itself is removed at once, so nothing waits for the movement.
 */
export const leavesTo =
  (look: Keyframe, milliseconds: number, easing = 'ease-in') =>
  (element: HTMLElement | null) =>
  () => {
    if (!element?.animate || window.matchMedia('(prefers-reduced-motion: reduce)').matches) return
    const parent = element.parentElement
    const { left, top, width, height } = element.getBoundingClientRect()
    const copy = element.cloneNode(true) as HTMLElement
    Object.assign(copy.style, {
      position: 'fixed',
      left: `${left}px`,
      top: `${top}px`,
      width: `${width}px`,
      height: `${height}px`,
      margin: '0',
      animation: 'none',
      pointerEvents: 'none',
    })
    copy.inert = true
    copy.ariaHidden = 'true'
    queueMicrotask(() => {
      // it may be back already, and without its surroundings it has no place
      if (element.isConnected || !parent?.isConnected) return
      parent.append(copy)
      copy
        .animate([look], { duration: milliseconds, easing, fill: 'forwards' })
        .finished.finally(() => copy.remove())
    })
  }
