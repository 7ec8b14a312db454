/*
 * Puts the contacts of a location in a data provider, from which the table inside takes its
 * records and its order, at first by first name. Links need both ids, as a contact's page lies
 * under its client.
 */
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useLocationContacts } from '@/domain/clients/currentClient'
import type { Location } from '@/domain/records/people'
import { DataProvider } from '@/shell/dataviews/DataProvider'
import { ClientContactsTable } from '../../contacts/ClientContactsTable'

interface LocationContactsProps {
  location: Location
  /**
   * Passed on to the table; the overview sets it for its card, the contacts tab does not.
   */
  inline?: boolean
}

/** The contacts who have a role at a location. */
export const LocationContacts = ({ location, inline }: LocationContactsProps) => (
  <DataProvider
    records={useLocationContacts({ location })}
    defaultSortBy={{ attribute: 'user.first_name', direction: 'asc' }}
    disableFilters
  >
    <ClientContactsTable
      inline={inline}
      linkTo={({ id }) => staffRoutes.clients.contacts.show(location.client_id, id)}
    />
  </DataProvider>
)
