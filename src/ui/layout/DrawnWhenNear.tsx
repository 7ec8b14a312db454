import { type ReactNode, useRef, useState } from 'react'
import { useIsPrinting } from './printing'
import { useWasSeen } from './useWasSeen'

interface DrawnWhenNearProps {
  /** About what the content takes, in pixels. */
  height: number
  /** For the first of a list, which are in view or soon will be. */
  atOnce?: boolean
  children: ReactNode
}

/** A part of a long page, drawn when it comes near, or on paper: hundreds at once would hold up the page. */
export function DrawnWhenNear({ height, atOnce = false, children }: DrawnWhenNearProps) {
  const place = useRef<HTMLDivElement>(null)
  // what others push down the list stays, and what was drawn for paper
  const [wasDrawn, setWasDrawn] = useState(atOnce)
  const wasSeen = useWasSeen(place, 500)
  if (useIsPrinting() && !wasDrawn) setWasDrawn(true)
  return wasDrawn || wasSeen ? children : <div ref={place} style={{ minHeight: height }} />
}
