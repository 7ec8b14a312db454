import { useMemo } from 'react'
import { useAuthContext } from '@/core/auth/context'
import { isStaffUser } from '@/core/auth/user'
import { useSyncResource } from '@/core/store/readers'
import { isOfferedToMember } from '@/domain/pools/poolShifts'
import type { Worker } from '@/domain/records/people'
import type { Shift } from '@/domain/records/shifts'
import { useOpenShifts } from '@/domain/shifts/useShifts'
import { useSyncFilteredModels } from '@/domain/store/useSyncFilteredModels'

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
    const calls = shiftAlerts.filter(({ recipients }) => recipients?.some(isWorkers))
    const asked = new Set([
      ...calls.flatMap(({ shift_ids }) => shift_ids),
      ...optations.map(({ shift_id }) => shift_id),
    ])
    return openShifts.filter((shift) => asked.has(shift.id) || isOfferedToMember(shift, ownPools))
  }, [isStaff, openShifts, optations, shiftAlerts, pools, workerId])
}
