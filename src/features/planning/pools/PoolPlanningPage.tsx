/*
 * Shows the planning board for a pool on a bare page, inside the provider that gives the board the
 * pool's data. Pools of another type than Planning get the not-found page, but only after the
 * title hooks, since hooks have to run in the same order on every render.
 */
import { usePoolTitle } from '@/domain/labels/PoolLabel'
import type { Pool } from '@/domain/records/planning'
import { MobileUnfriendlyGate } from '@/shell/dataviews/timetable/MobileUnfriendlyGate'
import { Page } from '@/shell/page/Page'
import { NotFoundPage } from '@/shell/routes/NotFoundPage'
import { usePageTitle } from '@/shell/routes/usePageTitle'
import { PlanningBoard } from '../board/PlanningBoard'
import { PoolPlanningProvider } from './PoolPlanningProvider'

export function PoolPlanningPage({ pool }: { pool: Pool }) {
  const title = usePageTitle('pools.planning', { pool: usePoolTitle(pool).full })
  if (pool.pool_type !== 'Planning') return <NotFoundPage />
  return (
    <Page type="Bare" title={title ?? undefined}>
      <PoolPlanningProvider pool={pool}>
        <MobileUnfriendlyGate>
          <PlanningBoard />
        </MobileUnfriendlyGate>
      </PoolPlanningProvider>
    </Page>
  )
}
