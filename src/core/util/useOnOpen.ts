import { useEffect, useEffectEvent, useRef } from 'react'

/** Runs an action when the screen opens, or once it is ready, and never again, however often React mounts it. */
export function useOnOpen(action: () => unknown, isReady = true): void {
  const run = useEffectEvent(action)
  const hasRun = useRef(false)
  useEffect(() => {
    if (hasRun.current || !isReady) return
    hasRun.current = true
    run()
  }, [isReady])
}
