/*
 * Shows the reputation of a location as a single card in a dashboard grid.
 */
import { ReputationCard } from '@/blocks/people/ReputationCard'
import type { Location } from '@/domain/records/people'
import { DashboardGrid } from '@/ui/grid/DashboardGrid'

export const LocationReputationTab = ({ location }: { location: Location }) => (
  <DashboardGrid>
    <ReputationCard model={location} modelType="Location" />
  </DashboardGrid>
)
