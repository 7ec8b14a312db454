/*
 * Shows a pool's card in a grid, followed by a summary of its latest availability request when
 * there is one. On touch or small screens the view switch stands above the card, with `edit` as
 * its current view, just as in the header that `PoolPage` fills.
 */
import type { Pool } from '@/domain/records/planning'
import { DashboardGrid } from '@/ui/grid/DashboardGrid'
import { DashboardGridItem } from '@/ui/grid/DashboardGridItem'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { AvailabilityRequestSummary } from '../availability-requests/AvailabilityRequestSummary'
import { useLatestAvailabilityRequest } from '../availability-requests/latestRequest'
import { PoolCard } from './PoolCard'
import { PoolViewSwitch } from './PoolViewSwitch'

export function PoolOverviewPage({ pool }: { pool: Pool }) {
  const request = useLatestAvailabilityRequest(pool)
  // where the page has no header to hold it
  const showsSwitch = useIsTouchOrSmallScreen()
  return (
    <DashboardGrid>
      <DashboardGridItem basic unpadded>
        {showsSwitch && <PoolViewSwitch pool={pool} currentView="edit" />}
        <PoolCard pool={pool} />
      </DashboardGridItem>
      {request && <AvailabilityRequestSummary request={request} />}
    </DashboardGrid>
  )
}
