/*
 * Builds the menu that hangs from the button of a shift column, from the shift itself and the
 * workers now selected on it. Some entries depend on that selection or on whether an inspector is
 * at hand, and are left out otherwise. Choosing an entry either acts on the selection, opens the
 * inspector, or goes through the hook for leaving the board. The header above the entries tells
 * for whom the shift is meant and how it is handled.
 */
import { pick } from 'es-toolkit'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useSyncModel } from '@/core/store/readers'
import { labelled } from '@/core/text/labelled'
import { compact } from '@/core/util/lists'
import { PoolType } from '@/domain/enums/people'
import { ShiftAudience, ShiftFlowPreset } from '@/domain/enums/shifts'
import type { Shift } from '@/domain/records/shifts'
import { useShiftInspectorDialog } from '@/shell/shiftInspector'
import { modelIcons } from '@/ui/icons/modelIcons'
import { AnchoredMenu } from '@/ui/menus/AnchoredMenu'
import { MenuHeader } from '@/ui/menus/MenuHeader'
import type { MenuEntry } from '@/ui/menus/menuEntries'
import { getEnumIcon } from '@/ui/primitives/EnumValueIcon'
import { PlainHeading } from '@/ui/primitives/text/PlainHeading'
import type { PlanningShift } from '../board/planningContext'
import { useLeaveBoard } from '../selection/useLeaveBoard'
import { usePlanningSelection } from '../selection/usePlanningSelection'
import { useSelectedWorkerIdsOfShift } from './useSelectedWorkerIdsOfShift'

interface ShiftColumnMenuProps {
  shift: PlanningShift
  /**
   * Null until the button has been mounted; the menu is placed against this element.
   */
  button: HTMLElement | null
  onClose: () => void
}

/** What can be done with a shift and the workers who are selected on it. */
export function ShiftColumnMenu({ shift, button, onClose }: ShiftColumnMenuProps) {
  const { t, word } = useI18n('modules.planning.shifts.actions')
  const inspector = useShiftInspectorDialog()
  const workerIds = useSelectedWorkerIdsOfShift(shift.id)
  const { selection, clearShift } = usePlanningSelection()
  const { leaveFor, book } = useLeaveBoard()
  const { shifts } = staffRoutes
  // Shared by the two entries that act on the selected workers, so both show the same count.
  const meta = [
    { key: 'workers', icon: 'calendar' as const, label: word('x-workers', { count: workerIds.length }) },
  ]

  // A condition that isn't met puts a falsy value in the list, and compact takes it out. With no
  // workers selected, neither deselecting nor booking is offered.
  const items = compact<MenuEntry>([
    <ShiftMenuHeader key="header" shift={shift} />,
    inspector && {
      key: 'show-inspector',
      icon: modelIcons.shiftInspector.icon,
      label: t('show-inspector'),
      // Nothing waits for the result; void marks that as intended.
      onAction: () => void inspector.showInspector(shift.id),
    },
    '-',
    workerIds.length > 0 && {
      key: 'deselect-all-shifts',
      icon: 'square',
      variant: 'secondary',
      label: t('deselect-all-shifts'),
      meta,
      onAction: () => clearShift(shift.id),
    },
    '-',
    {
      key: 'edit-shift',
      icon: 'pencil',
      label: t('edit-shift'),
      // The route takes a list of ids, hence the array around a single one.
      onAction: () => leaveFor(shifts.edit([shift.id])),
    },
    {
      key: 'cancel-shift',
      icon: 'trash',
      label: t('cancel-shift'),
      onAction: () => leaveFor(shifts.cancel([shift.id])),
    },
    workerIds.length > 0 && {
      key: 'book-now',
      icon: modelIcons.booking.icon,
      variant: 'success',
      label: t('book-now'),
      meta,
      // Books this column alone: with shifts 7 and 8 both in the selection, the menu of 7 passes
      // on just the entry of 7.
      onAction: () => book(pick(selection, [shift.id])),
    },
  ])
  return <AnchoredMenu anchor={button} placement="bottom-center" items={items} onClose={onClose} />
}

/**
 * The audience is shown unless the preset is Planner; the preset itself is shown in either case.
 */
function ShiftMenuHeader({ shift }: { shift: Shift }) {
  const { word } = useI18n()
  const { formatDate } = useLocale()
  const presetTitle = useEnumLabel(ShiftFlowPreset)
  const audienceTitle = useAudienceTitle(shift)
  const { audience, flow_preset } = shift
  return (
    <MenuHeader
      labels={compact([
        flow_preset !== 'Planner' && {
          key: 'audience',
          icon: getEnumIcon(ShiftAudience, audience),
          label: labelled(word('audience'), audienceTitle),
        },
        {
          key: 'flow-preset',
          icon: getEnumIcon(ShiftFlowPreset, flow_preset),
          label: presetTitle(flow_preset),
        },
      ])}
    >
      <PlainHeading element="h4" color="inherit">
        {formatDate(shift.date, 'cccc d MMMM')}
      </PlainHeading>
    </MenuHeader>
  )
}

/** The pool's title, or what kind of pool it is. */
function useAudienceTitle({ audience, audience_pool_id }: Shift): string {
  const titleOf = useEnumLabel(ShiftAudience)
  const typeTitle = useEnumLabel(PoolType)
  // Read before the check on the audience, because hooks must run in the same order on every
  // render.
  const pool = useSyncModel('pools', audience_pool_id)
  // Also covers a pool that isn't found in the store: the general name of the audience is shown
  // then.
  if (audience !== 'Pool' || !pool) return titleOf(audience)
  // An empty title counts as none, which is why this is || and not ??.
  return pool.title || typeTitle(pool.pool_type)
}
