import { useStore } from 'jotai'
import { useActionSteps } from '@/core/actions/useActionSteps'
import { useQueryParam } from '@/core/query/useQueryParam'
import { encodeBookingSelection } from '@/core/routes/bookingSelection'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { withBoardDay } from '@/domain/cells/shiftPlanningUri'
import { usePlanning } from '../board/planningContext'
import { useSaveSelection } from './saveSelection'
import type { PlanningSelection } from './selection'
import { hasAllChanges, keepSelected, listSelectedCells } from './selectionRules'
import { usePlanningSelection } from './usePlanningSelection'

/**
 * Ways from the board to what is done with its shifts. All that was chosen ends with the board, so it is saved
 * as concept first; where that fails, the board stays, unless the booking takes everything along.
 */
export function useLeaveBoard() {
  const { changedConcepts, numberOfChanges } = usePlanningSelection()
  const save = useSaveSelection()
  const { startFromHere } = useActionSteps()
  const { atoms, planningPool } = usePlanning()
  const store = useStore()
  const [day] = useQueryParam({ name: 'datum' })

  async function leave(findPath: () => string | undefined, booked: PlanningSelection = {}): Promise<void> {
    const goTo = startFromHere()
    const isSaved = numberOfChanges === 0 || (await save())
    const path = isSaved || hasAllChanges(booked, changedConcepts) ? findPath() : undefined
    if (path) goTo(withBoardDay(path, day))
  }

  /** Nobody is booked who was taken off during the save. */
  function findBookingPath(cells: PlanningSelection): string | undefined {
    const booked = keepSelected(cells, store.get(atoms.selectionAtom))
    return listSelectedCells(booked).length
      ? staffRoutes.shifts.book(encodeBookingSelection(booked), planningPool?.id)
      : undefined
  }

  return {
    leaveFor: (path: string) => leave(() => path),
    book: (selection: PlanningSelection) => leave(() => findBookingPath(selection), selection),
  }
}
