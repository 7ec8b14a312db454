/*
 * Brings together what matters first about a location: its properties, a map, its contacts and its
 * active requests. The cards get the same record and do their own reading. Map and contacts are
 * the components used on full pages too, here with `inline` set and wrapped in an unpadded grid
 * item that gives them a title.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { LocationsMap } from '@/domain/address/LocationsMap'
import type { Location } from '@/domain/records/people'
import { DashboardGrid } from '@/ui/grid/DashboardGrid'
import { DashboardGridItem } from '@/ui/grid/DashboardGridItem'
import { modelIcons } from '@/ui/icons/modelIcons'
import { ActiveRequestsCard } from '../../clients/overview/ActiveRequestsCard'
import { LocationInfoCard } from '../LocationInfoCard'
import { LocationContacts } from './LocationContacts'

export function LocationOverviewTab({ location }: { location: Location }) {
  const { t, word } = useI18n('modules.client-contacts.grid-item')
  return (
    <DashboardGrid>
      <LocationInfoCard location={location} />
      <DashboardGridItem title={word('location')} icon="map" unpadded>
        <LocationsMap locations={[location]} inline />
      </DashboardGridItem>
      <DashboardGridItem title={t('title')} icon={modelIcons.clientContact.icon} unpadded>
        <LocationContacts location={location} inline />
      </DashboardGridItem>
      <ActiveRequestsCard location={location} />
    </DashboardGrid>
  )
}
