import { type ReactNode, useLayoutEffect, useRef, useState } from 'react'
import { httpClient } from '@/core/api/client'
import { ConnectionFailurePage } from './ConnectionFailurePage'
import { ConnectionNotices } from './ConnectionNotices'
import { MaintenanceScreen } from './MaintenanceScreen'
import { DovraniaNetworkError } from './networkError'

/** Takes over the screen while the platform can't be reached, or is being worked on. */
export function ConnectionGuard({ children }: { children: ReactNode }) {
  const [isConnected, setIsConnected] = useState(false)
  const [hasFailed, setHasFailed] = useState(false)
  const [isInMaintenance, setIsInMaintenance] = useState(false)
  // the requests of one moment may fail before the next drawing
  const wasConnected = useRef(false)

  // before the effects of the children, which may send requests at once
  useLayoutEffect(() => {
    function handleAnswer() {
      wasConnected.current = true
      setIsConnected(true)
      setHasFailed(false)
    }
    return httpClient.addResponseHandler({
      answer: handleAnswer,
      failure(failure) {
        if (failure.response) {
          if (failure.response.status === 503) setIsInMaintenance(true)
          else handleAnswer()
          return failure
        }
        setHasFailed(true)
        // the page says it already: who asked would only say it again
        return wasConnected.current ? new DovraniaNetworkError(failure.request) : new Promise(() => {})
      },
    })
  }, [])

  if (isInMaintenance) return <MaintenanceScreen />
  if (hasFailed && !isConnected) return <ConnectionFailurePage />
  return (
    <>
      {children}
      <ConnectionNotices hasFailed={hasFailed} onClose={() => setHasFailed(false)} />
    </>
  )
}
