/*
 * Enters a known client a second time, as if it had signed itself up: a user waiting for staff
 * validation, then a client, a location and a contact of their own. The likeness lies in the name,
 * which only gains a suffix, and in the address, which is copied. The known client's location and
 * address must be in the database before this runs, or it throws.
 */
import type { Demo } from '../demo'
import type { DemoClient } from './clients'
import { addUser } from './users'

/** A client that has signed itself up, though the agency knew it already: staff are to find out. */
export function addDoubleClient(demo: Demo, { record }: DemoClient): void {
  const { database, mailDomain } = demo
  // Takes the first location in the table that belongs to the known client.
  const known = database.all('locations').find(({ client_id }) => client_id === record.id)
  const address = database.find('addresses', known?.address_id)
  if (!address) throw new Error('A known client needs an address')
  // Leaves the id out, so that the copy becomes a row of its own and the two clients don't share
  // one address record.
  const { id: _, ...sameAddress } = address
  const address_id = database.insert('addresses', sameAddress).id
  const user = addUser(demo, {
    type: 'Client',
    name: { first_name: 'Noor', last_name_prefix: null, last_name: 'Dekker' },
    email: `inschrijving-dubbel@${mailDomain}`,
    signup_state: 'PendingStaffValidation',
    signup_flow_id: database.all('signupFlows').find(({ user_type }) => user_type === 'Client')?.id,
  })
  const client = database.insert('clients', {
    name: `${record.name} B.V.`,
    office_address_id: address_id,
    created_by_user_id: user.id,
  })
  const location = database.insert('locations', {
    client_id: client.id,
    name: `${record.name} B.V.`,
    address_id,
    geo_location: address.geo_location,
    created_by_user_id: user.id,
  })
  database.insert('clientContacts', {
    client_id: client.id,
    user_id: user.id,
    location_roles: { [location.id]: ['View', 'Edit', 'PrimaryContact'] },
    flags: {},
  })
}
