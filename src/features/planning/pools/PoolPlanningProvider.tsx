/*
 * Turns a pool into the locations and roles for the planning provider, and passes the pool itself
 * along. A pool of another type than Planning gets an error notice in place of the children.
 */
import type { ReactNode } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { Pool } from '@/domain/records/planning'
import { Callout } from '@/ui/primitives/notices/Callout'
import { PlanningProvider } from '../board/PlanningProvider'
import { usePoolLocations } from './usePoolLocations'

interface PoolPlanningProviderProps {
  pool: Pool
  children: ReactNode
}

/** The planning board's model, for the shifts of a pool. */
export function PoolPlanningProvider({ pool, children }: PoolPlanningProviderProps) {
  const t = useBundleTranslator('modules.pools.planning')
  const locations = usePoolLocations(pool)
  if (pool.pool_type !== 'Planning') return <Callout error title={t('not-a-planning-pool')} margin={3} />
  // An empty list of roles is passed as undefined, just like a missing one.
  return (
    <PlanningProvider
      locations={locations}
      roles={pool.roles?.length ? pool.roles : undefined}
      planningPool={pool}
    >
      {children}
    </PlanningProvider>
  )
}
