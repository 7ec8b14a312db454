/*
 * Runs the location and client actions against a test platform and then reads its database to see
 * what they left behind. The tests cover moving a location, saving one without a name, and what
 * goes or stays when a client or location is deleted. Rows are often changed directly in the
 * database first, to set up a case that the action then has to deal with.
 */
import { expect, test } from 'vitest'
import { setUpTestPlatform } from '../testPlatform'

const platform = setUpTestPlatform()

const { act } = platform

const address = {
  ...{ street: 'Dorpsstraat', house_number: 1, postal_code: '3511AB', city: 'Utrecht' },
  ...{ country_code: 'nl', province: 'UT', source: 'ManualInput' },
}

test('a location moves without its client’s office, and has a signer of its own client only', async () => {
  const body = { client_id: 1, name: 'Oost', address, custom_attributes: {} }
  expect((await act('zorgplein', 'create_location', body)).status).toBe(403)
  expect((await act('sanne', 'create_location', { ...body, name: ' ' })).body.errors).toHaveProperty('name')
  const id = Number((await act('sanne', 'create_location', body)).body.data.id)
  const addressId = platform.database.find('locations', id)?.address_id
  // The client's office now shares the address of the new location, so the move below must leave
  // that address row as it is.
  platform.database.update('clients', 1, { office_address_id: addressId })
  const places = { location_id: id, location_city: 'Utrecht' }
  const [toCome, past] = platform.database.all('shifts')
  // Both shifts are put at the location, one still to come and one past by the platform's clock;
  // only the first should follow the move.
  platform.database.update('shifts', toCome!.id, { ...places, date: '2024-06-20' })
  platform.database.update('shifts', past!.id, { ...places, date: '2024-06-01' })

  // Saving an unchanged address keeps its id, even while it is shared.
  await act('sanne', 'edit_location', { ...body, location_id: id })
  expect(platform.database.find('locations', id)?.address_id).toBe(addressId)

  const edited = { ...body, location_id: id, address: { ...address, street: 'Kerkstraat', city: 'Zeist' } }
  // Contact 2 isn't of client 1, so this is refused; the same body with contact 1 goes through.
  const ofOther = await act('sanne', 'edit_location', { ...edited, contract_signer_contact_id: 2 })
  expect(ofOther.body.errors).toHaveProperty('contract_signer_contact_id')
  expect((await act('sanne', 'edit_location', { ...edited, contract_signer_contact_id: 1 })).status).toBe(200)
  const location = platform.database.find('locations', id)
  expect(location).toMatchObject({ client_id: 1, name: 'Oost', contract_signer_contact_id: 1 })
  // The location now points at another address row with the new street, while the office keeps the
  // old one.
  expect(platform.database.find('addresses', location?.address_id)?.street).toBe('Kerkstraat')
  expect(platform.database.find('addresses', addressId)?.street).toBe('Dorpsstraat')
  const cities = [toCome, past].map((shift) => platform.database.find('shifts', shift!.id)?.location_city)
  expect(cities).toEqual(['Zeist', 'Utrecht'])
})

test('only a location that never had a name of its own can be saved without one', async () => {
  const [location] = platform.database.all('locations')
  const save = async (name: string | null) => {
    const body = { location_id: location!.id, name, address, custom_attributes: {} }
    return (await act('sanne', 'edit_location', body)).status
  }
  platform.database.update('locations', location!.id, { name: null })
  // The saves run in this order and build on each other: a nameless location may stay so, then
  // gets a name, and from then on can't lose it.
  expect([await save(null), await save('Oost'), await save(null)]).toEqual([200, 200, 422])
})

test('a client with shifts goes only when an administrator insists, and takes all of its own along', async () => {
  const remove = async (force_delete: boolean) =>
    (await act('sanne', 'delete_client', { id: 1, force_delete })).status
  // Insisting isn't enough without being an administrator, and being one isn't enough without
  // insisting, as the next two lines show.
  expect(await remove(true)).toBe(403)
  platform.agencies[0]!.accounts.get(1)!.isAdministrator = true
  expect(await remove(false)).toBe(422)
  // Signs in before the deletion, to hold a token that has to stop working once the contact's
  // account is gone.
  const ofClient = await platform.signIn('zorgplein')
  expect(await remove(true)).toBe(200)
  expect((await platform.send('GET /sync', { token: ofClient })).status).toBe(401)
  for (const table of ['locations', 'clientContacts', 'shifts'] as const) {
    expect(platform.database.all(table).map(({ client_id }) => client_id)).toEqual([2])
  }
})

test('a deleted location leaves no placement, pool or favourites for it alone', async () => {
  const { database } = platform
  const old = database.insert('locations', { client_id: 1, name: 'Oost' }).id
  const terms = { role_id: 1, placement_type_id: 1, valid_from: '2024-06-01', settings: {} }
  const place = (...location_ids: number[]) =>
    database.insert('placements', {
      ...{ ...terms, location_ids, mode: 'Manual', worker_id: 1, client_id: 1, client_contact_user_ids: [] },
    }).id
  const addPool = (pool_type: 'Favorites' | 'Planning', ...location_ids: number[]) =>
    database.insert('pools', { pool_type, title: 'Zorg', location_ids }).id
  // The first placement is at the old location only and should go; the second is also at location
  // 1 and should stay there.
  const [here, both] = [place(old), place(1, old)]
  const [favorites, planning, own] = [
    addPool('Favorites', old),
    addPool('Planning', 1, old),
    addPool('Planning', old),
  ]
  database.insert('poolMembers', { pool_id: favorites, worker_id: 1 })

  // No shift is at the new location, so force_delete can stay off.
  expect((await act('sanne', 'delete_location', { id: old, force_delete: false })).status).toBe(200)
  expect(database.find('placements', here)).toBeUndefined()
  expect(database.find('placements', both)?.location_ids).toEqual([1])
  expect(database.all('pools').map(({ id, location_ids }) => [id, location_ids])).toEqual([
    [planning, [1]],
    // without it, this one would be for all locations
    [own, [old]],
  ])
  expect(database.all('poolMembers')).toEqual([])
})
