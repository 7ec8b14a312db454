/*
 * Narrows the board's selection to one cell, so that a choice made elsewhere gives this reader the
 * same value as before.
 */
import { selectAtom } from 'jotai/utils'
import { useMemo } from 'react'
import { usePlainAtomValue } from '@/core/util/usePlainAtomValue'
import type { RecordId } from '@/domain/records/values'
import { usePlanning } from '../board/planningContext'
import type { PlanningSelectionCell } from './selection'

interface CellIds {
  shiftId: RecordId
  workerId: RecordId
}

/** The selected cell of a worker on a shift; nothing when it isn't selected. */
export function usePlanningCellSelection({ shiftId, workerId }: CellIds): PlanningSelectionCell | undefined {
  const { selectionAtom } = usePlanning().atoms
  // Each call of selectAtom with a new selector makes a new atom, so the memo keeps one for as
  // long as the ids stay.
  const cellAtom = useMemo(
    () =>
      selectAtom(selectionAtom, (selection) =>
        selection[shiftId]?.find((cell) => cell.workerId === workerId),
      ),
    [selectionAtom, shiftId, workerId],
  )
  return usePlainAtomValue(cellAtom)
}
