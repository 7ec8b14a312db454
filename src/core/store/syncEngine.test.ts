// @vitest-environment jsdom
import { atom, createStore } from 'jotai'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createDeviceCopy } from './deviceCopy'
import type { PlatformRecord, ResourceRecords } from './record'
import { createSyncEngine, type SyncEngine, type SyncResponse } from './syncEngine'

/**
 * `since` null marks an answer that holds everything; a time marks one that holds only changes
 * after it. `at` is the time that the next request is expected to send as its `since`.
 */
const answer = (resources: ResourceRecords, since: string | null, at: string): SyncResponse => ({
  resources,
  meta: { since, queried_at: at },
})

/**
 * Without a title the key is there but undefined, which `toEqual` treats as absent, so these
 * records also match what comes back from the JSON of the copy.
 */
const role = (id: number, title?: string): PlatformRecord & { title?: string } => ({ id, title })

/**
 * The id is fixed, so a user of another type is a change to the same record and not a second user.
 */
const user = (type: string): PlatformRecord & { type: string } => ({ id: 7, type })

/**
 * Lets a test hold a request or a write open and settle it later. The assertion on `settle` holds
 * because a Promise runs its executor before the constructor returns.
 */
function defer<Value>() {
  let settle: { resolve: (value: Value) => void; reject: (error: Error) => void } | undefined
  const promise = new Promise<Value>((resolve, reject) => {
    settle = { resolve, reject }
  })
  return { promise, ...settle! }
}

/**
 * Shared by all engines of one test, so that an engine opened later finds what an earlier one
 * saved, as after a reload.
 */
const saved = new Map<string, unknown>()
const database = {
  get: vi.fn(async (key) => saved.get(key)),
  getMany: vi.fn(async (keys) => keys.map((key: string) => saved.get(key))),
  keys: async () => [...saved.keys()],
  setMany: vi.fn(async (entries) => {
    for (const [key, value] of entries) saved.set(key, value)
  }),
} as unknown as NonNullable<Parameters<typeof createDeviceCopy>[1]>

/**
 * Reads only piece 0 of the roles. Where there is none, the text "null" is parsed and the result
 * is null, not an empty list.
 */
const savedRoles = () => JSON.parse(String(saved.get('key:pieces:roles:0') ?? null))
const savedTime = () => JSON.parse(localStorage.getItem('key:pieces:at') ?? 'null')
/**
 * `syncNow` settles before the copy is written, so tests have to poll for the time. It is saved
 * after the records, so once it is there the records can be checked too.
 */
const allSaved = (at: string) => vi.waitFor(() => expect(savedTime()).toBe(at))

/** The platform's answers, in the order of the requests. */
const request = vi.fn<(since?: string) => Promise<SyncResponse>>()

const opened: SyncEngine[] = []

/**
 * Each call makes a store of its own, but `request`, `saved` and localStorage are shared. Opening
 * twice in a test therefore stands for two visits, or for two windows when channels are passed.
 */
function open(channel?: Parameters<typeof createSyncEngine>[0]['channel']) {
  const store = createStore()
  const isSyncingAtom = atom(false)
  const engine = createSyncEngine({
    store,
    isSyncingAtom,
    deviceCopy: createDeviceCopy('key', database),
    request,
    channel,
  })
  opened.push(engine)
  const state = () => store.get(engine.stateAtom)
  // Looks the resource up anew on each call, since a full answer may drop it; the result is then
  // undefined, which differs from an empty list.
  const roles = () => {
    const resource = state().resources?.roles
    return resource && store.get(resource.state.all)
  }
  const isOutdated = () => store.get(engine.isOutdatedAtom)
  return { engine, state, roles, isOutdated, isSyncing: () => store.get(isSyncingAtom) }
}

/**
 * Starts with nothing saved, so the answer must be a full one. Waiting for t1 to be saved keeps
 * this first write from mixing with those a test looks at; the next request asks since t1.
 */
async function openWith(resources: ResourceRecords) {
  request.mockResolvedValueOnce(answer(resources, null, 't1'))
  const store = open()
  await store.engine.start()
  await allSaved('t1')
  return store
}

beforeEach(() => {
  saved.clear()
  localStorage.clear()
  request.mockReset()
  vi.spyOn(console, 'warn').mockImplementation(() => {})
})
afterEach(() => {
  // `splice(0)` empties the list while handing over its engines, so none is stopped again after a
  // later test. Stopping them matters because a failed sync leaves a retry waiting.
  for (const engine of opened.splice(0)) engine.stop()
  vi.restoreAllMocks()
  vi.useRealTimers()
})

test('without a copy everything is loaded, with one only what changed since', async () => {
  const { engine, state } = await openWith({ roles: [role(1)], pools: [] })
  expect(request.mock.calls).toEqual([[undefined, 0]])
  expect(state()).toMatchObject({ isLoading: false, resources: { pools: { name: 'pools' } } })
  engine.stop()

  request.mockResolvedValueOnce(answer({ roles: [role(2)] }, 't1', 't2'))
  const next = open()
  await next.engine.start()
  expect(request).toHaveBeenLastCalledWith('t1', 0)
  expect(next.roles()).toEqual([role(1), role(2)])
  // The offline engine below has only the copy to show, so role 2 must be in it before this engine
  // stops.
  await allSaved('t2')
  next.engine.stop()

  request.mockRejectedValueOnce(new Error('offline'))
  const offline = open()
  await offline.engine.start()
  expect(offline.state().isLoading).toBe(false)
  expect(offline.roles()).toEqual([role(1), role(2)])
})

test('a first load that fails leaves the error and nothing else', async () => {
  const { engine, state } = open()
  request.mockRejectedValueOnce(new Error('down'))
  await engine.start()
  expect(state()).toMatchObject({ isLoading: false, error: { message: 'down' } })
  expect(state().resources).toBeUndefined()
})

// Each case starts at t1 with roles 1 "a" and 2 "b" and a Worker. `next` is the time the following
// request must ask from. Two answers mean that a single `syncNow` has to fetch both: the first
// can't be applied as changes, so a full one follows. In the first case role 2 comes twice and the
// last one counts; as whole records are replaced, its old title "b" is gone too.
test.each<{ name: string; answers: SyncResponse[]; roles?: PlatformRecord[]; next: string; error?: string }>([
  {
    name: 'changes replace, add and remove whole records',
    answers: [
      answer(
        {
          roles: [
            role(3, 'c'),
            { id: 1, deleted_at: 't' },
            role(0),
            role(2, 'first'),
            role(2),
            { id: 9, deleted_at: 't' },
          ],
          unknown: [],
        },
        't1',
        't2',
      ),
    ],
    roles: [role(0), role(2), role(3, 'c')],
    next: 't2',
  },
  {
    name: 'a full answer takes the place of everything',
    answers: [answer({ pools: [] }, null, 't2')],
    roles: undefined,
    next: 't2',
  },
  {
    name: 'an answer to another question changes nothing',
    answers: [answer({ roles: [role(5)] }, 't0', 't2')],
    roles: [role(1, 'a'), role(2, 'b')],
    next: 't1',
    error: '"since" parameter in response does not match request: t1 ',
  },
  {
    name: 'a resource that was never loaded leads to a full answer',
    answers: [
      answer({ roles: [role(5)], views: [role(1)] }, 't1', 't2'),
      answer({ roles: [], views: [] }, null, 't3'),
    ],
    roles: [],
    next: 't3',
    error: 'Resource views not loaded!',
  },
  {
    name: 'who is of another type from now on gets all that they may see',
    answers: [
      answer({ users: [user('Staff')] }, 't1', 't2'),
      answer({ roles: [role(1), role(5)], users: [user('Staff')] }, null, 't3'),
    ],
    roles: [role(1), role(5)],
    next: 't3',
  },
])('$name', async ({ answers, roles: expected, next, error }) => {
  // Given in descending order, so that the expected lists also show that records are sorted by id.
  const { engine, state, roles } = await openWith({
    roles: [role(2, 'b'), role(1, 'a')],
    users: [user('Worker')],
  })
  for (const each of answers) request.mockResolvedValueOnce(each)
  await engine.syncNow()
  expect(roles()).toEqual(expected)
  // For the resource that was never loaded, the message is expected to remain although the full
  // answer after it succeeded.
  expect((state().error as Error | undefined)?.message).toBe(error)
  expect(state().isLoading).toBe(false)
  // This request fails on purpose: it changes no records, but its first argument reveals the time
  // the engine had reached.
  request.mockRejectedValueOnce(new Error('end'))
  await engine.syncNow()
  expect(request.mock.lastCall?.[0]).toBe(next)
  await allSaved(next)
})

test('who asks during a sync, also for a hard one, gets one that began after the question', async () => {
  const { engine, roles, isSyncing } = await openWith({ roles: [] })
  const first = defer<SyncResponse>()
  request.mockReturnValueOnce(first.promise)
  const running = engine.syncNow()
  expect(isSyncing()).toBe(true)
  // Queued before the first answer is released, because the next request may start as soon as that
  // one is done. Its `since` is t2, the time of the first answer, even though one of the two
  // callers wants a hard sync.
  request.mockResolvedValueOnce(answer({ roles: [role(1)] }, 't2', 't3'))
  const asked = [engine.syncNow(true), engine.syncNow()]
  first.resolve(answer({}, 't1', 't2'))
  await running
  expect(roles()).toEqual([])
  await Promise.all(asked)
  expect(roles()).toEqual([role(1)])
  // One request for opening, one for the running sync and one that both later callers share.
  expect(request).toHaveBeenCalledTimes(3)
})

test('a hard sync leaves the screens in place while it runs', async () => {
  const { engine, state, roles, isSyncing } = await openWith({ roles: [role(1)] })
  const full = defer<SyncResponse>()
  request.mockReturnValueOnce(full.promise)
  const hardSync = engine.syncNow(true)
  // `isLoading` would take the screens away, so during a hard sync only the separate syncing flag
  // may be set.
  expect([state().isLoading, isSyncing()]).toEqual([false, true])
  full.resolve(answer({ roles: [role(2)] }, null, 't2'))
  await hardSync
  expect([roles(), isSyncing()]).toEqual([[role(2)], false])
})

test.each([
  ['an incremental', false],
  ['another hard', true],
])('changes made during a hard sync come with %s one, and stay', async (_, isHard) => {
  const { engine, roles } = await openWith({ roles: [] })
  const full = defer<SyncResponse>()
  request.mockReturnValueOnce(full.promise)
  const hardSync = engine.syncNow(true)
  request.mockResolvedValueOnce(answer({ roles: [role(1)] }, 't1', 't3'))
  // Awaited while the full answer is still held back, so this sync must not queue behind the hard
  // one, or the test would never go on.
  await engine.syncNow(isHard)
  expect(roles()).toEqual([role(1)])
  // The full answer dates from t2 and lacks role 1, which came with t3. Applied alone it would
  // lose that role, so a further request since t2 must bring it back; its answer has to be queued
  // before the full one is released.
  request.mockResolvedValueOnce(answer({ roles: [role(1)] }, 't2', 't4'))
  full.resolve(answer({ roles: [] }, null, 't2'))
  await hardSync
  await allSaved('t4')
  expect(roles()).toEqual([role(1)])
})

test('an answer that comes after the end is neither shown nor saved', async () => {
  const { engine, roles, isSyncing } = await openWith({ roles: [] })
  const late = defer<SyncResponse>()
  request.mockReturnValueOnce(late.promise)
  const running = engine.syncNow()
  engine.stop()
  late.resolve(answer({ roles: [role(1)] }, 't1', 't2'))
  await running
  // Leaves time for a wrongful write to happen, as its absence can't be waited for.
  await new Promise((resolve) => setTimeout(resolve, 20))
  expect([roles(), isSyncing(), savedTime(), savedRoles()]).toEqual([[], false, 't1', null])
})

test('a sync waits for blocking hooks and fails with them; the others run after it', async () => {
  const { engine, roles } = await openWith({ roles: [] })
  const afterwards = vi.fn(() => roles())
  engine.registerHook('after', afterwards)
  // The third argument makes the hook blocking: its rejection fails the sync, and the roles stay
  // empty.
  engine.registerHook('before', () => Promise.reject(new Error('not now')), true)
  request.mockResolvedValue(answer({ roles: [role(1)] }, 't1', 't2'))
  await engine.syncNow()
  expect(roles()).toEqual([])
  engine.unregisterHook('before')
  await engine.syncNow()
  // Only the last result counts, whatever the hook saw around the failed sync. It reads the roles
  // itself, which shows that they were in place when it ran.
  expect(afterwards.mock.results.at(-1)?.value).toEqual([role(1)])
})

test('the time is saved only with all records, and taken away when they could not be', async () => {
  const { engine } = await openWith({ roles: [], pools: [] })
  const writing = defer<void>()
  // Forgets the write made while opening, so that the wait below is for the write of this sync.
  vi.mocked(database.setMany).mockClear()
  vi.mocked(database.setMany).mockReturnValueOnce(writing.promise)
  request.mockResolvedValueOnce(answer({ roles: [role(1)] }, 't1', 't2'))
  await engine.syncNow()
  await vi.waitFor(() => expect(database.setMany).toHaveBeenCalled())
  // With the records still being written, the old time must stand: t2 beside old records would
  // make a later visit skip role 1 for good.
  expect(savedTime()).toBe('t1')
  writing.reject(new Error('disk full'))
  await vi.waitFor(() => expect(savedTime()).toBe(null))

  // the next change is of another resource, but what failed must be there too
  request.mockResolvedValueOnce(answer({ pools: [role(1)] }, 't2', 't3'))
  await engine.syncNow()
  await allSaved('t3')
  expect(savedRoles()).toEqual([role(1)])
})

// An empty answer still moves the time on from t1 to t2, and must not keep the next change from
// being saved.
test('changes are saved after a sync that brought none', async () => {
  const { engine } = await openWith({ roles: [] })
  request.mockResolvedValueOnce(answer({}, 't1', 't2'))
  await engine.syncNow()
  await allSaved('t2')
  request.mockResolvedValueOnce(answer({ roles: [role(1)] }, 't2', 't3'))
  await engine.syncNow()
  await allSaved('t3')
  expect(savedRoles()).toEqual([role(1)])
})

test('a failed sync tries again by itself, after growing pauses', async () => {
  const { engine, roles, isOutdated } = await openWith({ roles: [] })
  // Only now, since opening waits on real timers.
  vi.useFakeTimers()
  // The reset also clears the count, so the sync below is call 1. Retries follow after 1000, 2000
  // and 4000 ms as calls 2, 3 and 4; the one after 8000 ms is call 5 and succeeds, after which no
  // more may come.
  request.mockReset().mockRejectedValue(new Error('down'))
  await engine.syncNow()
  expect(isOutdated()).toBe(true)
  for (const [index, pause] of [1000, 2000, 4000].entries()) {
    await vi.advanceTimersByTimeAsync(pause - 1)
    expect(request).toHaveBeenCalledTimes(index + 1)
    await vi.advanceTimersByTimeAsync(1)
    expect(request).toHaveBeenCalledTimes(index + 2)
  }
  request.mockResolvedValue(answer({ roles: [role(1)] }, 't1', 't2'))
  await vi.advanceTimersByTimeAsync(8000)
  expect([roles(), isOutdated()]).toEqual([[role(1)], false])
  await vi.advanceTimersByTimeAsync(100_000)
  expect(request).toHaveBeenCalledTimes(5)
})

test('a first load that failed is there as soon as the platform is', async () => {
  const { engine, roles } = open()
  // Set before the start, so that the retry planned by its failure runs on the fake clock.
  vi.useFakeTimers()
  request.mockRejectedValueOnce(new Error('down'))
  await engine.start()
  request.mockResolvedValueOnce(answer({ roles: [role(1)] }, null, 't1'))
  await vi.advanceTimersByTimeAsync(1000)
  expect(roles()).toEqual([role(1)])
})

/** What one of them posts reaches the others. */
function createChannels(count: number) {
  const channels = Array.from({ length: count }, () => {
    const channel: NonNullable<Parameters<typeof open>[0]> = {
      onmessage: null,
      postMessage(data) {
        // Delivers at once and within the call, unlike a real BroadcastChannel. `channels` is read
        // only on posting, when the array is complete.
        for (const other of channels)
          if (other !== channel) other.onmessage?.call(null as never, { data } as MessageEvent)
      },
      close() {
        channel.onmessage = null
      },
    }
    return channel
  })
  return channels
}

test('the windows of a user follow what one of them fetches, and ask for what they miss', async () => {
  const saves: { at: number; record: PlatformRecord }[] = []
  let now = 0
  // A small platform with a clock that ticks once per answer. A record saved after answer 2 gets
  // 2.5, so a request since 2 finds it and one since 3 doesn't.
  request.mockImplementation(async (since) => {
    const records = saves.filter(({ at }) => at > Number(since ?? 0)).map(({ record }) => record)
    now += 1
    return answer({ roles: records }, since ?? null, `${now}`)
  })
  const save = (record: PlatformRecord) => saves.push({ at: now + 0.5, record })
  const [one, other] = createChannels(2)
  const first = open(one)
  await first.engine.start()
  await allSaved('1')
  const second = open(other)
  await second.engine.start()

  request.mockClear()
  save(role(1))
  await second.engine.syncNow()
  expect(first.roles()).toEqual([role(1)])
  // One request served both windows: the first got role 1 through the channel.
  expect(request).toHaveBeenCalledOnce()
  // both ask at the same moment
  save(role(2))
  await Promise.all([first.engine.syncNow(), second.engine.syncNow()])
  save(role(3))
  await first.engine.syncNow()
  await vi.waitFor(() => expect(second.roles()).toEqual([role(1), role(2), role(3)]))
  // Time for the windows to go on prompting each other, if they did. The count has only an upper
  // bound, as it depends on how their requests interleave.
  await new Promise((resolve) => setTimeout(resolve, 50))
  // and then they are at rest
  expect(request.mock.calls.length).toBeLessThan(10)
})
