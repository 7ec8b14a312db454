/*
 * Creates and deletes workers through the test platform. The first test follows a new account
 * until it can no longer be used; the second shows that a worker with shifts is deleted only if
 * the request insists and an administrator sends it.
 */
import { expect, test } from 'vitest'
import { setUpTestPlatform } from '../testPlatform'

const platform = setUpTestPlatform()

const act = (action: string, body: unknown, name = 'sanne') => platform.act(name, action, body)

const newWorker = {
  user: { first_name: 'Noor', last_name: 'Bakker', email: 'noor@vlot.example', password: 'zonnebloem' },
  worker: {
    date_of_birth: '1990-05-01',
    gender: 'Female',
    address: {
      ...{ street: 'Dorpsstraat', house_number: 10, postal_code: '3531AB', city: 'Utrecht' },
      ...{ province: 'UT', country_code: 'nl', source: 'PDOK' },
    },
  },
}

test('a new worker can sign in until staff delete them', async () => {
  const { status, body } = await act('create_worker', newWorker)
  expect(status).toBe(200)
  const worker = platform.database.find('workers', Number(body.data.id))
  // The password is kept out of the user record.
  expect(platform.database.find('users', worker?.user_id)).not.toHaveProperty('password')
  // The count is taken before the same worker is sent again, to show that a refused creation
  // leaves no user behind.
  const { length } = platform.database.all('users')
  expect((await act('create_worker', newWorker)).body.errors).toHaveProperty(['user.email'])
  expect(platform.database.all('users')).toHaveLength(length)
  // The address is taken here as well, yet wim is stopped for who he is before that matters.
  expect((await act('create_worker', newWorker, 'wim')).status).toBe(403)

  // The token is from before the deletion. It works now and must stop working later, even though
  // it was never signed out.
  const token = await platform.signIn('noor', 'zonnebloem')
  expect((await platform.send('GET /sync', { token })).status).toBe(200)
  const request = { id: worker?.id, force_delete: false }
  expect((await act('delete_worker', request)).status).toBe(200)
  expect((await platform.send('GET /sync', { token })).status).toBe(401)
  // Signing in anew gives no token either.
  expect(await platform.signIn('noor', 'zonnebloem')).toBeUndefined()
})

test('a worker with shifts goes only when an administrator insists', async () => {
  const shift = platform.database.all('shifts').find(({ worker_id }) => worker_id)
  const remove = (force_delete: boolean) =>
    act('delete_worker', { id: shift?.worker_id, force_delete }).then(({ status }) => status)
  // Insisting is not enough for staff who are no administrator.
  expect(await remove(true)).toBe(403)
  // The flag is set on the account, not on the user record.
  platform.agencies[0]!.accounts.get(1)!.isAdministrator = true
  // An administrator who doesn't insist is refused too, and the worker is still there afterwards.
  expect(await remove(false)).toBe(422)
  expect(platform.database.find('workers', shift?.worker_id)).toBeDefined()
  expect(await remove(true)).toBe(200)
  expect(platform.database.find('workers', shift?.worker_id)).toBeUndefined()
  // The forced deletion takes the shift along, and the worker's relationships as well.
  expect(platform.database.find('shifts', shift?.id)).toBeUndefined()
  const known = platform.database.all('relationships').map(({ worker_id }) => worker_id)
  expect(known).not.toContain(shift?.worker_id)
})
