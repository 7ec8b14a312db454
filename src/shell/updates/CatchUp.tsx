import { useQueryClient } from '@tanstack/react-query'
import { useAtomValue, useStore } from 'jotai'
import { useEffect, useEffectEvent, useRef } from 'react'
import { refreshReads } from '@/core/actions/refreshReads'
import { useSync, useSyncContext } from '@/core/store/context'
import { platformAbsenceAtom } from '../guards/platformAbsence'
import { lookForNewerBuild } from './serviceWorker'

/** Milliseconds from one catching up to the next; twice as long each time that the next follows at once. */
const firstPause = 5000
const longestPause = 15_000
const noneYet = { at: Number.NEGATIVE_INFINITY, pause: 0 }

/**
 * Calls the handler when the platform has been away. It seems so too when a single request keeps failing while
 * others are answered: that one may not be repeated without end.
 */
function useReturn(isAway: boolean, handleReturn: () => void): void {
  const tellReturn = useEffectEvent(handleReturn)
  const wasAway = useRef(false)
  const last = useRef(noneYet)
  useEffect(() => {
    wasAway.current ||= isAway
    // a device without a connection, as in a train, is no single request that fails
    if (isAway && !navigator.onLine) last.current = noneYet
    if (isAway || !wasAway.current) return
    const { at, pause } = last.current

    function run() {
      const now = performance.now()
      const isSoon = now - at < 2 * pause
      last.current = { at: now, pause: isSoon ? Math.min(2 * pause, longestPause) : firstPause }
      wasAway.current = false
      tellReturn()
    }

    const wait = at + pause - performance.now()
    if (wait <= 0) return run()
    const timer = setTimeout(run, wait)
    return () => clearTimeout(timer)
  }, [isAway])
}

/** Brings the records up to date when the platform has been away, and looks for a newer app. */
export function CatchUp() {
  const sync = useSync()
  const cache = useQueryClient()
  const isAway = useAtomValue(platformAbsenceAtom) !== null
  const store = useStore()
  const isOutdatedAtom = useSyncContext()?.isOutdatedAtom
  // who tries to save until it works would undo what others have changed: after a failed sync forms wait for the next
  const noteAbsence = useEffectEvent(() => {
    if (isOutdatedAtom && !store.get(isOutdatedAtom)) void sync()
  })
  useEffect(() => {
    if (isAway) noteAbsence()
  }, [isAway])
  useReturn(isAway, () => {
    void sync()
    void refreshReads(cache)
    void lookForNewerBuild()
  })
  return null
}
