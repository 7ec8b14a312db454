/*
 * Builds the menu of the whole board from its locations, jobs, shifts and selected cells. Each
 * entry is written in the order in which it is shown, and one whose condition fails becomes a
 * falsy value that compact drops. Alerting, editing and cancelling go through leaveFor with a
 * route made from all shifts of the board, whatever cells are selected; the selection itself
 * matters just for the entry that clears it.
 */
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { compact } from '@/core/util/lists'
import { getJobTitle } from '@/domain/labels/jobTitle'
import type { Location } from '@/domain/records/people'
import type { Job } from '@/domain/records/shifts'
import type { ActionMeta } from '@/ui/actions/action'
import { modelIcons } from '@/ui/icons/modelIcons'
import { usePanelsLayout } from '@/ui/layout/panelsLayout'
import type { MenuEntry } from '@/ui/menus/menuEntries'
import { useLeaveBoard } from '../../selection/useLeaveBoard'
import { usePlanningSelection } from '../../selection/usePlanningSelection'
import { usePlanning } from '../planningContext'

/** The menu of the board as a whole. */
export function usePlanningBoardActions(): MenuEntry[] {
  const { t, word } = useI18n('modules.planning.toolbar.actions')
  const { locale } = useLocale()
  // Jobs may be absent from the planning; the empty default lets the spread below add no job
  // entries.
  const { locations, jobs = [], shifts } = usePlanning()
  const { numberOfSelectedCells, clearSelection } = usePlanningSelection()
  const { leaveFor } = useLeaveBoard()
  const panels = usePanelsLayout()
  const { clients, jobs: jobRoutes, shifts: shiftRoutes } = staffRoutes
  // Shared by the edit and cancel entries, so the count shown is that of the shifts their routes
  // receive.
  const shiftsMeta: ActionMeta[] = [
    { key: 'shifts', icon: 'calendar', label: word('x-shifts', { count: shifts.length }) },
  ]

  // Several locations give entries with the same label, so the id keeps the keys apart and the
  // meta tells the user which is which.
  const viewLocation = (location: Location): MenuEntry => ({
    key: `location-${location.id}`,
    icon: modelIcons.location.icon,
    label: t('view-location'),
    meta: describeLocation(location),
    uri: clients.locations.show(location.id).$,
    openLinkInNewTab: true,
  })
  const viewJob = (job: Job): MenuEntry => ({
    key: `job-${job.id}`,
    icon: modelIcons.job.icon,
    label: t('view-job'),
    meta: [{ key: 'title', label: getJobTitle(job, locale) }],
    uri: jobRoutes.show(job.id).$,
    openLinkInNewTab: true,
  })

  // Without shifts the alert entry stays in the menu but is disabled, while edit and cancel are
  // left out.
  return compact<MenuEntry>([
    ...locations.map(viewLocation),
    ...jobs.map(viewJob),
    {
      key: 'send-shift-alert',
      icon: modelIcons.shiftAlert.icon,
      label: t('send-shift-alert'),
      isDisabled: !shifts.length,
      onAction: () => leaveFor(shiftRoutes.alerts.create(shifts)),
    },
    '-',
    shifts.length > 0 && {
      key: 'edit-shifts',
      icon: 'pencil',
      label: t('edit-shifts'),
      meta: shiftsMeta,
      onAction: () => leaveFor(shiftRoutes.edit(shifts)),
    },
    shifts.length > 0 && {
      key: 'cancel-shifts',
      icon: 'trash',
      label: t('cancel-shifts'),
      meta: shiftsMeta,
      onAction: () => leaveFor(shiftRoutes.cancel(shifts)),
    },
    '-',
    numberOfSelectedCells > 0 && {
      key: 'deselect-all',
      icon: 'square',
      label: t('deselect-all'),
      meta: [
        { key: 'cells', icon: 'check-square', label: word('x-cells', { count: numberOfSelectedCells }) },
      ],
      onAction: clearSelection,
    },
    panels && {
      key: 'toggle-sidebar',
      icon: panels.isCollapsed ? 'left-from-line' : 'right-to-line',
      label: t(panels.isCollapsed ? 'expand-sidebar' : 'collapse-sidebar'),
      // Icon, label and new value all derive from the same isCollapsed, so the entry does what it
      // says.
      onAction: () => panels.setIsCollapsed(!panels.isCollapsed),
    },
  ])
}

/**
 * A location named like its client is told once: client "Anchor" with location "Anchor" gives
 * client and city. Without a client, the name is compared with undefined and stays.
 */
const describeLocation = ({ client, name, address }: Location): ActionMeta[] =>
  compact([
    client && { key: 'client', icon: modelIcons.client.icon, label: client.name },
    name && name !== client?.name && { key: 'location', icon: modelIcons.location.icon, label: name },
    address && { key: 'city', icon: 'map-marker-alt' as const, label: address.city },
  ])
