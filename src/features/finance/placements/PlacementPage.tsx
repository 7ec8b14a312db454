/*
 * Puts a title and a notes sidebar around the sub-pages of a placement. The names in the title are
 * looked up in the store by the placement's ids, while the placement itself is given. When its
 * shifts change in the store, the route's data is fetched again.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncModel, useSyncModels } from '@/core/store/readers'
import { getWorkerName } from '@/core/titles/personName'
import { useChange } from '@/core/util/useChange'
import { getLocationName } from '@/domain/labels/locationName'
import type { Placement } from '@/domain/records/shifts'
import { useSyncFilteredModels } from '@/domain/store/useSyncFilteredModels'
import { NotesSidebar } from '@/shell/notes/NotesSidebar'
import { useRouteRefetch } from '@/shell/routes/useRouteRefetch'
import { SubNavigationLayout } from '@/shell/subnav/SubNavigationLayout'
import { modelIcons } from '@/ui/icons/modelIcons'

/** The page of a placement, around its sub-pages. */
export function PlacementPage({ placement }: { placement: Placement }) {
  const { t } = useI18n('modules.placements.details')
  const worker = useSyncModel('workers', placement.worker_id)
  const client = useSyncModel('clients', placement.client_id)
  // A placement of a whole client has null for its locations, which gives an empty list here.
  const locations = useSyncModels('locations', placement.location_ids ?? [])
  // hours were declared, or shifts booked
  const refetch = useRouteRefetch()
  // The shifts are watched only as a signal and aren't shown from here. The void drops the
  // promise, as nothing waits for the refetch.
  useChange(useSyncFilteredModels('shifts', { placement_id: placement.id }), () => void refetch())
  // With no location names the join gives an empty text, and the client's name takes its place.
  // While the store lacks the client, its own part of the title is a question mark.
  return (
    <SubNavigationLayout
      icon={modelIcons.placement.icon}
      title={t('title', {
        worker: getWorkerName(worker),
        locations: locations.map(getLocationName).join(', ') || client?.name || '',
        client: client?.name ?? '?',
      })}
      sidebar={<NotesSidebar model={placement} />}
    />
  )
}
