/*
 * Works out how a worker stands to a shift: the answers come from the lists of the shift, blocks
 * and availability from those of the worker. The grid and the badges both read this result, so
 * they agree on the same cell.
 */
import type { PlanningCellIsBlockedReason, PlanningWorker } from '@/domain/planning/planningWorker'
import type { Optation } from '@/domain/records/people'
import type { PlanningShift } from '../board/planningContext'

/** What there is between a worker and a shift. */
export interface PlanningCellInfo {
  optation?: Optation
  cancelledOptation?: Optation
  isBlocked?: PlanningCellIsBlockedReason
  /**
   * All three flags are false when the worker's lists do not name the shift. Partly available is
   * set only when fully available is not.
   */
  isAvailable: boolean
  isUnavailable: boolean
  isPartlyAvailable: boolean
}

export function getCellInfo(worker: PlanningWorker, shift: PlanningShift): PlanningCellInfo {
  const isOfWorker = ({ worker_id }: Optation) => worker_id === worker.id
  const isAvailable = worker.available_shift_ids.includes(shift.id)
  const optation = shift.activeOptations.find(isOfWorker)
  return {
    optation,
    // who took an answer back can answer again: the last word counts
    cancelledOptation: optation ? undefined : shift.cancelledOptations.findLast(isOfWorker),
    isBlocked: worker.blocked_shifts.find(({ shift_id }) => shift_id === shift.id)?.reason,
    isAvailable,
    isUnavailable: worker.unavailable_shift_ids.includes(shift.id),
    isPartlyAvailable: !isAvailable && worker.partly_available_shift_ids.includes(shift.id),
  }
}
