/*
 * Shows a client's placements in the shared table, where each links to its page under
 * administration.
 */
import { PlacementsTable } from '@/blocks/placements/PlacementsTable'
import { staffRoutes } from '@/core/routes/staffRoutes'
import type { Client } from '@/domain/records/people'

export const ClientPlacementsTab = ({ client }: { client: Client }) => (
  <PlacementsTable client={client} linkTo={({ id }) => staffRoutes.administration.placements.show(id).$} />
)
