import { uniq } from 'es-toolkit'
import { useCallback } from 'react'
import { useAuthContext } from '@/core/auth/context'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useSyncResources } from '@/core/store/readers'
import { getShiftPlanningUri } from '@/domain/cells/shiftPlanningUri'
import type { Location } from '@/domain/records/people'
import type { Pool } from '@/domain/records/planning'
import type { ShiftBatch } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'

interface DestinationSources {
  pools: readonly Pool[]
  locations: readonly Pick<Location, 'id' | 'client_id'>[]
}

const holdsAll = (limit: readonly RecordId[] | null | undefined, ids: readonly RecordId[]) =>
  !limit || ids.every((id) => limit.includes(id))

/** Where staff plan the shifts of a batch: in a pool that all of them belong to, or else by their place. */
export function findBatchPlanning(
  { shift_attributes, shifts }: ShiftBatch,
  { pools, locations }: DestinationSources,
): string {
  const { job_id, location_id, role_id } = shift_attributes
  const locationIds = location_id ? [location_id] : uniq(shifts.map((shift) => shift.location_id))
  const roleIds = role_id ? [role_id] : uniq(shifts.map((shift) => shift.role_id))
  const clientIds = locationIds.map((id) => locations.find((each) => each.id === id)?.client_id ?? 0)
  // the rows come in the order in which their dates were picked
  const [datum] = shifts.map(({ date }) => date).sort()
  const pool = pools.find(
    ({ pool_type, ...limits }) =>
      pool_type === 'Planning' &&
      holdsAll(limits.location_ids, locationIds) &&
      holdsAll(limits.client_ids, clientIds) &&
      holdsAll(limits.role_ids, roleIds),
  )
  if (pool) return `${staffRoutes.pools.planning(pool.id)}?datum=${datum}`
  return staffRoutes.shifts.planning({ locatie: locationIds[0], rol: roleIds[0], vacature: job_id, datum })
}

/** Gives where to go on with shifts that were just made: to their planning, or a client to its request. */
export function useShiftBatchDestination(): (batch: ShiftBatch) => string {
  const isClient = useAuthContext()?.user?.type === 'Client'
  const { pools, locations } = useSyncResources('pools', 'locations')
  return useCallback(
    (batch) => {
      if (!isClient) return findBatchPlanning(batch, { pools, locations })
      // a batch of several places has them on its shifts
      return getShiftPlanningUri({ ...batch.shifts[0], ...batch.shift_attributes }, 'Client')
    },
    [isClient, pools, locations],
  )
}
