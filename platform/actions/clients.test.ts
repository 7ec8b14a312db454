/*
 * Runs the staff actions on clients and their pools of workers against a test platform, and reads
 * the tables afterwards to see what was kept. Requests go out as sanne unless a test names another
 * user. Each test first sends what must be refused and then what must succeed, so the last checks
 * also show that the refusals did no lasting harm. Records that no action here makes, such as a
 * signup still waiting for staff, are inserted straight into the database.
 */
import { expect, test } from 'vitest'
import type { ClientInvoicePreference } from '@/domain/records/people'
import { plainShift, setUpTestPlatform, shiftOn } from '../testPlatform'

const platform = setUpTestPlatform()

const act = (action: string, body: unknown, name = 'sanne') => platform.act(name, action, body)

const address = {
  ...{ street: 'Dorpsstraat', house_number: 12, postal_code: '3511AB', city: 'Utrecht' },
  ...{ country_code: 'nl', province: 'UT', source: 'PDOK' },
}

test('a client is made with its first location, and changed', async () => {
  const sent = { client: { name: 'Bos', custom_attributes: { custom_a: 'x' } }, location: { address } }
  const unfinished = { ...sent, location: { address: { ...address, city: '' } } }
  // The path is given as a list of one because the error's key is itself the dotted text; as a
  // plain string it would be read as three nested levels.
  expect((await act('create_client', unfinished)).body.errors).toHaveProperty(['location.address.city'])
  // The same body succeeds for sanne on the next line, so it is the user alone that makes this a
  // 403.
  expect((await act('create_client', sent, 'wim')).status).toBe(403)
  const id = Number((await act('create_client', sent)).body.data.id)
  expect(platform.database.find('clients', id)).toMatchObject({ name: 'Bos', custom_a: 'x' })
  const location = platform.database.all('locations').find(({ client_id }) => client_id === id)
  expect(platform.database.find('addresses', location?.address_id)).toMatchObject(address)

  // A contact who exists but belongs to another client, so the refusal is about whose contact it
  // is.
  const other = platform.database.all('clientContacts').find(({ client_id }) => client_id !== id)
  const edited = { client_id: id, name: 'Bosch', office_address: address }
  const refused = await act('edit_client', { ...edited, contract_signer_contact_id: other?.id })
  expect(refused.body.errors).toHaveProperty('contract_signer_contact_id')
  const geo_location = { type: 'Point', coordinates: [5.1, 52.1] }
  // Stores a point first, so that the null expected at the end can only come from the second edit.
  await act('edit_client', { ...edited, office_address: { ...address, geo_location } })
  // one that was typed by hand doesn't lie where the last one did
  await act('edit_client', edited)
  expect(platform.database.find('clients', id)?.name).toBe('Bosch')
  const office = platform.database.find('addresses', platform.database.find('clients', id)?.office_address_id)
  expect(office).toMatchObject({ ...address, geo_location: null })
})

test('a client that signed itself up goes up in the one that it was, with all that it had', async () => {
  // Builds what a signup leaves behind: a waiting user, a client, its location, a contact with
  // rights there and a shift. Each of them has to be moved, removed or completed by the merge.
  const user = platform.database.insert('users', {
    ...{ type: 'Client', first_name: 'Noor', last_name: 'Dekker', email: 'noor@vlot.example' },
    signup_state: 'PendingStaffValidation',
  })
  const client = platform.database.insert('clients', { name: 'Dubbel' })
  const location = platform.database.insert('locations', { client_id: client.id, name: 'Hal' })
  const contact = platform.database.insert('clientContacts', {
    ...{ client_id: client.id, user_id: user.id, flags: {} },
    location_roles: { [location.id]: ['Edit'] },
  })
  const place = { client_id: client.id, location_id: location.id }
  const shift = platform.database.insert('shifts', { ...plainShift, ...shiftOn('2024-06-20'), ...place })
  const merge = { from_client_id: client.id, from_location_id: location.id, to_client_id: 1 }
  // `known` is a location of client 1, where the merge goes, and `elsewhere` one of client 2,
  // which therefore can't receive the location.
  const [known, elsewhere] = [1, 2].map(
    (id) => platform.database.all('locations').find((one) => one.client_id === id)!.id,
  )

  expect((await act('merge_similar_clients', { ...merge, to_location_id: elsewhere })).status).toBe(422)
  // a client that was accepted long ago never disappears
  expect((await act('merge_similar_clients', { from_client_id: 2, to_client_id: 1 })).status).toBe(409)
  // Gives the receiving client a preference for invoice method 4. The shift was made before this,
  // so finding 4 on it afterwards shows that the merge fills it in from the new client.
  platform.database.insert('clientInvoicePreferences', {
    ...{ client_id: 1, invoice_method_id: 4, sort_order: 1 },
    preferences: {} as ClientInvoicePreference['preferences'],
  })
  const { body } = await act('merge_similar_clients', { ...merge, to_location_id: known })
  expect(Number(body.data.id)).toBe(1)
  expect([
    platform.database.find('clients', client.id),
    platform.database.find('locations', location.id),
  ]).toEqual([undefined, undefined])
  expect(platform.database.find('shifts', shift.id)).toMatchObject({
    ...{ client_id: 1, location_id: known },
    invoice_method_id: 4,
  })
  // The rights are keyed by location id, so the merge has to rename the key: Edit on the old
  // location becomes Edit on `known`.
  expect(platform.database.find('clientContacts', contact.id)).toMatchObject({
    client_id: 1,
    location_roles: { [known!]: ['Edit'] },
  })
  expect(platform.database.find('users', user.id)?.signup_state).toBe('Complete')
})

test('workers come among the favourites of a client or a location, and go again', async () => {
  const fields = { client_id: 1, location_id: null, pool_type: 'Favorites', worker_ids: [1] }
  const location = platform.database.all('locations').find(({ client_id }) => client_id === 2)
  // The location is of client 2 while the pool is asked for client 1, so the pair doesn't fit.
  expect((await act('add_workers_to_pool', { ...fields, location_id: location?.id })).status).toBe(422)
  await act('add_workers_to_pool', fields)
  // Worker 1 is sent for the second time. The checks below expect one pool and two members, so the
  // pool is found again and a member isn't added twice.
  await act('add_workers_to_pool', { ...fields, worker_ids: [1, 2] })
  const listMembers = () =>
    platform.database.all('poolMembers').map(({ pool_id, worker_id }) => [pool_id, worker_id])
  expect(platform.database.all('pools')).toMatchObject([
    { pool_type: 'Favorites', client_ids: [1], location_ids: null },
  ])
  expect(listMembers()).toEqual([
    [1, 1],
    [1, 2],
  ])
  await act('remove_workers_from_pool', { pool_id: 1, worker_ids: [1] })
  expect(listMembers()).toEqual([[1, 2]])
})
