import { type ReactNode, useRef, useState } from 'react'
import { useWasSeen } from './useWasSeen'

interface DrawnWhenNearProps {
  /** About what the content takes, in pixels. */
  height: number
  /** For the first of a list, which are in view or soon will be, and for all of one on paper. */
  atOnce?: boolean
  children: ReactNode
}

/** A part of a long page, drawn when it comes near: hundreds at once would hold up the page. */
export function DrawnWhenNear({ height, atOnce = false, children }: DrawnWhenNearProps) {
  const place = useRef<HTMLDivElement>(null)
  // what others push down the list stays
  const [wasDrawnAtOnce] = useState(atOnce)
  const wasSeen = useWasSeen(place, 500)
  return atOnce || wasDrawnAtOnce || wasSeen ? children : <div ref={place} style={{ minHeight: height }} />
}
