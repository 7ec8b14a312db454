import { useEffect, useState } from 'react'
import { isInMobileShell, shell } from './shell'
import type { AppInfo } from './shellServices'

interface InstalledApp {
  info?: AppInfo
  isAvailable: boolean
  isLoading: boolean
}

const unavailable: InstalledApp = { isAvailable: false, isLoading: false }

/** The installed app's identity; a browser has none, nor has a phone that can't tell. */
export function useAppInfo(): InstalledApp {
  const [app, setApp] = useState<InstalledApp>(() =>
    isInMobileShell() ? { isAvailable: false, isLoading: true } : unavailable,
  )

  useEffect(() => {
    if (!isInMobileShell()) return
    shell
      .getAppInfo()
      .then((info) => setApp({ info, isAvailable: true, isLoading: false }))
      .catch((error) => {
        // the start-up waits for this answer, so that every failure must end the wait
        console.warn('Failed reading the app information', error)
        setApp(unavailable)
      })
  }, [])

  return app
}
