import type { KeyboardEvent } from 'react'

const steps: Record<string, number | undefined> = { ArrowUp: -1, ArrowDown: 1 }

/** For the handle of something in a list: the arrow keys move it by a place. */
export function handleMoveKeys(event: KeyboardEvent, moveBy: (step: number) => void): void {
  const step = steps[event.key]
  if (!step) return
  event.preventDefault()
  event.stopPropagation()
  moveBy(step)
}
