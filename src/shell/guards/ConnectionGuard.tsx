import { useAtom, useAtomValue } from 'jotai'
import { type ReactNode, useLayoutEffect, useState } from 'react'
import { type HttpRequest, httpClient } from '@/core/api/client'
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
  const [missedRead, setMissedRead] = useState<HttpRequest>()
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
        const { request, response } = failure
        if (response) {
          if (response.status !== 503) handleAnswer()
          else {
            setAbsence('maintenance')
            if (request.method === 'GET') setMissedRead(request)
          }
          return failure
        }
        setAbsence((current) => current ?? 'unreachable')
        if (request.isToldBySender) return new DovraniaNetworkError(request)
        setHasFailed(true)
        // the whole page reports the failure, so the request stays open and its sender shows no second message
        return wasConnected.current ? new DovraniaNetworkError(request) : new Promise(() => {})
      },
    })
  }, [setIsConnected, wasConnected, setAbsence, setHasFailed])

  const isStarting = !hasWork && (absence === 'maintenance' || (hasFailed && !isConnected))
  function handleReturn() {
    // a start that got stuck begins again; work that is under way goes on where it was
    if (isStarting) return window.location.reload()
    setHasFailed(false)
    setAbsence(null)
  }
  // another start would get stuck at the same read
  usePlatformReturn(absence !== null, handleReturn, isStarting ? missedRead : undefined)

  if (isStarting) return absence === 'maintenance' ? <MaintenanceScreen /> : <ConnectionFailurePage />
  return (
    <>
      {children}
      {!hasWork && <PlatformNotices />}
    </>
  )
}
