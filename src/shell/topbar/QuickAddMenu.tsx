/*
 * Builds the list of links to the pages where staff create or import records. Each entry carries a
 * uri rather than an action, so choosing one is a matter of navigation. The entry for placements
 * depends on the synced placement types: it is there only if at least one of them allows manual
 * placement.
 */
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { modelIcons } from '@/ui/icons/modelIcons'
import { ActionList, type ActionListEntry } from '@/ui/menus/ActionList'
import { useManualPlacementTypes } from './useManualPlacementTypes'

/** Everything that staff can make, from any page. */
export function QuickAddMenu() {
  const { word } = useI18n()
  const t = useBundleTranslator('staff')
  const { manualPlacementsEnabled } = useManualPlacementTypes()
  // Some of these routes are functions that have to be called, such as shifts.create(), while
  // others, such as workers.create, are passed on as they are.
  const { shifts, workers, clients, jobs, administration } = staffRoutes
  // Kept out of the list below so that it can be spread in between job and contract, or left out
  // without leaving a hole.
  const placement: ActionListEntry = {
    key: 'placement',
    label: word('placement'),
    icon: modelIcons.placement.icon,
    uri: administration.placements.create(),
  }
  const items: ActionListEntry[] = [
    { key: 'shifts', label: word('shifts'), icon: modelIcons.shift.icon, uri: shifts.create() },
    { key: 'worker', label: word('worker'), icon: modelIcons.worker.icon, uri: workers.create },
    { key: 'client', label: word('client'), icon: modelIcons.client.icon, uri: clients.create },
    {
      key: 'location',
      label: word('location'),
      icon: modelIcons.location.icon,
      uri: clients.locations.createWithoutClient,
    },
    { key: 'job', label: word('job'), icon: modelIcons.job.icon, uri: jobs.create },
    ...(manualPlacementsEnabled ? [placement] : []),
    {
      key: 'contract',
      label: word('contract'),
      icon: 'file-signature',
      uri: administration.contracts.create(),
    },
    'separator',
    { key: 'import-shifts', label: t('page-titles.shifts>import'), icon: 'file-excel', uri: shifts.import },
    {
      key: 'import-declarations',
      label: t('page-titles.administration>import-declarations'),
      icon: 'file-user',
      uri: administration.importDeclarations,
    },
    'separator',
    {
      key: 'create-and-book-shifts',
      label: t('page-titles.shifts>create-and-book'),
      icon: 'calendar-circle-user',
      uri: shifts.createAndBook(),
    },
  ]
  return <ActionList items={items} />
}
