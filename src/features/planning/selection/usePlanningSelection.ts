import { useAtom, useAtomValue } from 'jotai'
import { useCallback, useMemo } from 'react'
import type { RecordId } from '@/domain/records/values'
import { usePlanning } from '../board/planningContext'
import { countChanges, listChangedConcepts, listSelectedCells } from './selectionRules'

/** The whole selection; its reader is drawn anew at every change. */
export function usePlanningSelection() {
  const { shifts, atoms } = usePlanning()
  const [selection, setSelection] = useAtom(atoms.selectionAtom)
  const left = useAtomValue(atoms.leftChoicesAtom)
  const changes = useMemo(() => {
    const all = [...shifts, ...left.shifts]
    const changedConcepts = listChangedConcepts({ ...left.selection, ...selection }, all)
    return { changedConcepts, numberOfChanges: countChanges(changedConcepts, all) }
  }, [selection, shifts, left])
  return {
    selection,
    /** What there is to save, also of other periods. */
    ...changes,
    numberOfSelectedCells: listSelectedCells(selection).length,
    clearSelection: useCallback(() => setSelection({}), [setSelection]),
    /** Also takes off who isn't on the board any more. */
    clearShift: useCallback(
      (shiftId: RecordId) => setSelection((current) => ({ ...current, [shiftId]: [] })),
      [setSelection],
    ),
  }
}
