import { getPoolPath } from '@/domain/pools/poolViews'
import type { Pool } from '@/domain/records/planning'
import { useUiFlag } from '@/shell/uiFlags'

/** Gives where a pool opens: in the view that the user worked in last. */
export function usePoolLink(): (pool: Pool) => string {
  const [lastView] = useUiFlag('last_used_pool_view')
  return (pool) => getPoolPath(pool, lastView)
}
