// @vitest-environment jsdom
import { act, render, screen } from '@testing-library/react'
import { createStore, Provider } from 'jotai'
import { expect, test } from 'vitest'
import type { User } from '@/core/auth/user'
import { useSyncResource } from '@/core/store/readers'
import type { ShiftBatchDay, ShiftBatchRequest } from '@/domain/actions/shifts'
import { worker } from '@/domain/rates/fixtures'
import type { Location } from '@/domain/records/people'
import type { Pool } from '@/domain/records/planning'
import type { Role } from '@/domain/records/settings'
import type { Job, Shift } from '@/domain/records/shifts'
import { createTestStore } from '@/domain/store/testStore'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { buildNotCreatedShifts, type NewBatch } from './notCreatedShifts'
import { StoreWithShifts, SyncStoreOverride } from './SyncStoreOverride'
import { UnchosenWorkerNotice } from './UnchosenWorkerNotice'

/**
 * The two positions differ on purpose: the shift must get the location's own, lat 52 and lng 5,
 * and not that of the address.
 */
const location = {
  ...{ id: 3, client_id: 7, geo_location: { lat: 52, lng: 5 } },
  address: { city: 'Utrecht', province: 'Utrecht', geo_location: { lat: 1, lng: 1 } },
} as unknown as Location

/**
 * Builds shifts from rows that name only what matters to a test. An empty row is a night shift
 * from 22:00 on 28 March to 06:00, and given values win because they are spread last. The job is
 * passed on even though link_to_job is None: leaving out an unused job is up to the caller of the
 * builder.
 */
function build(
  days: Partial<ShiftBatchDay>[],
  attributes: Partial<ShiftBatchRequest['shift_attributes']> = {},
  resources: NewBatch['resources'] = { pools: [], shifts: [] },
) {
  return buildNotCreatedShifts({
    batch: {
      shift_attributes: {
        ...{ location_id: 3, role_id: 2, link_to_job: 'None', flow_configuration_id: 4 },
        ...{ flow_preset: 'Default', audience: 'Everyone' },
        ...attributes,
      },
      shifts: days.map((day) => ({ date: '2026-03-28', start_time: '22:00', end_time: '06:00', ...day })),
    },
    location,
    role: { id: 2 } as Role,
    job: { id: 8 } as Job,
    worker: { ...worker, user: { signup_state: 'Complete' } as User },
    resources,
    userId: 1,
    now: new Date('2026-03-01T12:00:00Z'),
  })
}

test('the shifts of a batch as they will be', () => {
  const days = [{ minutes_breaktime: 45, day_of_week: 6, number_of_workers: 2 }, {}, {}]
  const shifts = build(days, { labor_relation: 'SelfEmployed' })
  // The provisional ids count up from a fixed start in the order of the rows, so building the same
  // batch again gives the same ids.
  expect(shifts.map(({ id }) => id)).toEqual([1_000_000_000_000, 1_000_000_000_001, 1_000_000_000_002])
  // The break of 45 minutes becomes 45 / 60 = 0.75 hours. The fixed 12:00 UTC becomes 13:00 in
  // created_at, which is local time one hour ahead in winter.
  expect(shifts[0]).toMatchObject({
    ...{ status: 'Open', worker_ids_in_concept: [5], number_of_workers: 2, hours_breaktime: 0.75 },
    ...{ location_id: 3, client_id: 7, role_id: 2, job_id: 8, created_by_user_id: 1, shift_batch_id: -1 },
    ...{ location_city: 'Utrecht', location_geo_location: { lat: 52, lng: 5 } },
    ...{ created_at: '2026-03-01 13:00:00', labor_relation: 'SelfEmployed' },
  })
  // These two belong to the row of the request and must not end up in the record of a shift.
  expect(shifts[0]).not.toHaveProperty('minutes_breaktime')
  expect(shifts[0]).not.toHaveProperty('day_of_week')
})

test('who came along is chosen only where they can be planned', () => {
  // Client 7 is the client of the location, so this list blocks the worker on both shifts.
  const blacklist = { id: 1, pool_type: 'Blacklist', client_ids: [7], members: [{ worker_id: 5 }] }
  // Overlaps the first shift from 05:00 to 06:00 on 29 March and leaves the one of 31 March alone.
  // It is at location 4, so work elsewhere counts too.
  const booked = { starts_at: '2026-03-29 05:00:00', ends_at: '2026-03-29 09:00:00', status: 'Booked' }
  const chosenWith = (resources: object) =>
    build([{}, { date: '2026-03-31' }], {}, { pools: [], shifts: [], ...resources }).map(
      ({ worker_ids_in_concept }) => worker_ids_in_concept,
    )
  expect(chosenWith({ pools: [blacklist] })).toEqual([[], []])
  expect(chosenWith({ shifts: [{ id: 9, worker_id: 5, location_id: 4, ...booked }] })).toEqual([[], [5]])
})

test.each([
  ['of the client', { client_ids: [7] }, '[WorkerIsOnBlacklist]'],
  ['of another client', { client_ids: [8] }, undefined],
])('the notice about a worker who is on the blacklist %s', (_, places, reason) => {
  const pools = [
    { id: 1, pool_type: 'Blacklist', members: [{ worker_id: 5 }], ...places },
  ] as unknown as Pool[]
  const shifts = build([{}, { date: '2026-03-31' }], {}, { pools, shifts: [] })
  // The builder gets the members inside the pools, while the store is also given the membership as
  // a resource of its own.
  const { wrapper: Store } = createTestStore({
    ...{ workers: [worker], pools, shifts, users: [] },
    poolMembers: [{ id: 1, pool_id: 1, worker_id: 5 }],
  })
  renderInTheme(
    <Store>
      <UnchosenWorkerNotice workerId={5} shifts={shifts} />
    </Store>,
  )
  // Without a notice queryByText gives null, and so undefined here. The exact text also shows that
  // no times follow the reason, since it holds for both shifts.
  expect(screen.queryByText(/WorkerIsOnBlacklist/)?.textContent).toBe(reason)
})

// An end that isn't later than the start falls on the next day, so 08:00 to 08:00 lasts 24 hours.
// On-call times before the start of the shift move on as well: 21:00 with a shift from 22:00
// becomes 21:00 on 29 March. Without an on-call type the times are left out.
test.each<[Partial<ShiftBatchDay>, Partial<Shift>]>([
  // the clock goes forward that night
  [{}, { starts_at: '2026-03-28 22:00:00', ends_at: '2026-03-29 06:00:00' }],
  [{ start_time: '08:00', end_time: '08:00' }, { ends_at: '2026-03-29 08:00:00' }],
  [{ start_time: '08:00', end_time: '16:30' }, { ends_at: '2026-03-28 16:30:00' }],
  [
    { on_call_shift_type: 'StandByAtHome', on_call_start_time: '23:00', on_call_end_time: '05:00' },
    { on_call_starts_at: '2026-03-28 23:00:00', on_call_ends_at: '2026-03-29 05:00:00' },
  ],
  [
    { on_call_shift_type: 'StandByAtHome', on_call_start_time: '21:00', on_call_end_time: '21:30' },
    { on_call_starts_at: '2026-03-29 21:00:00', on_call_ends_at: '2026-03-29 21:30:00' },
  ],
  [{ on_call_start_time: '23:00', on_call_end_time: '02:00' }, { on_call_starts_at: null }],
])('times of %o', (day, expected) => {
  const [shift] = build([day])
  // Picks from the shift just the fields that the case names, so a case needn't spell out the
  // rest.
  expect(Object.fromEntries(Object.keys(expected).map((key) => [key, shift?.[key as keyof Shift]]))).toEqual(
    expected,
  )
})

// What a row says goes before the batch. A row with only pool 6 keeps the batch's audience Pool,
// but a row for Everyone also drops the batch's pool 9.
test.each([
  [{}, {}, ['Everyone', undefined]],
  [{}, { audience: 'Pool', audience_pool_id: 9 }, ['Pool', 9]],
  [{ audience_pool_id: 6 }, { audience: 'Pool', audience_pool_id: 9 }, ['Pool', 6]],
  [{ audience: 'Everyone' }, { audience: 'Pool', audience_pool_id: 9 }, ['Everyone', undefined]],
] as const)('the audience of a row %o in a batch %o', (day, attributes, expected) => {
  const [shift] = build([day], attributes)
  expect([shift?.audience, shift?.audience_pool_id]).toEqual(expected)
})

/**
 * Reads the name of the place through the shift, which shows whether shifts are still joined with
 * their locations in the store that is laid over.
 */
const ShiftPlaces = () =>
  useSyncResource('shifts').map(({ id, location: place }) => <p key={id}>{`${id} ${place?.name}`}</p>)

test.each([
  ['as it was', SyncStoreOverride, '1 Keuken'],
  ['as it is', StoreWithShifts, '1 Anders'],
])('screens with shifts that are not made yet see the store %s', async (_, Shown, expected) => {
  const store = createStore()
  const { atoms, wrapper } = createTestStore({
    shifts: [{ id: 1, location_id: 3 }],
    locations: [{ id: 3, name: 'Keuken' }],
  })
  // Shift 1 is in the store already and shift 2 is new. Each may show once, as getByText fails on
  // two matches.
  const shifts = [1, 2].map((id) => ({ id, location_id: 3 }) as Shift)
  render(
    <Provider store={store}>
      <Shown shifts={shifts}>
        <ShiftPlaces />
      </Shown>
    </Provider>,
    { wrapper },
  )
  screen.getByText('2 Keuken')
  // Renames the location after the screens have opened: the store that was copied on opening keeps
  // Keuken, the one that follows the real store shows Anders.
  await act(async () => store.set(atoms.locations!, new Map([[3, { id: 3, name: 'Anders' }]])))
  screen.getByText(expected)
})
