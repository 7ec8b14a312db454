import { useSetAtom } from 'jotai'
import { useLayoutEffect, useRef } from 'react'
import { useEarlierEdits } from '@/core/actions/useEarlierEdits'
import { useServerAction } from '@/core/actions/useServerAction'
import { useFeedback } from '@/core/feedback/context'
import { usePlanning } from '../board/planningContext'
import { usePlanningSelection } from './usePlanningSelection'

/** Saves the selected workers as concept bookings, and says whether it did; a failure shows, and is not thrown. */
export function useSaveSelectionAsConcept(): () => Promise<boolean> {
  const { atoms } = usePlanning()
  const { changedConcepts } = usePlanningSelection()
  const latest = useRef(changedConcepts)
  useLayoutEffect(() => {
    latest.current = changedConcepts
  })
  const findEarlierEdits = useEarlierEdits()
  const setIsSaving = useSetAtom(atoms.isSavingSelectionAtom)
  const setSavedConcepts = useSetAtom(atoms.savedConceptsAtom)
  const feedback = useFeedback()
  const save = useServerAction({
    action: 'save_planning_selection_as_concept',
    toastMessage: false,
    redirectTo: null,
  })

  return async () => {
    setIsSaving(true)
    try {
      // right after a dip in the connection, it would undo what colleagues chose on the same shifts
      await findEarlierEdits()
      const concepts = latest.current
      // the change may come back before the answer does
      setSavedConcepts((earlier) => ({ ...earlier, ...concepts }))
      // what colleagues did to other shifts, and hasn't come in yet, stays as it is
      const selection = Object.entries(concepts).map(([shiftId, worker_ids]) => ({
        shift_id: Number(shiftId),
        worker_ids,
      }))
      // they may have made the same choice
      if (selection.length) await save({ selection })
      return true
    } catch (error) {
      feedback?.showError(error)
      return false
    } finally {
      setIsSaving(false)
    }
  }
}
