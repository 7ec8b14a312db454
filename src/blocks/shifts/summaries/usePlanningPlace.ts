import { useAuthContext } from '@/core/auth/context'
import { useQueryParam } from '@/core/query/useQueryParam'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useOptionalSyncResource } from '@/core/store/readers'
import { getShiftPlanningUri, withBoardDay } from '@/domain/cells/shiftPlanningUri'
import { shiftMatchesPool } from '@/domain/pools/poolShifts'
import type { Shift } from '@/domain/records/shifts'

interface PlanningPlace {
  uri: string
  hasShift: (shift: Shift) => boolean
}

/**
 * Where to go on planning: on the board of the pool that was booked from, else where these shifts are planned; at
 * the day that the board showed.
 */
export function usePlanningPlace(shifts: readonly Shift[]): PlanningPlace | undefined {
  const userType = useAuthContext()?.user?.type
  const [poolId] = useQueryParam({ name: 'pool', castAs: 'number' })
  const [day] = useQueryParam({ name: 'datum' })
  const pool = useOptionalSyncResource('pools').find(({ id }) => id === poolId)
  if (pool) {
    const hasShift = (shift: Shift) => shiftMatchesPool({ shift, pool })
    return { uri: withBoardDay(staffRoutes.pools.planning(pool.id), day), hasShift }
  }
  const [first] = shifts
  if (!first) return undefined
  const findUri = (shift: Shift) => getShiftPlanningUri({ ...shift, date: day }, userType)
  const uri = findUri(first)
  const { location_id, role_id } = first
  // those of several roles come from the board of the location, which leaves out the shifts of jobs
  const isOfBoard = (shift: Shift) => shift.location_id === location_id && !shift.job_id
  if (userType === 'Staff' && shifts.every(isOfBoard) && shifts.some((shift) => shift.role_id !== role_id)) {
    return { uri: staffRoutes.shifts.planning({ locatie: location_id, datum: day }), hasShift: isOfBoard }
  }
  return { uri, hasShift: (shift) => findUri(shift) === uri }
}
