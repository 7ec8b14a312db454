/*
 * Tests pools and the requests for availability that go to their members. The first test follows
 * one pool from creation to deletion: who stays must keep the same member record, and a coming
 * shift must block the deletion. The second sends one request to a pool and one to a list of
 * workers, and compares who received them.
 */
import { expect, test } from 'vitest'
import { plainShift, setUpTestPlatform, shiftOn } from '../testPlatform'

const platform = setUpTestPlatform()

const act = (action: string, body: unknown, name = 'sanne') => platform.act(name, action, body)

const fields = { pool_type: 'Planning', title: 'Nacht', worker_ids: [1, 2], client_ids: [1] }
const listMembers = () => platform.database.all('poolMembers').map(({ id, worker_id }) => [id, worker_id])

test('a pool is made, changed and deleted with its members', async () => {
  expect((await act('create_pool', fields, 'wim')).status).toBe(403)
  expect((await act('create_pool', { ...fields, title: ' ' })).body.errors).toHaveProperty('title')
  expect((await act('create_pool', { ...fields, worker_ids: [1, 99] })).body.errors.worker_ids[0]).toContain(
    '#99',
  )
  expect((await act('create_pool', fields)).body.data.id).toBeTruthy()
  expect(platform.database.find('pools', 1)).toMatchObject({
    title: 'Nacht',
    client_ids: [1],
    role_ids: null,
  })
  const [first, second] = listMembers()

  // The request still has client_ids [1], but a pool of type Workers has no such limits, so null
  // is stored. Worker 1 leaves and worker 2 stays.
  await act('edit_pool', { ...fields, id: 1, pool_type: 'Workers', worker_ids: [2] })
  expect(platform.database.find('pools', 1)).toMatchObject({ pool_type: 'Workers', client_ids: null })
  // who stays is the same member as before
  expect([first?.[1], listMembers()]).toEqual([1, [second]])

  const offered = { ...plainShift, audience: 'Pool', audience_pool_id: 1 } as const
  // Two shifts are offered to this pool, on 7 and 20 June. The second is kept in a variable
  // because just that one has to block the deletion.
  const [, shift] = ['2024-06-07', '2024-06-20'].map((date) =>
    platform.database.insert('shifts', { ...offered, ...shiftOn(date) }),
  )
  const refusal = await act('delete_pool', { id: 1 })
  expect([refusal.status, refusal.body.message]).toEqual([422, expect.stringContaining('20 juni')])
  // one that was never filled is past
  platform.database.remove('shifts', shift!.id)
  expect((await act('delete_pool', { id: 1 })).status).toBe(200)
  expect([platform.database.all('pools'), listMembers()]).toEqual([[], []])
})

test('a request for availability goes to the members of a pool, or to a list of workers', async () => {
  await act('create_pool', fields)
  const period = { from_date: '2024-06-10', through_date: '2024-06-16' }
  expect((await act('create_availability_request', { ...period, pool_id: 1 })).status).toBe(200)
  expect((await act('create_availability_request', { ...period, worker_ids: [2] })).status).toBe(200)
  const recipients = platform.database.all('availabilityRequestRecipients')
  // Request 1 went to both members of the pool, request 2 to worker 2 alone.
  expect(recipients.map((one) => [one.availability_request_id, one.worker_id])).toEqual([
    [1, 1],
    [1, 2],
    [2, 2],
  ])
  expect(platform.database.find('availabilityRequests', 1)).toMatchObject({
    ...period,
    pool_id: 1,
    created_by_user_id: 1,
  })

  // Each row spoils an accepted request in one place: nobody to ask, a start one day earlier, or
  // an end before the start.
  const refusals = [
    [{ ...period, worker_ids: [] }, 'worker_ids'],
    [{ ...period, pool_id: 1, from_date: '2024-06-09' }, 'from_date'],
    [{ ...period, pool_id: 1, through_date: '2024-06-09' }, 'through_date'],
  ] as const
  for (const [body, field] of refusals) {
    expect((await act('create_availability_request', body)).body.errors).toHaveProperty(field)
  }
})
