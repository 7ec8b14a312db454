import { useAtomValue } from 'jotai'
import { useEffect, useRef } from 'react'
import { useSync } from '@/core/store/context'
import { platformAbsenceAtom } from '../guards/platformAbsence'

/** Brings the records up to date when the platform has been away, and looks for a newer app. */
export function CatchUp() {
  const sync = useSync()
  const isAway = useAtomValue(platformAbsenceAtom) !== null
  const wasAway = useRef(false)
  useEffect(() => {
    if (wasAway.current && !isAway) {
      void sync()
      navigator.serviceWorker
        ?.getRegistration()
        .then((registration) => registration?.update())
        .catch(() => {})
    }
    wasAway.current = isAway
  }, [isAway, sync])
  return null
}
