/*
 * Shows a client's locations on a map with a list beside it, or a notice if there are none, and
 * offers a page action that leads to adding one.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { LocationsMap } from '@/domain/address/LocationsMap'
import type { Client } from '@/domain/records/people'
import { useSyncFilteredModels } from '@/domain/store/useSyncFilteredModels'
import { PageActionRegistration } from '@/shell/page/PageActionRegistration'
import { NoContent } from '@/ui/primitives/notices/NoContent'

export function ClientLocationsTab({ client }: { client: Client }) {
  const { t, word } = useI18n('staff.clients')
  // those in the client's record lack their addresses
  const locations = useSyncFilteredModels('locations', { client_id: client.id })
  // The action stands outside the choice between map and notice, so it is there for a client
  // without locations too.
  return (
    <>
      <PageActionRegistration
        icon="building-circle-arrow-right"
        label={t('add-location')}
        uri={staffRoutes.clients.locations.create(client.id)}
      />
      {locations.length ? (
        <LocationsMap locations={locations} showList />
      ) : (
        <NoContent message={word('nothing-found')} margin={2} />
      )}
    </>
  )
}
