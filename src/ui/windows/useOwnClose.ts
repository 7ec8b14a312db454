import { useLayoutEffect, useRef, useState } from 'react'

/**
 * Closes what is open, and nothing that is opened later: a window that was closed during its save still closes
 * once that has ended.
 */
export function useOwnClose(opened: unknown, close: () => void): () => void {
  const [opening, setOpening] = useState({ opened })
  if (!Object.is(opening.opened, opened)) setOpening({ opened })
  const latest = useRef(opening)
  useLayoutEffect(() => {
    latest.current = opening
  })
  return () => {
    if (latest.current === opening) close()
  }
}
