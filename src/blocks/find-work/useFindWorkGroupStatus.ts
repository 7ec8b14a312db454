/*
 * Derives one status for a whole group of shifts from the worker's answers, the shifts they have
 * viewed and the call-ups in the store; an answer to a single shift outweighs the rest, and having
 * viewed them all outweighs a call-up.
 */
import { useMemo } from 'react'
import { useSyncResource } from '@/core/store/readers'
import type { ShiftsForWorkerStatus } from '@/domain/enums/shifts'
import { type FindWorkShiftGroup, useFindWork } from '@/domain/find-work/context'
import type { ShiftAlert } from '@/domain/records/shifts'

interface FindWorkGroupStatus {
  status: ShiftsForWorkerStatus
  /** With which the worker was called up for one of the shifts. */
  shiftAlert?: ShiftAlert
  isViewed: boolean
}

/** How far the worker is with a group of shifts. */
export function useFindWorkGroupStatus({ shifts }: FindWorkShiftGroup): FindWorkGroupStatus {
  const { worker, viewedShiftIds } = useFindWork()
  const shiftAlerts = useSyncResource('shiftAlerts')
  const shiftAlert = useMemo(() => {
    const shiftIds = new Set(shifts.map(({ id }) => id))
    // The first match wins when several call-ups concern the group. One without recipients matches
    // nobody.
    return shiftAlerts.find(
      ({ shift_ids, recipients }) =>
        shift_ids.some((id) => shiftIds.has(id)) &&
        recipients?.some(({ worker_id }) => worker_id === worker.id),
    )
  }, [shiftAlerts, shifts, worker.id])
  // A single shift that hasn't been seen makes the group unviewed again.
  const isViewed = shifts.every(({ id }) => viewedShiftIds.includes(id))
  const isOptated = shifts.some(({ optation }) => optation)
  const unanswered = isViewed ? 'Viewed' : shiftAlert ? 'ShiftAlertReceived' : 'New'
  return { status: isOptated ? 'Optated' : unanswered, shiftAlert, isViewed }
}
