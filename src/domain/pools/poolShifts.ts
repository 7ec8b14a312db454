import type { Pool } from '@/domain/records/planning'
import type { Shift } from '@/domain/records/shifts'

interface ShiftAndPool {
  shift: Pick<Shift, 'client_id' | 'location_id' | 'role_id'>
  pool: Pick<Pool, 'client_ids' | 'location_ids' | 'role_ids'>
}

/** Whether a shift falls within a pool's clients, locations and roles; an empty list lets none through. */
export const shiftMatchesPool = ({ shift, pool }: ShiftAndPool): boolean =>
  (pool.client_ids?.includes(shift.client_id) ?? true) &&
  (pool.location_ids?.includes(shift.location_id) ?? true) &&
  (pool.role_ids?.includes(shift.role_id) ?? true)
