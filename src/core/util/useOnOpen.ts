import { useEffect, useEffectEvent, useRef } from 'react'

/** Runs an action when the screen opens, and never again, however often React mounts it. */
export function useOnOpen(action: () => unknown): void {
  const run = useEffectEvent(action)
  const hasRun = useRef(false)
  useEffect(() => {
    if (hasRun.current) return
    hasRun.current = true
    run()
  }, [])
}
