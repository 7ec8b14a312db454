import { useCallback, useEffect, useRef, useState } from 'react'
import { appConfig } from '@/core/api/config'
import { useRealtimeEvent } from '@/core/realtime/useRealtimeEvent'
import { NewVersionWindow } from './NewVersionWindow'
import { removeServiceWorkers } from './reload'
import { lookForNewerBuild, watchServiceWorker } from './serviceWorker'

/** Watches for newer builds of the app, and tells when there is one. */
export function CheckNewVersion() {
  const [isOffered, setIsOffered] = useState(false)

  const offerNewVersion = useCallback(() => {
    // from here on any reload brings the new version
    removeServiceWorkers().then(
      () => setIsOffered(true),
      (error) => console.warn('Failed removing the service workers', error),
    )
  }, [])

  useEffect(() => watchServiceWorker(offerNewVersion), [offerNewVersion])

  const hasJoined = useRef(false)
  function handleJoined() {
    // a device that slept heard nothing of what came out meanwhile; as a page starts, the browser looks by itself
    if (hasJoined.current) void lookForNewerBuild()
    hasJoined.current = true
  }

  useRealtimeEvent(
    'deployment',
    'Deployment\\NewVersionAvailable',
    ({ commitHash }) => {
      const isOwnBuild = commitHash === import.meta.env.VITE_COMMIT_HASH
      if (!isOwnBuild && !appConfig.developmentMode) offerNewVersion()
    },
    { onJoined: handleJoined },
  )

  return isOffered && <NewVersionWindow onClose={() => setIsOffered(false)} />
}
