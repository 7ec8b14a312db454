import type { Pool } from '@/domain/records/planning'
import type { Shift } from '@/domain/records/shifts'

interface ShiftAndPool {
  shift: Pick<Shift, 'client_id' | 'location_id' | 'role_id'>
  pool: Pick<Pool, 'client_ids' | 'location_ids' | 'role_ids'>
}

/** Whether a shift is offered to the worker who is in these pools, and no others. */
export const isOfferedToMember = (
  { audience, audience_pool_id, client_id, location_id }: Shift,
  pools: readonly Pick<Pool, 'id' | 'pool_type' | 'client_ids' | 'location_ids'>[],
): boolean =>
  (audience !== 'Pool' || pools.some(({ id }) => id === audience_pool_id)) &&
  !pools.some(
    ({ pool_type, client_ids, location_ids }) =>
      pool_type === 'Blacklist' && (client_ids?.includes(client_id) || location_ids?.includes(location_id)),
  )

/** Whether a shift falls within a pool's clients, locations and roles; an empty list lets none through. */
export const shiftMatchesPool = ({ shift, pool }: ShiftAndPool): boolean =>
  (pool.client_ids?.includes(shift.client_id) ?? true) &&
  (pool.location_ids?.includes(shift.location_id) ?? true) &&
  (pool.role_ids?.includes(shift.role_id) ?? true)
