// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '../api/url'
import { getStoreKey, prepareStore, takeStoreSources } from './firstRequests'

// jsdom brings no IndexedDB, so the database answers as an empty one and what a store gets can
// only come from the network.
vi.mock('idb-keyval', () => ({
  get: async () => undefined,
  getMany: async () => [],
  keys: async () => [],
  setMany: async () => {},
}))

/**
 * Makes a new Response for each call, because the body of one can be read only once.
 */
const fetchAnswer = vi.fn(async (_url: string) =>
  Response.json({ resources: { roles: [] }, meta: { since: null, queried_at: 't1' } }),
)

beforeEach(() => {
  setTenantUrlPrefix(7)
  fetchAnswer.mockClear()
  vi.stubGlobal('fetch', fetchAnswer)
})

test('a store takes over what was asked for while the app started, once', async () => {
  const key = getStoreKey({ tenantId: 7, userId: 1 })
  prepareStore(key)
  const { request, deviceCopy } = takeStoreSources(key)
  // Asks with the same time as `prepareStore` did, so it gets the answer already under way and no
  // second fetch goes out.
  expect(await request(deviceCopy.time)).toMatchObject({ resources: { roles: [] } })
  expect(fetchAnswer).toHaveBeenCalledOnce()
  await request('t1')
  expect(fetchAnswer.mock.lastCall?.[0]).toMatch(/sync\?since=t1$/)

  // back from the lock screen: the store still runs
  prepareStore(key)
  // The key stays among the prepared ones after the store has taken its sources, so the count
  // remains at 2.
  expect(fetchAnswer).toHaveBeenCalledTimes(2)
})

test('after a long time without a network, a request that gets no answer still ends within minutes', async () => {
  const limit = vi.spyOn(AbortSignal, 'timeout')
  const { request } = takeStoreSources(getStoreKey({ tenantId: 7, userId: 3 }))
  // The factor stops at 1 + 3: 100 failures give 4 × 30,000 = 120,000 ms, and one gives 60,000.
  for (const failureCount of [0, 1, 100]) await request('t1', failureCount)
  expect(limit.mock.calls).toEqual([[30_000], [60_000], [120_000]])
})

test('what no store has taken is dropped', async () => {
  const key = getStoreKey({ tenantId: 7, userId: 2 })
  const drop = prepareStore(key)
  drop()
  await takeStoreSources(key).request()
  expect(fetchAnswer).toHaveBeenCalledTimes(2)
})
