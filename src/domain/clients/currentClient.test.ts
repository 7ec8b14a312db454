// @vitest-environment jsdom
import { expect, test, vi } from 'vitest'
import { toApiDate } from '@/core/dates/parse'
import { useFindWork } from '@/domain/find-work/context'
import { readInStore } from '@/domain/store/readInStore'
import { useClientOpenShifts, useCurrentClient, useLocationContacts } from './currentClient'

/**
 * The hook keeps shifts from today on, so the dates have to follow the day on which the test runs.
 */
const today = toApiDate('Today')
/**
 * All shifts end at the same time, which leaves the start to decide their order.
 */
const shift = (id: number, date: string, time: string) => ({
  id,
  client_id: 2,
  status: 'Open',
  date,
  starts_at: `${date} ${time}`,
  ends_at: `${date} 23:00:00`,
})

test('open shifts of the own client with the workers who want them', () => {
  const records = {
    clients: [{ id: 2 }],
    shifts: [
      shift(1, today, '12:00:00'),
      shift(2, today, '08:00:00'),
      shift(3, toApiDate('Yesterday'), '08:00:00'),
      { ...shift(4, today, '08:00:00'), client_id: 9 },
    ],
    users: [{ id: 1 }, { id: 2, login_disabled: true }, { id: 3 }],
    workers: [
      { id: 11, user_id: 1 },
      { id: 10, user_id: 3 },
      { id: 12, user_id: 2 },
    ],
    optations: [
      { id: 1, shift_id: 1, worker_id: 11, status: 'Active' },
      { id: 2, shift_id: 1, worker_id: 12, status: 'Active' },
      { id: 3, shift_id: 1, worker_id: 10, status: 'Active' },
      { id: 4, shift_id: 1, worker_id: 10, status: 'Active', shift_changed_after_optation: true },
      { id: 5, shift_id: 1, worker_id: 10, status: 'Cancelled' },
    ],
  }
  // The user is a client, so the only stored client, 2, becomes the filter. That drops shift 4, of
  // client 9, while yesterday's date drops shift 3. Shift 2 starts at 08:00 and goes before shift
  // 1, at 12:00.
  const shifts = readInStore(() => useClientOpenShifts(), records, { id: 4, type: 'Client' })
  expect(shifts.map(({ id }) => id)).toEqual([2, 1])
  // The full list keeps everything; the active one loses 4, from before the shift was changed, and
  // 5, which was cancelled.
  expect(shifts[1]?.optations).toHaveLength(5)
  expect(shifts[1]?.activeOptations.map(({ id }) => id)).toEqual([1, 2, 3])
  // Worker 12 is left out because the login of user 2 is disabled, although optation 2 itself
  // still counts as active above. Worker 10 keeps one optation of three.
  expect(shifts[1]?.workersWithActiveOptations.map(({ id, optations }) => [id, optations.length])).toEqual([
    [10, 1],
    [11, 1],
  ])
  // The filter is spread last, so an explicit undefined takes away the hook's own date. Staff have
  // no current client either, which leaves the status as the only condition, and all four shifts
  // are open.
  const all = readInStore(() => useClientOpenShifts({ filter: { date: undefined } }), records, {
    type: 'Staff',
  })
  expect(all).toHaveLength(4)
})

test('the contacts of a location', () => {
  // Contact 3 has no role at the location, and contact 4 has one but belongs to another client.
  const records = {
    locations: [{ id: 12, client_id: 2 }],
    clientContacts: [
      { id: 1, client_id: 2, location_roles: { 12: ['View'] } },
      { id: 2, client_id: 2, location_roles: { 12: ['FinancialContact'] } },
      { id: 3, client_id: 2, location_roles: {} },
      { id: 4, client_id: 9, location_roles: { 12: ['View'] } },
    ],
  }
  const idsFor = (options: Parameters<typeof useLocationContacts>[0]) =>
    readInStore(() => useLocationContacts(options), records).map(({ id }) => id)
  // With a bare id the client is looked up through the stored location; the object in the next
  // case brings its own client_id.
  expect(idsFor({ location: 12 })).toEqual([1, 2])
  expect(idsFor({ location: { id: 12, client_id: 2 }, roles: ['FinancialContact'] })).toEqual([2])
  // Location 99 is not in the store, so no client is known and the list is empty.
  expect(idsFor({ location: 99 })).toEqual([])
})

test('screens that need a client or find-work context fail without it', () => {
  // React reports errors thrown while rendering to the console; the mock keeps these expected ones
  // out of the output.
  vi.spyOn(console, 'error').mockReturnValue()
  // A client is in the store, but a staff user doesn't work for it, so it must not be taken as the
  // current one.
  expect(() => readInStore(useCurrentClient, { clients: [{ id: 2 }] }, { type: 'Staff' })).toThrow(
    'No client logged in',
  )
  expect(() => readInStore(useFindWork, {})).toThrow('Could not find a FindWork context!')
})
