import { useEffect, useEffectEvent, useRef } from 'react'

/** Milliseconds between two reads. */
const pause = 5000

/**
 * Reads now and then while something is underway, and once more after it: what the platform tells of it may come
 * late, in another order or not at all.
 */
export function useLookUps(read: () => unknown, isUnderway: boolean): void {
  const lookUp = useEffectEvent(() => {
    if (!document.hidden) void read()
  })
  const wasUnderway = useRef(false)
  useEffect(() => {
    if (isUnderway) {
      wasUnderway.current = true
      const timer = setInterval(() => lookUp(), pause)
      return () => clearInterval(timer)
    }
    if (!wasUnderway.current) return
    wasUnderway.current = false
    const timer = setTimeout(() => lookUp(), pause)
    return () => clearTimeout(timer)
  }, [isUnderway])
}
