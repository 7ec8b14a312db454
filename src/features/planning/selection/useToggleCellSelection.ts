import { useSetAtom } from 'jotai'
import { useCallback } from 'react'
import type { PlanningWorker } from '@/domain/planning/planningWorker'
import { type PlanningCursor, type PlanningShift, usePlanning } from '../board/planningContext'
import type { SelectionModeHolder } from './selection'
import { toggleCell } from './selectionRules'

/** By its records, or by its place on the board. */
export type PlanningCellReference = { shift: PlanningShift; worker: PlanningWorker } | PlanningCursor

/** Selects or deselects a cell as its gesture's mode holder says; what isn't possible is passed over. */
export function useToggleCellSelection(): (cell: PlanningCellReference, mode: SelectionModeHolder) => void {
  const { shifts, workers, atoms } = usePlanning()
  const setSelection = useSetAtom(atoms.selectionAtom)
  return useCallback(
    (cell, mode) => {
      const shift = 'shift' in cell ? cell.shift : shifts[cell.column]
      const worker = 'worker' in cell ? cell.worker : workers[cell.row]
      if (!shift || !worker) return
      const isBlocked = worker.blocked_shifts.some(({ shift_id }) => shift_id === shift.id)
      setSelection((selection) => toggleCell(selection, { shift, workerId: worker.id, isBlocked, mode }))
    },
    [shifts, workers, setSelection],
  )
}
