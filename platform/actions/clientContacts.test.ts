/*
 * Runs the contact actions against a test platform and checks their effect from outside, by
 * signing in as the contact and reading resources. The first test follows one contact from
 * creation through role changes and an edit to removal, so each step builds on the state that the
 * previous one left. The second sends requests that have to be refused and looks at which field
 * the error is reported under.
 */
import { expect, test } from 'vitest'
import { setUpTestPlatform } from '../testPlatform'

const platform = setUpTestPlatform()

const act = (action: string, body: unknown, name = 'sanne') => platform.act(name, action, body)

const user = { first_name: 'Nora', last_name: 'Bos', email: 'nora@vlot.example', password: 'welkom12' }

test('a new contact signs in, and sees the locations where it has a role', async () => {
  // A second location for the same client makes it visible that access follows the roles: the
  // contact gets a role here and none at location 1.
  const second = platform.database.insert('locations', { client_id: 1, name: 'Zorgplein Zeist' })
  // The schema doesn't name custom_role, so finding it in the saved record shows that custom
  // fields pass through.
  const contact = { client_id: 1, flags: {}, location_roles: { [second.id]: ['Edit'] }, custom_role: 'Chef' }
  expect((await act('create_client_contact', { user, contact })).status).toBe(200)
  const saved = platform.database.all('clientContacts').at(-1)!
  expect(saved).toMatchObject(contact)

  const token = await platform.signIn('nora', user.password)
  const readIds = async (resource: string) => {
    const { body } = await platform.send(`GET /resources/${resource}`, { token })
    return body.data.map(({ id }: { id: unknown }) => Number(id))
  }
  expect(await readIds('locations')).toEqual([second.id])
  expect(await readIds('shifts')).toEqual([])

  // The new role is added to the existing ones, and the token from before the change already sees
  // location 1 and its shifts.
  const roles = ['View']
  const change = { client_contact_id: saved.id, location_id: 1, roles }
  expect((await act('set_client_contact_location_roles', change)).status).toBe(200)
  expect(await readIds('locations')).toEqual([1, second.id])
  expect(await readIds('shifts')).toEqual([1, 2])

  // The contact is sent without location_roles, which then default to an empty object. The edit
  // therefore takes away both roles, and the list of locations ends up empty.
  const edited = { user: { ...user, id: saved.user_id, password: '' }, contact: { id: saved.id } }
  expect((await act('edit_client_contact', edited)).status).toBe(200)
  // no new password leaves the old one
  expect(await platform.signIn('nora', user.password)).toBeTruthy()
  expect(await readIds('locations')).toEqual([])

  // Two kinds of reference are set up before the removal: the client points to the contact's own
  // id, the placement to the id of its user. The first has to become null, the second has to drop
  // out of the list and leave user 2.
  platform.database.update('clients', 1, { contract_signer_contact_id: saved.id })
  const placement = platform.database.insert('placements', {
    ...{ mode: 'Manual', worker_id: 1, client_id: 1, role_id: 1, placement_type_id: 1, settings: {} },
    ...{ valid_from: '2024-06-10', client_contact_user_ids: [saved.user_id, 2] },
  })
  await platform.send(`DELETE /resources/client_contacts/${saved.id}`, {
    token: await platform.signIn('sanne'),
  })
  expect(platform.database.find('clients', 1)?.contract_signer_contact_id).toBeNull()
  expect(platform.database.find('placements', placement.id)?.client_contact_user_ids).toEqual([2])
  // This token was handed out before the removal and has to stop working with it.
  expect((await platform.send('GET /me', { token })).status).toBe(401)
})

test('contacts are refused what is not theirs, and staff what makes no sense', async () => {
  const roles = ['Edit']
  const elsewhere = { client_contact_id: 1, location_id: 2, roles }
  // The path is an array so that it counts as one key. For contact.location_roles below this
  // matters, as a plain string with a dot would be looked up as nested properties.
  expect((await act('set_client_contact_location_roles', elsewhere)).body.errors).toHaveProperty([
    'location_id',
  ])
  // With the contact's own location the request would pass for staff, so the 403 comes from who
  // sends it.
  const own = { ...elsewhere, location_id: 1 }
  expect((await act('set_client_contact_location_roles', own, 'zorgplein')).status).toBe(403)

  const contact = { client_id: 1, location_roles: { 2: roles } }
  const refused = await act('create_client_contact', { user, contact })
  expect(refused.body.errors).toHaveProperty(['contact.location_roles'])
  const short = { user: { ...user, password: 'kort' }, contact: { client_id: 1 } }
  expect((await act('create_client_contact', short)).body.errors).toHaveProperty(['user.password'])
  const taken = { user: { ...user, email: 'Sanne@vlot.example' }, contact: { client_id: 1 } }
  expect((await act('create_client_contact', taken)).body.errors).toHaveProperty(['user.email'])
})
