/*
 * Lists by client name the locations with shifts that clients can book, where no contact of the
 * client has an editing role.
 */
import { groupBy, sortBy } from 'es-toolkit'
import type { Client, ClientContact, Location } from '@/domain/records/people'
import type { Shift } from '@/domain/records/shifts'
import { hasLocationRole, shiftEditorRoles } from '@/domain/shifts/rules'

interface Resources {
  shifts: readonly Shift[]
  clients: readonly Client[]
  locations: readonly Location[]
  clientContacts: readonly ClientContact[]
}

/** Locations that clients are to book workers for, where no contact may: nobody will. */
export function findLocationsWithoutBooker({ shifts, clients, locations, clientContacts }: Resources) {
  const locationIds = new Set(
    shifts.filter(({ flow_preset }) => flow_preset === 'ClientCanBook').map(({ location_id }) => location_id),
  )
  const contactsByClient = groupBy(clientContacts, ({ client_id }) => client_id)
  // A client without contacts has no entry in contactsByClient; ?. then gives undefined, and its
  // location counts as unattended.
  const unattended = locations.filter(
    ({ id, client_id }) =>
      locationIds.has(id) &&
      !contactsByClient[client_id]?.some((contact) => hasLocationRole(contact, id, shiftEditorRoles)),
  )
  const byClient = groupBy(unattended, ({ client_id }) => client_id)
  return sortBy(
    clients.flatMap((client) => {
      // A client with no such location is left out by way of the empty list.
      const own = byClient[client.id]
      return own ? { client, locations: own } : []
    }),
    [({ client }) => client.name],
  )
}
