import { useQueryClient } from '@tanstack/react-query'
import { useAtomValue } from 'jotai'
import { refreshReads } from '@/core/actions/refreshReads'
import { useSync } from '@/core/store/context'
import { useChange } from '@/core/util/useChange'
import { platformAbsenceAtom } from '../guards/platformAbsence'

/** Brings the records up to date when the platform has been away, and looks for a newer app. */
export function CatchUp() {
  const sync = useSync()
  const cache = useQueryClient()
  const isAway = useAtomValue(platformAbsenceAtom) !== null
  useChange(isAway, () => {
    if (isAway) return
    void sync()
    void refreshReads(cache)
    navigator.serviceWorker
      ?.getRegistration()
      .then((registration) => registration?.update())
      .catch(() => {})
  })
  return null
}
