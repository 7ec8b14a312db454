/*
 * Tests who may put workers in concept on a shift, and how many and which ones. The data is the
 * small set of demo agencies, in which the shift and the workers are looked up by their
 * properties, not by fixed numbers. The saves build on one another: the list of the first success
 * must survive the refusals after it.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { createAgencies } from '../data/agencies'
import { demoLogins } from '../data/demoLogins'
import type { Database } from '../database'
import { startTestPlatform } from '../testPlatform'

let platform: Awaited<ReturnType<typeof startTestPlatform>>
let database: Database

beforeEach(async () => {
  platform = await startTestPlatform({ seed: ({ now }) => createAgencies({ scale: 'small', now }) })
  database = platform.databases[0]!
})
afterEach(() => platform.close())

async function save(login: string, shift_id: number, worker_ids: number[]) {
  const { email, password } = demoLogins.find((each) => each.email.startsWith(login))!
  const credentials = { email, password, device_uuid: 'test' }
  const { body: signedIn } = await platform.send('POST /v1/tenant/1/auth/create_token', { body: credentials })
  const body = { selection: [{ shift_id, worker_ids }] }
  return platform.send('POST /v1/tenant/1/actions/save_planning_selection_as_concept', {
    token: signedIn.token,
    body,
  })
}

test('staff put workers in concept, as many as are needed and with the role', async () => {
  const shift = database.all('shifts').find(({ status }) => status === 'Open')!
  const able = database.all('workers').filter(({ role_ids }) => role_ids.includes(shift.role_id))
  const other = database.all('workers').find(({ role_ids }) => !role_ids.includes(shift.role_id))!
  const [one, two] = able.map(({ id }) => id)
  const concept = () => database.find('shifts', shift.id)?.worker_ids_in_concept
  // One place and an empty list make the outcomes certain: one worker is a change that fits, two
  // are too many.
  database.update('shifts', shift.id, { number_of_workers: 1, worker_ids_in_concept: [] })

  expect(await save('staff', shift.id, [one!])).toMatchObject({ status: 200 })
  expect(concept()).toEqual([one])
  expect(await save('staff', shift.id, [one!, two!])).toMatchObject({ status: 422 })
  expect(await save('staff', shift.id, [other.id])).toMatchObject({ status: 422 })
  // A single unknown worker passes the count, so it is the search for the record that answers 404.
  expect(await save('staff', shift.id, [999_999])).toMatchObject({ status: 404 })
  expect(await save('klant', shift.id, [])).toMatchObject({ status: 403 })
  database.update('shifts', shift.id, { status: 'Cancelled' })
  // The empty list differs from [one], so it isn't skipped as unchanged and does meet the check
  // for an open shift.
  expect(await save('staff', shift.id, [])).toMatchObject({ status: 422 })
  expect(concept()).toEqual([one])
})
