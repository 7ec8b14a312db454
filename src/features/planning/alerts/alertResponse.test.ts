/*
 * Checks the figures under an alert and the rule by which responses from elsewhere are credited to
 * its recipients. It works on plain objects, without a store or rendering. The expected texts have
 * a decimal comma.
 */
import { expect, test } from 'vitest'
import { countResponse, formatShare, withAllResponses } from './alertResponse'

const at = '2026-03-02 10:00:00'

test('the response of an alert is counted, also by channel', () => {
  const { total, read, optated, channels } = countResponse([
    { read_at: at, read_through_channel: 'PushNotification', optated_at: at },
    { read_at: at, read_through_channel: 'Email' },
    { read_at: at, read_through_channel: 'PushNotification' },
    { read_at: null, read_through_channel: null },
  ])
  expect([formatShare(read, total), formatShare(optated, total)]).toEqual(['3 (75,00%)', '1 (25,00%)'])
  // The channels are shares of the 3 who read, not of all 4, and stand in the order in which they
  // were first met. The null of the last recipient makes no channel.
  expect(channels.map(({ channel, count }) => [channel, formatShare(count, read)])).toEqual([
    ['PushNotification', '2 (66,67%)'],
    ['Email', '1 (33,33%)'],
  ])
  // Without recipients the share is 0 rather than the NaN of 0 / 0.
  expect(formatShare(0, 0)).toBe('0 (0,00%)')
})

test('who was called and responds from the list of work counts too', () => {
  const alert = { shift_ids: [1, 2], created_at: '2026-03-02 10:00:00' }
  const respond = (worker_id: number, shift_id: number, created_at: string) => ({
    worker_id,
    shift_id,
    created_at,
  })
  // Worker 5 responded both before and after the call, 6 only before it, 7 to a shift that the
  // alert isn't about, and 8 after the call while having a response on record already.
  const optations = [
    respond(5, 1, '2026-03-02 09:00:00'),
    respond(5, 2, '2026-03-02 11:00:00'),
    respond(6, 1, '2026-03-02 09:00:00'),
    respond(7, 3, '2026-03-02 11:00:00'),
    respond(8, 1, '2026-03-02 11:00:00'),
  ]
  const recipients = [5, 6, 7, 8].map((worker_id) => ({
    worker_id,
    optated_at: worker_id === 8 ? '2026-03-02 10:30:00' : null,
  }))
  // Worker 5 gets the 11:00 response, as the one of 09:00 precedes the call. For 6 and 7 nothing
  // is found, which turns their null into undefined. Worker 8 keeps 10:30: what is on record goes
  // before what is found.
  expect(withAllResponses(recipients, alert, optations).map(({ optated_at }) => optated_at)).toEqual([
    '2026-03-02 11:00:00',
    undefined,
    undefined,
    '2026-03-02 10:30:00',
  ])
})
