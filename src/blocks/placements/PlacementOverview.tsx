/*
 * Shows a placement in a grid of two items: its terms, and its worked shifts per week. The terms
 * come from the synced record where the store has one, else from the prop, while the shifts come
 * only from the prop.
 */
import { WorkedShiftsPerWeek } from '@/blocks/shifts/summaries/WorkedShiftsPerWeek'
import { useToday } from '@/core/dates/useToday'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncModel } from '@/core/store/readers'
import type { Placement } from '@/domain/records/shifts'
import { DashboardGrid } from '@/ui/grid/DashboardGrid'
import { DashboardGridItem } from '@/ui/grid/DashboardGridItem'
import { PlacementGridItem } from './PlacementGridItem'

interface PlacementOverviewProps {
  /** With its shifts. */
  placement: Placement
  allShiftsUri?: string
}

/** What is agreed in a placement, and what was worked in it. */
export function PlacementOverview({ placement, allShiftsUri }: PlacementOverviewProps) {
  const { t } = useI18n('modules.placements.details')
  const stored = useSyncModel('placements', placement.id)
  const today = useToday()
  // A booked shift counts as worked only once its day is past: one on 12 June counts from 13 June,
  // a declared one at once.
  const workedShifts = placement.shifts?.filter(
    ({ status, date }) => status === 'Declared' || (status === 'Booked' && date < today),
  )
  return (
    <DashboardGrid>
      <PlacementGridItem placement={stored ?? placement} />
      <DashboardGridItem title={t('worked-shifts')} icon="calendar-check">
        <WorkedShiftsPerWeek shifts={workedShifts ?? []} allShiftsUri={allShiftsUri} />
      </DashboardGridItem>
    </DashboardGrid>
  )
}
