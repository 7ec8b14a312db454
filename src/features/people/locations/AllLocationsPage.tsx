import { useSyncResource } from '@/core/store/readers'
import { LocationsMap } from '@/domain/address/LocationsMap'
import { Page } from '@/shell/page/Page'

/** Where all clients have their locations. */
export const AllLocationsPage = () => (
  <Page type="Content">
    <LocationsMap locations={useSyncResource('locations')} showList />
  </Page>
)
