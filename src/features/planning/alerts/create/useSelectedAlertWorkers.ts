import { useAtomValue } from 'jotai'
import { useMemo } from 'react'
import { useShiftAlertCandidates } from './alertCandidates'
import { useCreateShiftAlert } from './alertWizard'

/** The recipients: of those who were selected, the ones who are still listed. */
export function useSelectedAlertWorkers() {
  const { workers } = useShiftAlertCandidates()
  const selectedIds = useAtomValue(useCreateShiftAlert().atoms.selectedWorkerIds)
  return useMemo(() => {
    const ids = new Set(selectedIds)
    return workers.filter(({ id }) => ids.has(id))
  }, [workers, selectedIds])
}
