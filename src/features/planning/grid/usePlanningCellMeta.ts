import { useAtom } from 'jotai'
import { usePlanning } from '../board/planningContext'

/** Which amount selected cells show, null for none, and its setter. */
export const usePlanningCellMeta = () => useAtom(usePlanning().atoms.cellMetaAtom)
