import { PlacementsTable } from '@/blocks/placements/PlacementsTable'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { Page } from '@/shell/page/Page'

/** All placements of the agency. */
export const PlacementsIndexPage = () => (
  <Page type="Table">
    <PlacementsTable
      includeAutomaticPlacements
      linkTo={({ id }) => staffRoutes.administration.placements.show(id).$}
    />
  </Page>
)
