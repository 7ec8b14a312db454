/*
 * Asks for confirmation through the shared form for deleting a party, set up here for a location.
 * Texts of the button and of the form come from the same namespace. Afterwards it leads to the
 * client's list of locations, since the location's own pages have lost their subject.
 */
import { DeletePartyForm } from '@/blocks/people/DeletePartyForm'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { getLocationName } from '@/domain/labels/locationName'
import type { Location } from '@/domain/records/people'

const namespace = 'components.locations.delete'

export function DeleteLocationPage({ location }: { location: Location }) {
  const { t } = useI18n(namespace)
  return (
    <DeletePartyForm
      id={location.id}
      action="delete_location"
      shiftField="location_id"
      namespace={namespace}
      submitLabel={t('delete', { location: getLocationName(location) })}
      onDeleted={() => staffRoutes.clients.locations.index(location.client_id)}
    />
  )
}
