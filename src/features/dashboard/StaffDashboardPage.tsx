/*
 * Puts the items of the staff dashboard in their order on one grid page.
 */
import { useToday } from '@/core/dates/useToday'
import { GridPage } from '@/shell/page/GridPage'
import { DashboardWarnings } from './DashboardWarnings'
import { PlannerStatsGridItem } from './PlannerStatsGridItem'
import { PlanningPoolsGridItem, WorkerPoolsGridItem } from './PoolsGridItems'
import { RecentOptationsGridItem } from './RecentOptationsGridItem'

/** Where staff begin their day. */
export function StaffDashboardPage() {
  // The result is not used: a redraw from here redraws the items too, and PlannerStatsGridItem
  // reads the clock only when drawn.
  useToday()
  return (
    <GridPage>
      <DashboardWarnings />
      <PlannerStatsGridItem />
      <PlanningPoolsGridItem />
      <WorkerPoolsGridItem />
      <RecentOptationsGridItem />
    </GridPage>
  )
}
