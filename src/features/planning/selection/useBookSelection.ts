import { useHistory } from '@/core/router/context'
import { encodeBookingSelection } from '@/core/routes/bookingSelection'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { usePlanning } from '../board/planningContext'
import { usePlanningSelection } from './usePlanningSelection'
import { useSaveSelectionAsConcept } from './useSaveSelectionAsConcept'

/** Takes the selection on to booking. */
export function useBookSelection(): () => Promise<void> {
  const { onBook } = usePlanning()
  const { selection, selectionIsDirty } = usePlanningSelection()
  const save = useSaveSelectionAsConcept()
  const history = useHistory()

  return async () => {
    if (onBook) {
      await onBook(selection)
      return
    }
    if (selectionIsDirty) await save()
    history.push(staffRoutes.shifts.book(encodeBookingSelection(selection)))
  }
}
