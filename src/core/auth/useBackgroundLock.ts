import { isNumber } from 'es-toolkit'
import { useLayoutEffect } from 'react'
import { appConfig } from '../api/config'
import { readStored, writeStored } from '../util/persistentValue'

interface BackgroundLockOptions {
  isLeftAlone: boolean
  /** Where the device remembers since when: phones end apps in the background. */
  timeKey: string
  lock: () => void
}

/** Calls `lock` when the app has been left alone for too long, at the latest when the user is back. */
export function useBackgroundLock({ isLeftAlone, timeKey, lock }: BackgroundLockOptions): void {
  // before the browser paints: nothing of the app may show on return
  useLayoutEffect(() => {
    const timeout = appConfig.mobileAutoLockTimeout * 1000
    if (isLeftAlone) {
      writeStored(timeKey, Date.now())
      const timer = setTimeout(lock, timeout)
      return () => clearTimeout(timer)
    }
    // phones suspend the timers of apps in the background too
    const leftAt = readStored(timeKey, isNumber)
    if (leftAt === undefined) return
    const absence = Date.now() - leftAt
    // a negative absence means that the clock was set back meanwhile
    if (absence < 0 || absence >= timeout) lock()
    writeStored(timeKey, null)
  }, [isLeftAlone, timeKey, lock])
}
