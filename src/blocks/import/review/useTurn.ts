import { useCallback, useEffect, useState } from 'react'
import { flushSync } from 'react-dom'

type Start = () => void

/** Cells without their inputs, in the order in which they came. */
const waiting = new Set<Start>()
let timer: ReturnType<typeof setTimeout> | undefined

/** How long no new cells come before the inputs do, and how long these may keep the page busy, in milliseconds. */
const rest = 80
const workTime = 8

function schedule(delay: number): void {
  clearTimeout(timer)
  timer = setTimeout(work, delay)
}

function work(): void {
  const end = performance.now() + workTime
  for (const start of waiting) {
    waiting.delete(start)
    flushSync(start)
    if (performance.now() > end) break
  }
  if (waiting.size) schedule(0)
}

/**
 * Whether a cell has its turn to draw its input. A screen of a hundred inputs takes far longer than a frame: they
 * come once scrolling rests, a few at a time. Who goes to a cell needn't wait.
 */
export function useTurn(): [hasTurn: boolean, takeTurn: Start] {
  const [hasTurn, setHasTurn] = useState(false)
  const takeTurn = useCallback(() => setHasTurn(true), [])
  useEffect(() => {
    if (hasTurn) return
    waiting.add(takeTurn)
    schedule(rest)
    return () => {
      waiting.delete(takeTurn)
    }
  }, [hasTurn, takeTurn])
  return [hasTurn, takeTurn]
}
