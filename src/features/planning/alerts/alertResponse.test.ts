import { expect, test } from 'vitest'
import { countResponse, formatShare } from './alertResponse'

const at = '2026-03-02 10:00:00'

test('the response of an alert is counted, also by channel', () => {
  const { total, read, optated, channels } = countResponse([
    { read_at: at, read_through_channel: 'PushNotification', optated_at: at },
    { read_at: at, read_through_channel: 'Email' },
    { read_at: at, read_through_channel: 'PushNotification' },
    { read_at: null, read_through_channel: null },
  ])
  expect([formatShare(read, total), formatShare(optated, total)]).toEqual(['3 (75,00%)', '1 (25,00%)'])
  expect(channels.map(({ channel, count }) => [channel, formatShare(count, read)])).toEqual([
    ['PushNotification', '2 (66,67%)'],
    ['Email', '1 (33,33%)'],
  ])
  expect(formatShare(0, 0)).toBe('0 (0,00%)')
})
