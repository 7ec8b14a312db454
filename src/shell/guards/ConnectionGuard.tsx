import { useAtom, useAtomValue } from 'jotai'
import { type ReactNode, useLayoutEffect } from 'react'
import { httpClient } from '@/core/api/client'
import { useStateRef } from '@/core/util/useStateRef'
import { ConnectionFailurePage } from './ConnectionFailurePage'
import { MaintenanceScreen } from './MaintenanceScreen'
import { DovraniaNetworkError } from './networkError'
import { PlatformNotices } from './PlatformNotices'
import { hasFailedAtom, hasWorkAtom, platformAbsenceAtom } from './platformAbsence'
import { usePlatformReturn } from './usePlatformReturn'

/** Takes over the screen while the platform can't be reached, or is being worked on. */
export function ConnectionGuard({ children }: { children: ReactNode }) {
  // the requests of one moment may fail before the next drawing
  const [isConnected, setIsConnected, wasConnected] = useStateRef(false)
  const [hasFailed, setHasFailed] = useAtom(hasFailedAtom)
  const [absence, setAbsence] = useAtom(platformAbsenceAtom)
  const hasWork = useAtomValue(hasWorkAtom)

  // before the effects of the children, which may send requests at once
  useLayoutEffect(() => {
    function handleAnswer() {
      setIsConnected(true)
      setHasFailed(false)
      setAbsence((current) => (current === 'unreachable' ? null : current))
    }
    return httpClient.addResponseHandler({
      answer: handleAnswer,
      failure(failure) {
        if (failure.response) {
          if (failure.response.status === 503) setAbsence('maintenance')
          else handleAnswer()
          return failure
        }
        setAbsence((current) => current ?? 'unreachable')
        if (failure.request.isToldBySender) return new DovraniaNetworkError(failure.request)
        setHasFailed(true)
        // the whole page reports the failure, so the request stays open and its sender shows no second message
        return wasConnected.current ? new DovraniaNetworkError(failure.request) : new Promise(() => {})
      },
    })
  }, [setIsConnected, wasConnected, setAbsence, setHasFailed])

  const isStarting = !hasWork && (absence === 'maintenance' || (hasFailed && !isConnected))
  usePlatformReturn(absence !== null, () => {
    // a start that got stuck begins again; work that is under way goes on where it was
    if (isStarting) return window.location.reload()
    setHasFailed(false)
    setAbsence(null)
  })

  if (isStarting) return absence === 'maintenance' ? <MaintenanceScreen /> : <ConnectionFailurePage />
  return (
    <>
      {children}
      {!hasWork && <PlatformNotices />}
    </>
  )
}
