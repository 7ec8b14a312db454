/*
 * Lists the placements at a location, with rows that link to the placement's page under
 * administration.
 */
import { PlacementsTable } from '@/blocks/placements/PlacementsTable'
import { staffRoutes } from '@/core/routes/staffRoutes'
import type { Location } from '@/domain/records/people'

export const LocationPlacementsTab = ({ location }: { location: Location }) => (
  <PlacementsTable
    location={location}
    linkTo={({ id }) => staffRoutes.administration.placements.show(id).$}
  />
)
