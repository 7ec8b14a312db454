import { useEffect, useState } from 'react'
import { useHistory } from '@/core/router/context'
import { getTrail } from '../routes/trail'

/** Milliseconds in which a page may come as a whole; where the one before took longer, the head comes first. */
const unnoticedTime = 100

function afterPaint(callback: () => void): () => void {
  let timer: ReturnType<typeof setTimeout>
  const frame = requestAnimationFrame(() => {
    timer = setTimeout(callback)
  })
  return () => {
    cancelAnimationFrame(frame)
    clearTimeout(timer)
  }
}

/**
 * On a slow device what was clicked lights up and the head of the page shows before its content is drawn; where
 * that goes fast, an empty page would only flicker. A page in a page comes with it.
 */
export function useIsContentDrawn(isNested: boolean): boolean {
  const trail = getTrail(useHistory())
  const [start] = useState(() => performance.now())
  const [isDrawn, setIsDrawn] = useState(isNested || !trail.arrival || trail.drawingTime < unnoticedTime)
  useEffect(() => {
    if (isNested) return
    return afterPaint(() => {
      if (!isDrawn) setIsDrawn(true)
      // the first page of all waits for much else
      else if (trail.arrival) trail.drawingTime = performance.now() - start
    })
  }, [isNested, isDrawn, start, trail])
  return isDrawn
}
