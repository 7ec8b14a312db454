interface PointerFollower {
  onMove: (event: PointerEvent) => void
  /** Not let go when the browser takes the pointer away, to scroll the page for instance. */
  onEnd: (isLetGo: boolean) => void
}

/** Pixels that a press may slip and still be a click. */
const slip = 4

/** Follows a pressed pointer over the whole window, from when it really moves until it is let go. */
export function followPointer(
  press: Pick<PointerEvent, 'pointerId' | 'isPrimary' | 'clientX' | 'clientY'>,
  { onMove, onEnd }: PointerFollower,
): void {
  // a second finger would undo what the first one does
  if (!press.isPrimary) return
  const following = new AbortController()
  const { signal } = following
  let hasMoved = false

  const isOther = ({ pointerId }: PointerEvent) => pointerId !== press.pointerId

  function handleMove(event: PointerEvent) {
    if (isOther(event)) return
    hasMoved ||= Math.hypot(event.clientX - press.clientX, event.clientY - press.clientY) >= slip
    if (hasMoved) onMove(event)
  }

  function handleEnd(event: PointerEvent) {
    if (isOther(event)) return
    const isLetGo = event.type === 'pointerup'
    if (isLetGo) handleMove(event)
    following.abort()
    if (!hasMoved) return
    dropNextClick()
    onEnd(isLetGo)
  }

  window.addEventListener('pointermove', handleMove, { signal })
  window.addEventListener('pointerup', handleEnd, { signal })
  window.addEventListener('pointercancel', handleEnd, { signal })
}

/** The browser sends a click right after a drag, if to any element at all. */
function dropNextClick() {
  const drop = (event: MouseEvent) => event.stopPropagation()
  window.addEventListener('click', drop, { capture: true, once: true })
  setTimeout(() => window.removeEventListener('click', drop, { capture: true }))
}
