import { useLayoutEffect } from 'react'
import { appConfig } from '../api/config'

/** Calls `lock` when the app has been left alone for too long, at the latest when the user is back. */
export function useBackgroundLock(isLeftAlone: boolean, lock: () => void): void {
  // before the browser paints: nothing of the app may show on return
  useLayoutEffect(() => {
    if (!isLeftAlone) return
    const timeout = appConfig.mobileAutoLockTimeout * 1000
    const leftAt = Date.now()
    const timer = setTimeout(lock, timeout)
    return () => {
      clearTimeout(timer)
      // phones suspend the timers of apps in the background
      if (Date.now() - leftAt >= timeout) lock()
    }
  }, [isLeftAlone, lock])
}
