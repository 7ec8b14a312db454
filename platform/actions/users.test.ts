/*
 * Runs the actions for user accounts through the test platform: creating, editing and deleting a
 * colleague, and the cases in which a deletion is refused. The statuses tell the refusals apart:
 * 403 for an account or caller of the wrong type, 409 for an account that is still in use or one's
 * own.
 */
import { expect, test } from 'vitest'
import { setUpTestPlatform } from '../testPlatform'

const platform = setUpTestPlatform()

const { act } = platform

const person = { first_name: 'Eva', last_name: 'Bos', email: 'eva@vlot.example' }

test('a colleague gets an account, keeps the password that isn’t changed, and leaves', async () => {
  // Without a password there is no new account, though an edit may leave it out.
  expect((await act('sanne', 'create_staff_user', person)).body.errors).toHaveProperty('password')
  // The address differs from the stored one in capitals only and still counts as taken.
  const taken = { ...person, email: 'SANNE@vlot.example', password: 'geheim99' }
  expect((await act('sanne', 'create_staff_user', taken)).body.errors).toHaveProperty('email')
  // The details are fine here; it is wim who may not create colleagues.
  expect((await act('wim', 'create_staff_user', { ...person, password: 'geheim99' })).status).toBe(403)
  expect((await act('sanne', 'create_staff_user', { ...person, password: 'geheim99' })).status).toBe(200)
  const { id } = platform.database.all('users').at(-1)!
  const change = { ...person, id, last_name: 'Vos', password: '' }
  expect((await act('sanne', 'edit_staff_user', change)).status).toBe(200)
  expect(platform.database.find('users', id)?.last_name).toBe('Vos')
  // Signing in with the old password shows that the empty one changed nothing. The refusal itself
  // is for deleting one's own account.
  expect((await act('eva', 'delete_staff_user', { id }, 'geheim99')).status).toBe(409)
  expect((await act('sanne', 'delete_staff_user', { id })).status).toBe(200)
  expect(platform.database.find('users', id)).toBeUndefined()
  const logged = platform.database.all('actionLogs').map(({ action_class }) => action_class)
  expect(logged).toContain('App\\Actions\\DeleteStaffUser')
})

test('who works here is not deleted as a mere account', async () => {
  const { user_id: id } = platform.database.find('workers', 1)!
  // The type fits this action, so it is the worker's profile that stands in the way.
  expect((await act('sanne', 'delete_worker_user', { id })).status).toBe(409)
  // With the wrong action the type is refused first, before the profile is looked at.
  expect((await act('sanne', 'delete_staff_user', { id })).status).toBe(403)
})

test('who signs for the agency leaves once someone else does, and is no administrator any more', async () => {
  const { database } = platform
  expect((await act('sanne', 'create_staff_user', { ...person, password: 'geheim99' })).status).toBe(200)
  const { id } = database.all('users').at(-1)!
  // User 1 is in the list as well, to show later that only the deleted one is taken out.
  const settings = { tenant_admin_user_ids: [1, id] }
  const stored = database.insert('tenantSettings', { type: 'Communication', settings } as never)
  const method = { title: 'Digitaal', adapter: 'Dovrania', private_adapter_settings: { tenant_user_id: id } }
  const signing = database.insert('signingMethods', method as never)
  const refused = await act('sanne', 'delete_staff_user', { id })
  // The message names the signing method, so that staff know where to choose someone else.
  expect(refused).toMatchObject({ status: 409, body: { message: expect.stringContaining('Digitaal') } })
  // Once user 1 signs, nothing holds the deletion back.
  database.update('signingMethods', signing.id, { private_adapter_settings: { tenant_user_id: 1 } } as never)
  expect((await act('sanne', 'delete_staff_user', { id })).status).toBe(200)
  expect(database.find('tenantSettings', stored.id)?.settings).toEqual({ tenant_admin_user_ids: [1] })
})
