/*
 * Shows one worker's placements in a table whose rows link to the administration pages.
 */
import { PlacementsTable } from '@/blocks/placements/PlacementsTable'
import { staffRoutes } from '@/core/routes/staffRoutes'
import type { Worker } from '@/domain/records/people'

export const WorkerPlacementsPage = ({ worker }: { worker: Worker }) => (
  <PlacementsTable worker={worker} linkTo={({ id }) => staffRoutes.administration.placements.show(id).$} />
)
