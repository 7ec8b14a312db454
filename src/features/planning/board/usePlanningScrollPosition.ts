import { useAtomValue } from 'jotai'
import { usePlanning } from './planningContext'

/** How far the grid is scrolled. */
export const usePlanningScrollPosition = () => useAtomValue(usePlanning().atoms.scrollPositionAtom)
