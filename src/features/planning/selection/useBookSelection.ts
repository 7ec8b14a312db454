/*
 * Gives a function that hands the current selection to the board's own onBook, or else leaves the
 * board for the booking page.
 */
import { usePlanning } from '../board/planningContext'
import { useLeaveBoard } from './useLeaveBoard'
import { usePlanningSelection } from './usePlanningSelection'

/** Takes the selection on to booking. */
export function useBookSelection(): () => Promise<void> {
  const { onBook } = usePlanning()
  const { selection } = usePlanningSelection()
  const { book } = useLeaveBoard()
  return async () => {
    await (onBook ?? book)(selection)
  }
}
