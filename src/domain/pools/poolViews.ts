import type { UserInterfaceFlags } from '@/core/auth/user'
import { staffRoutes } from '@/core/routes/staffRoutes'
import type { Pool } from '@/domain/records/planning'

/** The ways to look at a pool: on the planning board, in the roster, or on its own page. */
export type PoolView = NonNullable<UserInterfaceFlags['last_used_pool_view']>

/** Where a pool opens for someone who last worked in the given view; workers have a roster only. */
export function getPoolPath({ id, pool_type }: Pick<Pool, 'id' | 'pool_type'>, lastView: PoolView): string {
  const { pools } = staffRoutes
  if (pool_type === 'Workers' || lastView === 'roster') return pools.roster(id)
  return lastView === 'planning' ? pools.planning(id) : pools.show(id).$
}
