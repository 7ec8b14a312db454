import { useActionSteps } from '@/core/actions/useActionSteps'
import { useQueryParam } from '@/core/query/useQueryParam'
import { encodeBookingSelection } from '@/core/routes/bookingSelection'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { withBoardDay } from '@/domain/cells/shiftPlanningUri'
import { usePlanning } from '../board/planningContext'
import { useSaveSelection } from './saveSelection'
import type { PlanningSelection } from './selection'
import { hasAllChanges } from './selectionRules'
import { usePlanningSelection } from './usePlanningSelection'

/**
 * Ways from the board to what is done with its shifts. All that was chosen ends with the board, so it is saved
 * as concept first; where that fails, the board stays, unless the booking takes everything along.
 */
export function useLeaveBoard() {
  const { changedConcepts, numberOfChanges } = usePlanningSelection()
  const save = useSaveSelection()
  const { startFromHere } = useActionSteps()
  const { planningPool } = usePlanning()
  const [day] = useQueryParam({ name: 'datum' })

  async function leaveFor(path: string, booked: PlanningSelection = {}): Promise<void> {
    const goTo = startFromHere()
    const isSaved = numberOfChanges === 0 || (await save())
    if (isSaved || hasAllChanges(booked, changedConcepts)) goTo(withBoardDay(path, day))
  }

  return {
    leaveFor,
    book: (selection: PlanningSelection) =>
      leaveFor(staffRoutes.shifts.book(encodeBookingSelection(selection), planningPool?.id), selection),
  }
}
