/*
 * Narrows the open shifts in the store down to those that concern one worker. Workers get the list
 * as it stands, while for staff it is filtered by the worker's active answers, pools and call-ups.
 * The result is memoised, so it is only worked out again when one of those sources changes.
 */
import { useMemo } from 'react'
import { useAuthContext } from '@/core/auth/context'
import { isStaffUser } from '@/core/auth/user'
import { useSyncResource } from '@/core/store/readers'
import { isOfferedToMember, isUnwantedFor } from '@/domain/pools/poolShifts'
import type { Worker } from '@/domain/records/people'
import type { Shift, ShiftAlert } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { useOpenShifts } from '@/domain/shifts/useShifts'
import { useSyncFilteredModels } from '@/domain/store/useSyncFilteredModels'

/** The shifts that a worker was called up for. */
export const listCalledShiftIds = (shiftAlerts: readonly ShiftAlert[], workerId: RecordId): Set<RecordId> =>
  new Set(
    shiftAlerts
      .filter(({ recipients }) => recipients?.some(({ worker_id }) => worker_id === workerId))
      .flatMap(({ shift_ids }) => shift_ids),
  )

/** The open shifts that a worker may respond to. Workers get no others; staff have them all. */
export function useOfferedShifts({ id: workerId }: Worker): Shift[] {
  const isStaff = isStaffUser(useAuthContext()?.user)
  const openShifts = useOpenShifts()
  const optations = useSyncFilteredModels('optations', { worker_id: workerId, status: 'Active' })
  const shiftAlerts = useSyncResource('shiftAlerts')
  const pools = useSyncResource('pools')
  return useMemo(() => {
    if (!isStaff) return openShifts
    const isWorkers = ({ worker_id }: { worker_id: number }) => worker_id === workerId
    const ownPools = pools.filter(({ members }) => members?.some(isWorkers))
    // Holds the ids from every call-up that names the worker, whichever came first.
    const called = listCalledShiftIds(shiftAlerts, workerId)
    const answered = new Set(optations.map(({ shift_id }) => shift_id))
    // An answered shift stays in the list whatever the pools say, so the answer can still be seen
    // and changed. A call-up is weaker: it only counts while `isUnwantedFor` doesn't rule the
    // shift out.
    return openShifts.filter(
      (shift) =>
        answered.has(shift.id) ||
        isOfferedToMember(shift, ownPools) ||
        // a blacklist also counts for who was called up before
        (called.has(shift.id) && !isUnwantedFor(shift, ownPools)),
    )
  }, [isStaff, openShifts, optations, shiftAlerts, pools, workerId])
}
