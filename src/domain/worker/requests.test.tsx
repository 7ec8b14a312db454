// @vitest-environment jsdom
import { renderHook, waitFor } from '@testing-library/react'
import { StrictMode } from 'react'
import { beforeEach, expect, test } from 'vitest'
import { startWorkerBridge } from '@/core/worker/bridge'
import { usePlanningWorkerSearch } from '@/domain/planning/usePlanningWorkerSearch'
import { buildResources, buildShift, worker } from '@/domain/rates/fixtures'
import { useCalculatedWorkerRates } from '@/domain/rates/shift/useCalculatedWorkerRates'
import type { Shift } from '@/domain/records/shifts'
import { createTestStore } from '@/domain/store/testStore'
import { webWorkerDispatcher } from './dispatcher'
import { requestPlanningRates, requestSearch } from './requests'

/** Runs the functions of the background worker, on copies of what is sent to and fro. */
function createWorkerDouble(): Worker {
  // Answers in later microtasks, as a real thread never answers within `postMessage`. `onmessage`
  // is looked up on delivery, so a handler that is set after creation still gets the answer.
  const double = {
    onmessage: (_: { data: unknown }) => {},
    postMessage(request: Parameters<typeof webWorkerDispatcher>[0]['data']) {
      // Throws at the sender when a request holds a function, such as `write` in the declarations
      // below. The shift gets through because `plainRecord` drops lists whose first entry has a
      // `$model`.
      const data = structuredClone(request)
      const answer = (response: unknown) => {
        // Copied before it is queued, so an answer that can't be cloned throws inside the
        // dispatcher, which then posts an error instead.
        const copy = structuredClone(response)
        queueMicrotask(() => double.onmessage({ data: copy }))
      }
      queueMicrotask(() => webWorkerDispatcher({ data }, answer))
    },
    terminate() {},
  }
  return double as unknown as Worker
}

// Each test gets a bridge and a worker of its own, but the queue in `requests.ts` lives in its
// module and is shared by them.
beforeEach(() => startWorkerBridge(createWorkerDouble))

/** With what can't be copied or would take along the whole store. */
const shift: Shift = {
  ...buildShift({ date: '2026-03-09', starts_at: '2026-03-09 09:00:00', ends_at: '2026-03-09 17:00:00' }),
  $model: 'Shift',
  declarations: [{ $model: 'Declaration', write: () => {} } as never],
}

test('candidates are found among the records of the store, and come back as those', async () => {
  // Worker 5 is booked for the same hours at another location, which blocks shift 11. Its copy,
  // number 13, is three days later and must not be named among the blocked shifts.
  const other = { ...shift, id: 12, status: 'Booked', worker_id: 5, location_id: 4 }
  const relationship = { id: 8, worker_id: 5, client_id: 7, location_id: 3, status: 'Active' }
  const { wrapper } = createTestStore({
    workers: [worker, { ...worker, id: 6, company_name: 'Flex' }],
    users: [{ id: 5, email: 'anna@vlot.example' }],
    availabilityCalendars: [
      { id: 1, worker_id: 6, availability: { '2026-03-09': ['08:00', '18:00'], '2026-03-10': false } },
    ],
    optations: [{ id: 3, shift_id: 99, worker_id: 6, status: 'Active' }],
    locations: [{ id: 3 }],
    shifts: [
      shift,
      other,
      { ...other, id: 13, starts_at: '2026-03-12 09:00:00', ends_at: '2026-03-12 17:00:00' },
    ],
    shiftAlerts: [],
    pools: [{ id: 2, pool_type: 'Favorites', title: 'Toppers', client_ids: [7], location_ids: null }],
    poolMembers: [{ id: 1, pool_id: 2, worker_id: 6 }],
    relationships: [{ ...relationship, number_of_worked_shifts: 4 }],
    messageConfigurations: [],
    tenantSettings: [],
  })
  // Made outside the hook's callback, so that each render passes the same array.
  const shifts = [shift]
  const { result } = renderHook(() => usePlanningWorkerSearch({ shifts, omitCategories: ['AllWithRole'] }), {
    wrapper: ({ children }) => <StrictMode>{wrapper({ children })}</StrictMode>,
  })
  await waitFor(() => expect(result.current.workers).toHaveLength(2))
  // Worker 6 is free from 08:00 to 18:00, around the shift of 09:00 to 17:00, and is in a pool for
  // client 7. Their optation is for shift 99, so the list for this shift is empty. The email and
  // the pool title show that the results are joined with records of the store.
  expect(result.current.workers).toMatchObject([
    {
      ...{ id: 5, user: { email: 'anna@vlot.example' }, categories: ['RecentlyWorkedAtLocation'] },
      blocked_shifts: [{ shift_id: 11, reason: 'BookingElsewhere', other_shift_id: 12 }],
      ...{
        location_relations: [{ id: 8, number_of_worked_shifts: 4 }],
        number_of_worked_shifts_for_tenant: 4,
      },
    },
    {
      ...{ id: 6, company_name: 'Flex', available_shift_ids: [11], optations: [] },
      ...{ favorite_pools: [{ title: 'Toppers' }], categories: ['Available', 'FavoriteForClient'] },
    },
  ])
})

test('rates are calculated in the background', async () => {
  const { wrapper } = createTestStore({ ...buildResources(), tenantSettings: [] })
  const shifts = [shift]
  const { result } = renderHook(() => useCalculatedWorkerRates({ worker, shifts }), { wrapper })
  await waitFor(() => expect(result.current.rates).toMatchObject({ 11: { baseRate: 15 } }))

  const input = { worker, shifts, resources: buildResources(), defaultWorkerVatRate: 'High' as const }
  // Both are asked for at once, but the second is posted only when the first is done. Only
  // agreements of the worker in question are sent along, so worker 6 gets none of those of worker
  // 5.
  const prices = [worker, { ...worker, id: 6 }].map((one) => requestPlanningRates({ ...input, worker: one }))
  // A missing rate is a result for that shift and not a rejection: the promise is fulfilled and
  // the other worker keeps their price. The amount of 112.5 is 7.5 times the base rate of 15.
  expect(await Promise.all(prices)).toMatchObject([
    { 11: { state: 'Success', workerId: 5, workerShiftAmount: 112.5 } },
    { 11: { state: 'Error', error: 'WorkerRate:MissingRateInformation' } },
  ])
})

test('what is found is the item itself', async () => {
  // `open` can't be cloned, so the search works only if the items themselves stay on this side.
  // The hit comes back with `refIndex` 1, which is looked up in the list; `toBe` checks that it is
  // the same object and no copy.
  const items = ['De Linde', 'Het Anker'].map((label) => ({ label, open: () => label }))
  const [hit] = await requestSearch(items, 'anker')
  expect(hit?.item).toBe(items[1])
})
