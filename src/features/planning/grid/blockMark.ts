import type { PlanningCellIsBlockedReason } from '@/domain/planning/planningWorker'
import type { IconName } from '@/ui/icons/iconNames'
import type { CellColor } from './cellStyles'

const icons: { [reason in PlanningCellIsBlockedReason]?: IconName } = {
  BookingElsewhere: 'lock',
  InConceptElsewhere: 'lock',
  AlreadyBookedAtSameLocation: 'lock',
  WorkerAccountIsNotActive: 'user-slash',
}

/** What a cell shows of the reason why the worker can't be planned. */
export const getBlockMark = (reason: PlanningCellIsBlockedReason): { icon: IconName; color: CellColor } => ({
  icon: icons[reason] ?? 'dash',
  color: reason === 'InConceptElsewhere' ? 'attention' : 'muted',
})
