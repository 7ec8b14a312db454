import type { Pool } from '@/domain/records/planning'
import type { Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'

interface ShiftAndPool {
  shift: Pick<Shift, 'client_id' | 'location_id' | 'role_id'>
  pool: Pick<Pool, 'client_ids' | 'location_ids' | 'role_ids'>
}

type MemberPool = Pick<Pool, 'id' | 'pool_type' | 'client_ids' | 'location_ids'>

/** Whether the worker who is in these pools is on the blacklist of the shift's client or location. */
export const isUnwantedFor = (
  { client_id, location_id }: Pick<Shift, 'client_id' | 'location_id'>,
  pools: readonly MemberPool[],
): boolean =>
  pools.some(
    ({ pool_type, client_ids, location_ids }) =>
      pool_type === 'Blacklist' && (client_ids?.includes(client_id) || location_ids?.includes(location_id)),
  )

/** Whether a shift is offered to the worker who is in these pools, and no others. */
export const isOfferedToMember = (shift: Shift, pools: readonly MemberPool[]): boolean =>
  (shift.audience !== 'Pool' || pools.some(({ id }) => id === shift.audience_pool_id)) &&
  !isUnwantedFor(shift, pools)

/** Whether a shift falls within a pool's clients, locations and roles; an empty list lets none through. */
export const shiftMatchesPool = ({ shift, pool }: ShiftAndPool): boolean =>
  (pool.client_ids?.includes(shift.client_id) ?? true) &&
  (pool.location_ids?.includes(shift.location_id) ?? true) &&
  (pool.role_ids?.includes(shift.role_id) ?? true)

/** The roles whose shifts a board shows; undefined for all. A pool's own count also once one of them is deleted. */
export const listShownRoleIds = ({
  planningPool,
  roles,
}: {
  planningPool?: Pick<Pool, 'role_ids'>
  roles?: readonly { id: RecordId }[]
}): readonly RecordId[] | undefined =>
  planningPool?.role_ids?.length ? planningPool.role_ids : roles?.map(({ id }) => id)
