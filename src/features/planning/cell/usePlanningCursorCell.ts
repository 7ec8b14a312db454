import { useSyncModel } from '@/core/store/readers'
import { type PlanningCursor, usePlanning } from '../board/planningContext'
import { usePlanningCursor } from './usePlanningCursor'

/** The worker and the shift of a cell, and what keeps them apart. */
export function usePlanningCell(cursor: PlanningCursor | null) {
  const { workers, shifts } = usePlanning()
  const worker = cursor ? workers[cursor.row] : undefined
  const shift = cursor ? shifts[cursor.column] : undefined
  const blockedInfo = worker?.blocked_shifts.find(({ shift_id }) => shift_id === shift?.id)
  const blockedByShift = useSyncModel('shifts', blockedInfo?.other_shift_id)
  return { cursor, worker, shift, blockedInfo, blockedByShift }
}

/** The cell that the user is at. */
export const usePlanningCursorCell = () => usePlanningCell(usePlanningCursor())
