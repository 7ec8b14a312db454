/*
 * Builds the menu of one worker from the board's shifts, the worker's own lists of shift ids and
 * the current selection. The entries for selecting and deselecting run through one loop that
 * toggles cell by cell, each with a fixed mode. Booking takes this worker's cells out of the whole
 * selection and hands them to the hook for leaving the board. Entries that have no shifts to act
 * on are left out.
 */
import { difference, keyBy, mapValues } from 'es-toolkit'
import { useI18n } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { getWorkerName } from '@/core/titles/personName'
import { compact } from '@/core/util/lists'
import { ColorLabel } from '@/domain/display/ColorLabel'
import { WorkerLabel } from '@/domain/labels/WorkerLabel'
import { type PlanningWorker, PlanningWorkerCategory } from '@/domain/planning/planningWorker'
import type { RecordId } from '@/domain/records/values'
import { modelIcons } from '@/ui/icons/modelIcons'
import { AnchoredMenu } from '@/ui/menus/AnchoredMenu'
import { MenuHeader } from '@/ui/menus/MenuHeader'
import type { MenuEntry } from '@/ui/menus/menuEntries'
import { usePlanning } from '../board/planningContext'
import { useLeaveBoard } from '../selection/useLeaveBoard'
import { usePlanningSelection } from '../selection/usePlanningSelection'
import { useSelectedShiftIdsOfWorker } from '../selection/useSelectedShiftIdsOfWorker'
import { useToggleCellSelection } from '../selection/useToggleCellSelection'

interface PlanningWorkerMenuProps {
  worker: PlanningWorker
  button: HTMLElement | null
  onClose: () => void
}

/** Selects and deselects many of a worker's shifts at once. */
export function PlanningWorkerMenu({ worker, button, onClose }: PlanningWorkerMenuProps) {
  const { t, word } = useI18n('modules.planning.workers.actions')
  const { shifts, containsShiftsWithOverlap } = usePlanning()
  const toggleCell = useToggleCellSelection()
  const selectedIds = useSelectedShiftIdsOfWorker(worker.id)
  const { selection } = usePlanningSelection()
  const { book } = useLeaveBoard()
  const blockedIds = worker.blocked_shifts.map(({ shift_id }) => shift_id)
  // With shifts 1, 2 and 3 on the board and 2 blocked, this gives 1 and 3.
  const possibleIds = difference(
    shifts.map(({ id }) => id),
    blockedIds,
  )
  // someone may work elsewhere by now
  const optatedIds = difference(worker.optated_shift_ids, blockedIds)

  // Ids without a shift on the board are passed over. The toggle hook updates the selection from
  // its current value, so the calls in one loop build on each other instead of overwriting.
  function toggleAll(shiftIds: readonly RecordId[], mode: 'Select' | 'Deselect') {
    // Looks shifts up by id once, rather than searching the list for each id.
    const shiftsById = keyBy(shifts, ({ id }) => id)
    for (const id of shiftIds) {
      const shift = shiftsById[id]
      // Each cell gets a holder with its mode already filled in, unlike a drag, which starts with
      // an empty one.
      if (shift) toggleCell({ shift, worker }, { current: mode })
    }
  }

  // Shows the number of shifts beside an entry, counted from the same ids the entry acts on.
  const describeShifts = (shiftIds: readonly RecordId[]) => [
    { key: 'shifts', icon: 'calendar' as const, label: word('x-shifts', { count: shiftIds.length }) },
  ]
  // The key doubles as the translation key of the label, so renaming one means renaming the other.
  const select = (key: string, icon: 'check-square' | typeof modelIcons.optation.icon, ids: RecordId[]) => ({
    key,
    icon,
    variant: 'secondary' as const,
    label: t(key),
    meta: describeShifts(ids),
    onAction: () => toggleAll(ids, 'Select'),
  })
  const { available_shift_ids } = worker
  // When shifts on the board overlap, selecting many at once isn't offered, since one worker would
  // end up on two at the same time. Deselecting and booking stay.
  const canSelect = !containsShiftsWithOverlap

  // Conditions that fail leave false in the list, which compact takes out.
  const items = compact<MenuEntry>([
    <WorkerMenuHeader key="header" worker={worker} />,
    {
      key: 'view-profile',
      icon: modelIcons.worker.icon,
      variant: 'primary',
      label: t('view-profile', { name: worker.user?.first_name ?? getWorkerName(worker) }),
      uri: staffRoutes.workers.show(worker.id).$,
      openLinkInNewTab: true,
    },
    '-',
    canSelect &&
      optatedIds.length > 0 &&
      select('select-optated-shifts', modelIcons.optation.icon, optatedIds),
    canSelect &&
      available_shift_ids.length > 0 &&
      select('select-available-shifts', 'check-square', available_shift_ids),
    canSelect && possibleIds.length > 1 && select('select-all-shifts', 'check-square', possibleIds),
    selectedIds.length > 0 && {
      key: 'deselect-all-shifts',
      icon: 'square',
      variant: 'secondary',
      label: t('deselect-all-shifts'),
      meta: describeShifts(selectedIds),
      // Passes the ids that are selected now, so cells of other workers stay as they are.
      onAction: () => toggleAll(selectedIds, 'Deselect'),
    },
    '-',
    selectedIds.length > 0 && {
      key: 'book-now',
      icon: modelIcons.booking.icon,
      variant: 'success',
      label: t('book-now'),
      meta: describeShifts(selectedIds),
      // Every shift keeps its key, also when nothing is left under it. For worker 8, a selection
      // with 8 and 9 on shift 1 and only 9 on shift 2 becomes one cell on shift 1 and an empty
      // list on shift 2.
      onAction: () =>
        book(mapValues(selection, (cells) => cells.filter(({ workerId }) => workerId === worker.id))),
    },
  ])
  return <AnchoredMenu anchor={button} placement="right-start" items={items} onClose={onClose} />
}

function WorkerMenuHeader({ worker }: { worker: PlanningWorker }) {
  const categoryTitle = useEnumLabel(PlanningWorkerCategory)
  // Only the first category gets a label; without categories this is undefined and the label is
  // left out.
  const [category] = worker.categories
  return (
    <MenuHeader
      labels={compact([
        ...worker.worker_pools.map(({ id, title }) => ({
          key: String(id),
          icon: modelIcons.worker.icon,
          label: title,
        })),
        category && {
          key: 'category',
          label: (
            <ColorLabel
              colorIndex={PlanningWorkerCategory.enum[category].colorIndex}
              label={categoryTitle(category)}
            />
          ),
        },
      ])}
    >
      <WorkerLabel worker={worker} />
    </MenuHeader>
  )
}
