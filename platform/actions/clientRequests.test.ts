/*
 * Sends requests as a client's contact to a seeded test platform, and checks both the answer and
 * what the database holds afterwards. The platform, its first database and the token are made anew
 * before each test, so no test sees the changes of another. Refusals that must leave a record
 * untouched come before the request that changes it. The test of what a client may see reads a
 * whole sync answer instead of sending an action.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import type { Shift } from '@/domain/records/shifts'
import { createAgencies } from '../data/agencies'
import { demoLogins } from '../data/demoLogins'
import type { Database } from '../database'
import { startTestPlatform } from '../testPlatform'

let platform: Awaited<ReturnType<typeof startTestPlatform>>
let database: Database
let token: string

beforeEach(async () => {
  platform = await startTestPlatform({ seed: ({ now }) => createAgencies({ scale: 'small', now }) })
  database = platform.databases[0]!
  const { email, password } = demoLogins.find((login) => login.email.startsWith('klant'))!
  const body = { email, password, device_uuid: 'test' }
  token = (await platform.send('POST /v1/tenant/1/auth/create_token', { body })).body.token
})
afterEach(() => platform.close())

const act = (action: string, body: unknown) =>
  platform.send(`POST /v1/tenant/1/actions/${action}`, { token, body })

/**
 * Own means of client 1; with `isOwn` false the comparison turns round and a shift of another
 * client is found. It searches the table as it is at that moment, so after a shift was called off
 * the next call finds another open one.
 */
const findShift = (status: Shift['status'], isOwn = true) =>
  database.all('shifts').find((shift) => shift.status === status && (shift.client_id === 1) === isOwn)!

/** Takes the right to edit from the client's contact. */
function letOnlyLook() {
  // The location ids stay and only their roles shrink to View, so the contact is still tied to the
  // same places. That is why the tests expect 403 here, and not the 404 they get for another
  // client's records.
  const contact = database.all('clientContacts').find(({ client_id }) => client_id === 1)!
  const location_roles = Object.fromEntries(
    Object.keys(contact.location_roles).map((id) => [id, ['View' as const]]),
  )
  database.update('clientContacts', contact.id, { location_roles })
}

test('a client calls off its own open shifts, and those who wanted them are let go', async () => {
  const { id } = findShift('Open')
  const optation = database.insert('optations', { shift_id: id, worker_id: 1, status: 'Active' })
  const cancel = (shift_ids: number[], comments = 'Niet nodig') =>
    act('cancel_open_shifts_as_client', { shift_ids, reason: 'Cancelled', comments })

  expect((await cancel([findShift('Open', false).id])).status).toBe(404)
  // One booked shift refuses the whole list: the open one sent along must still be open below.
  expect((await cancel([id, findShift('Booked').id])).status).toBe(422)
  expect((await cancel([id], ' ')).status).toBe(422)
  expect(database.find('shifts', id)?.status).toBe('Open')

  expect((await cancel([id])).status).toBe(200)
  expect(database.find('shifts', id)?.status).toBe('Cancelled')
  expect(database.all('cancellations').at(-1)).toMatchObject({ by_user_type: 'Client', number_of_shifts: 1 })
  expect(database.find('optations', optation.id)).toMatchObject({ cancel_reason: 'ShiftCancelled' })

  letOnlyLook()
  expect((await cancel([findShift('Open').id])).status).toBe(403)
})

test('a client turns down an answer to its own shifts, when it may', async () => {
  const add = (shift: Shift) =>
    database.insert('optations', { shift_id: shift.id, worker_id: 1, status: 'Active' }).id
  // The first and third find the same shift, so `own` and `later` are two answers to one shift and
  // `later` is still active once `own` is cancelled.
  const [own, other, later] = [
    add(findShift('Open')),
    add(findShift('Open', false)),
    add(findShift('Open')),
  ] as const
  const cancel = (...optation_ids: number[]) => act('cancel_optations', { optation_ids })

  expect((await cancel(own, other)).status).toBe(404)
  expect(database.find('optations', own)?.status).toBe('Active')
  expect((await cancel(own)).status).toBe(200)
  expect(database.find('optations', own)).toMatchObject({
    status: 'Cancelled',
    cancel_reason: 'CancelledByClient',
  })
  letOnlyLook()
  expect((await cancel(later)).status).toBe(403)
})

test('a client never gets what workers earn', async () => {
  const { id } = findShift('Booked')
  // An amount this uneven is unlikely to turn up by chance in the text that is searched below.
  database.update('shifts', id, { worker_rate: 21.37, client_rate: 40 })
  const placement = database.all('placements').find(({ client_id }) => client_id === 1)!
  const rate_agreement_for_worker = { type: 'Fixed', rate: 21.37 } as never
  database.update('placements', placement.id, { settings: { rate_agreement_for_worker } })
  const { body } = await platform.send('GET /v1/tenant/1/sync', { token })
  expect(body.resources.shifts.find((shift: Shift) => shift.id === id)).toMatchObject({ client_rate: 40 })
  // Searching the whole answer as text also catches the rate deep inside a placement's settings or
  // under another key. The check before it proves that the shift is really in the answer, so this
  // can't pass on an empty one.
  expect(JSON.stringify(body)).not.toMatch(/"worker_rate"|21\.37/)
})
