/*
 * Gives the client a table of its placements and a page for each one. The table links to the page
 * by id, and the page gets the placement as a prop but looks up the worker, the locations and the
 * placement itself in the synced store. From the page a link leads on to the shifts of that
 * placement, if the user has that table.
 */
import { PlacementOverview } from '@/blocks/placements/PlacementOverview'
import { PlacementsTable } from '@/blocks/placements/PlacementsTable'
import { filterFromObject } from '@/core/filter/query'
import { useI18n } from '@/core/i18n/useI18n'
import { clientRoutes } from '@/core/routes/clientRoutes'
import { useRouteLookup } from '@/core/routes/useRoute'
import { useSyncModel, useSyncModels } from '@/core/store/readers'
import { getWorkerName } from '@/core/titles/personName'
import { useCurrentClient } from '@/domain/clients/currentClient'
import { getLocationName } from '@/domain/labels/locationName'
import type { Placement } from '@/domain/records/shifts'
import { Page } from '@/shell/page/Page'
import { NotFoundPage } from '@/shell/routes/NotFoundPage'
import { shiftsLink } from './shiftsLink'

export const ClientPlacementsPage = () => (
  <Page type="Table">
    <PlacementsTable client={useCurrentClient()} linkTo={({ id }) => clientRoutes.placements.show(id)} />
  </Page>
)

export function ClientPlacementPage({ placement }: { placement: Placement }) {
  const { t } = useI18n('client.page-titles')
  const worker = useSyncModel('workers', placement.worker_id)
  const locations = useSyncModels('locations', placement.location_ids ?? [])
  // one without locations is for the client as a whole
  const client = useCurrentClient()
  // not every contact has the table of shifts
  const { route: shiftsPage } = useRouteLookup()(clientRoutes.calendar.shifts)
  // The prop alone isn't enough: a placement that is no longer in the store gives the not-found
  // page. This check comes after the other hooks, so that all of them run on every render.
  if (!useSyncModel('placements', placement.id)) return <NotFoundPage />
  // Location names are joined with commas; without locations the join gives an empty string, which
  // is falsy, so the client's name takes its place.
  const title = t('placements>show', {
    worker: getWorkerName(worker),
    locations: locations.map(getLocationName).join(', ') || client.name,
  })
  return (
    <Page type="Content" scroll={false} title={title}>
      <PlacementOverview
        placement={placement}
        allShiftsUri={shiftsPage && shiftsLink(filterFromObject({ placement_id: [placement.id] }))}
      />
    </Page>
  )
}
