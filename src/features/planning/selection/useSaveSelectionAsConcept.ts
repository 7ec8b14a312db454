import { useSetAtom } from 'jotai'
import { postAction } from '@/core/actions/postAction'
import { useFeedback } from '@/core/feedback/context'
import { useSync } from '@/core/store/context'
import { usePlanning } from '../board/planningContext'
import { usePlanningSelection } from './usePlanningSelection'

/** Saves the selected workers as concept bookings, and says whether it did; a failure shows, and is not thrown. */
export function useSaveSelectionAsConcept(): () => Promise<boolean> {
  const { atoms } = usePlanning()
  const { changedConcepts } = usePlanningSelection()
  const setIsSaving = useSetAtom(atoms.isSavingSelectionAtom)
  const setSavedConcepts = useSetAtom(atoms.savedConceptsAtom)
  const feedback = useFeedback()
  const sync = useSync()

  return async () => {
    setIsSaving(true)
    // the change may come back before the answer does
    setSavedConcepts((earlier) => ({ ...earlier, ...changedConcepts }))
    try {
      await postAction('save_planning_selection_as_concept', {
        // what colleagues did to other shifts, and hasn't come in yet, stays as it is
        selection: Object.entries(changedConcepts).map(([shiftId, worker_ids]) => ({
          shift_id: Number(shiftId),
          worker_ids,
        })),
      })
      await sync()
      return true
    } catch (error) {
      feedback?.showError(error)
      return false
    } finally {
      setIsSaving(false)
    }
  }
}
