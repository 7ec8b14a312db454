/*
 * Shows the workers of a pool as cards with their roles, each linked to that worker's page.
 */
import { WorkerCardsGrid } from '@/blocks/workers/WorkerCardsGrid'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { usePoolWithWorkers } from '@/domain/pools/poolMembers'
import type { Pool } from '@/domain/records/planning'

export const PoolWorkersPage = ({ pool }: { pool: Pool }) => (
  <WorkerCardsGrid
    showRoles
    workers={usePoolWithWorkers(pool).workers}
    uri={(id) => staffRoutes.workers.show(id).$}
  />
)
