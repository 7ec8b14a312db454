/*
 * Shows a worker's active placements in a dashboard card, each linking to its page under
 * administration. The card disappears only when manual placements are off and the count is zero.
 */
import { usePlacements } from '@/blocks/placements/usePlacements'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import type { Worker } from '@/domain/records/people'
import { useManualPlacementTypes } from '@/shell/topbar/useManualPlacementTypes'
import { DashboardGridItem } from '@/ui/grid/DashboardGridItem'
import { modelIcons } from '@/ui/icons/modelIcons'
import { PlacementsList } from './PlacementsList'

/** What is agreed with a worker for now; nothing where the agency makes no placements by hand, and has none left. */
export function WorkerPlacementsCard({ worker }: { worker: Worker }) {
  const { t } = useI18n('modules.workers.grid-items.placements')
  const { manualPlacementsEnabled } = useManualPlacementTypes()
  // Counted before the early return, as hooks must run on every render. PlacementsList gets the
  // same worker and onlyActive, so the count and the list rest on the same search.
  const { length: count } = usePlacements({ worker, onlyActive: true })
  if (!manualPlacementsEnabled && !count) return null
  return (
    <DashboardGridItem title={t('title')} icon={modelIcons.placement.icon} unpadded>
      <PlacementsList
        worker={worker}
        onlyActive
        linkTo={({ id }) => staffRoutes.administration.placements.show(id).$}
      />
    </DashboardGridItem>
  )
}
