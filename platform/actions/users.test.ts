import { afterEach, beforeEach, expect, test } from 'vitest'
import type { Database } from '../database'
import { startTestPlatform } from '../testPlatform'

let platform: Awaited<ReturnType<typeof startTestPlatform>>
let database: Database
beforeEach(async () => {
  platform = await startTestPlatform()
  database = platform.databases[0]!
})
afterEach(() => platform.close())

const act = async (name: string, action: string, body: unknown, password?: string) =>
  platform.send(`POST /actions/${action}`, { token: await platform.signIn(name, password), body })

const person = { first_name: 'Eva', last_name: 'Bos', email: 'eva@vlot.example' }

test('a colleague gets an account, keeps the password that isn’t changed, and leaves', async () => {
  expect((await act('sanne', 'create_staff_user', person)).body.errors).toHaveProperty('password')
  expect((await act('wim', 'create_staff_user', { ...person, password: 'geheim99' })).status).toBe(403)
  expect((await act('sanne', 'create_staff_user', { ...person, password: 'geheim99' })).status).toBe(200)
  const { id } = database.all('users').at(-1)!
  const change = { ...person, id, last_name: 'Vos', password: '' }
  expect((await act('sanne', 'edit_staff_user', change)).status).toBe(200)
  expect(database.find('users', id)?.last_name).toBe('Vos')
  expect((await act('eva', 'delete_staff_user', { id }, 'geheim99')).status).toBe(409)
  expect((await act('sanne', 'delete_staff_user', { id })).status).toBe(200)
  expect(database.find('users', id)).toBeUndefined()
})

test('who works here is not deleted as a mere account', async () => {
  const { user_id: id } = database.find('workers', 1)!
  expect((await act('sanne', 'delete_worker_user', { id })).status).toBe(409)
  expect((await act('sanne', 'delete_staff_user', { id })).status).toBe(403)
})
