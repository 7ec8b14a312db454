import { useAtom } from 'jotai'
import { useCallback, useMemo } from 'react'
import { usePlanning } from '../board/planningContext'
import { listChangedConcepts, listSelectedCells } from './selectionRules'

/** The whole selection; its reader is drawn anew at every change. */
export function usePlanningSelection() {
  const { shifts, atoms } = usePlanning()
  const [selection, setSelection] = useAtom(atoms.selectionAtom)
  const changedConcepts = useMemo(() => listChangedConcepts(selection, shifts), [selection, shifts])
  return {
    selection,
    /** What there is to save. */
    changedConcepts,
    selectionIsDirty: Object.keys(changedConcepts).length > 0,
    numberOfSelectedCells: listSelectedCells(selection).length,
    clearSelection: useCallback(() => setSelection({}), [setSelection]),
  }
}
