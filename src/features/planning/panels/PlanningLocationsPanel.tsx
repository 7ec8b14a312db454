/*
 * Builds a legend of the locations from the colours in the planning context, with the number of
 * workers their shifts ask for. The keys of locationColors decide which locations are listed; the
 * shifts only supply the counts.
 */
import { sumBy } from 'es-toolkit'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncModels } from '@/core/store/readers'
import { getLocationTitle } from '@/core/titles/recordTitle'
import { modelIcons } from '@/ui/icons/modelIcons'
import { usePlanning } from '../board/planningContext'
import { LegendList } from './LegendList'
import { PlanningPanel } from './PlanningPanel'

/** Which colour each location has, and how many people it needs; only when there are several. */
export function PlanningLocationsPanel() {
  const { t } = useI18n('modules.planning.panels.locations')
  const { shifts, locationColors } = usePlanning()
  const locations = useSyncModels('locations', Object.keys(locationColors))
  // Every hook has run by now, so returning early keeps their order the same between renders.
  if (locations.length < 2) return null
  // A shift without a number counts for one worker: shifts at a location that ask for 3, nothing
  // and 2 add up to 6.
  const items = locations.map((location) => ({
    key: location.id,
    color: locationColors[location.id] ?? '',
    label: getLocationTitle(location),
    itemIcon: 'triangle' as const,
    count: sumBy(shifts, (shift) => (shift.location_id === location.id ? (shift.number_of_workers ?? 1) : 0)),
  }))
  return (
    <PlanningPanel title={t('title')} icon={modelIcons.location.icon}>
      <LegendList items={items} />
    </PlanningPanel>
  )
}
