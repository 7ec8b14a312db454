import { useAtomValue } from 'jotai'
import { usePlanning } from '../board/planningContext'

/** The row and column that the user is at; null outside the grid. */
export const usePlanningCursor = () => useAtomValue(usePlanning().atoms.cursorPositionAtom)
