/*
 * Sends availability answers to the test platform as a signed-in user, then reads the calendar,
 * its log and the recipients of the request back from the database. The first test makes two
 * updates that build on each other, and the second expects refusals that leave no calendar behind.
 */
import { expect, test } from 'vitest'
import { setUpTestPlatform } from '../testPlatform'

const platform = setUpTestPlatform()

const update = async (body: object, name = 'wim') =>
  platform.send('POST /actions/update_worker_availability', { token: await platform.signIn(name), body })

const day = { date: '2024-06-11', available: true, start_time: '08:00', end_time: '16:00' }
const night = { date: '2024-06-12', available: true, start_time: '22:00', end_time: '06:00' }
const absent = { date: '2024-06-13', available: false, start_time: '', end_time: null }

test('a worker fills in their own calendar, and answers what they were asked', async () => {
  const asked = { from_date: '2024-06-11', through_date: '2024-06-13', created_by_user_id: 1 }
  const request = platform.database.insert('availabilityRequests', asked)
  for (const worker_id of [1, 2]) {
    platform.database.insert('availabilityRequestRecipients', {
      worker_id,
      availability_request_id: request.id,
    })
  }
  const dates = [day, { ...night, end_time_is_next_day: true }, absent]
  const answer = { worker_id: 1, availability_request_id: request.id, dates }
  expect((await update(answer)).status).toBe(200)
  // This answer names 11 June alone and carries no request id. It has to turn that day to false
  // and leave 12 and 13 June as the first answer stored them.
  expect((await update({ worker_id: 1, dates: [{ ...day, available: false }] }, 'sanne')).status).toBe(200)

  const [calendar] = platform.database.all('availabilityCalendars')
  expect(calendar?.availability).toEqual({
    '2024-06-11': false,
    '2024-06-12': ['22:00', '06:00', '+1'],
    '2024-06-13': false,
  })
  expect(calendar?.update_log.map((update) => update.dates.length)).toEqual([3, 1])
  const recipients = platform.database.all('availabilityRequestRecipients')
  // Worker 2 was asked too but gave no answer, so just the first recipient has a time of response.
  expect(recipients.map(({ responded_at }) => Boolean(responded_at))).toEqual([true, false])
})

test('the calendar of a colleague, and a "yes" without its times, are refused', async () => {
  expect((await update({ worker_id: 2, dates: [day] })).status).toBeGreaterThanOrEqual(403)
  // The night is at index 1 of the dates, hence the 1 in the error key.
  const answer = await update({ worker_id: 1, dates: [day, { ...night, end_time: '' }] })
  expect(answer.body.errors).toHaveProperty(['dates.1.end_time'])
  expect(platform.database.all('availabilityCalendars')).toEqual([])
})
