import { RelationshipsCard } from '@/blocks/people/RelationshipsCard'
import { ReputationCard } from '@/blocks/people/ReputationCard'
import type { Worker } from '@/domain/records/people'
import { DashboardGrid } from '@/ui/grid/DashboardGrid'
import { WorkerPoolsCard } from './WorkerPoolsCard'

/** How a worker does, and with whom. */
export const WorkerReputationPage = ({ worker }: { worker: Worker }) => (
  <DashboardGrid>
    <ReputationCard model={worker} modelType="Worker" />
    <WorkerPoolsCard worker={worker} />
    <RelationshipsCard worker={worker} />
  </DashboardGrid>
)
