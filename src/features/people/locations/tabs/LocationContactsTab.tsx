/*
 * Shows the contacts of a location and registers a page action beside them. That action leads to
 * the contacts of the whole client, with a `view` in the query, so it reaches further than the
 * table on this tab.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { routeWithQuery } from '@/core/routes/paths'
import { staffRoutes } from '@/core/routes/staffRoutes'
import type { Location } from '@/domain/records/people'
import { PageActionRegistration } from '@/shell/page/PageActionRegistration'
import { LocationContacts } from './LocationContacts'

export function LocationContactsTab({ location }: { location: Location }) {
  const { t } = useI18n('staff.clients.locations.contacts')
  return (
    <>
      <PageActionRegistration
        icon="grid"
        variant="secondary"
        label={t('roles', { client: location.client?.name })}
        uri={routeWithQuery(staffRoutes.clients.contacts.index(location.client_id))({ view: 'rollen' })}
      />
      <LocationContacts location={location} />
    </>
  )
}
