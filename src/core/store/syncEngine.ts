import { type Atom, atom, type createStore, type PrimitiveAtom } from 'jotai'
import { logDebug, measure } from '../util/diagnostics'
import { readField } from '../util/readField'
import type { DeviceCopy } from './deviceCopy'
import type { ResourceAtoms } from './enrichment'
import type { PlatformRecord, RecordSource, ResourceRecords } from './record'
import type { RecordsById } from './relations'
import { createSyncResourceAtom, createSyncResources, keyRecords, type SyncResources } from './resource'

/** The platform's answer: all records, or those that changed since a time. */
export interface SyncResponse {
  resources: ResourceRecords
  meta: {
    /** Asked for next as `since`. */
    queried_at: string
    /** Null when the answer holds everything. */
    since: string | null
  }
}

interface SyncState {
  /** No screen may show: the stored copy or the first answer is on its way. */
  isLoading: boolean
  resources?: SyncResources
  error?: unknown
}

type SyncHook = () => unknown

interface SyncEngineOptions {
  store: ReturnType<typeof createStore>
  isSyncingAtom: PrimitiveAtom<boolean>
  deviceCopy: Pick<DeviceCopy, 'read' | 'replace' | 'update' | 'close'>
  /** Asks for everything, or for what changed since a time; told how many syncs have just failed in a row. */
  request: (since: string | undefined, failureCount: number) => Promise<SyncResponse>
  /** Where the user's windows tell each other what they have fetched. */
  channel?: Pick<BroadcastChannel, 'postMessage' | 'onmessage' | 'close'>
}

export interface SyncEngine {
  stateAtom: Atom<SyncState>
  /** The last sync has failed: the records may be older than what is saved. */
  isOutdatedAtom: Atom<boolean>
  /** Shows the device's copy as soon as it is up to date, or loads everything. */
  start: () => Promise<void>
  /** From here on every answer still to come is ignored. */
  stop: () => void
  /** Settles when the sync has ended, well or not: a failure is kept in the state. */
  syncNow: (full?: boolean) => Promise<void>
  /** The sync waits for blocking hooks; the others run after it. */
  registerHook: (key: string, callback: SyncHook, blocking?: boolean) => void
  unregisterHook: (key: string) => void
}

interface RecordsWrite {
  name: string
  allById: PrimitiveAtom<RecordsById>
  records: RecordsById
}

/** All at once, so that no reader sees half an answer. */
const writeRecordsAtom = atom(null, (_get, set, writes: RecordsWrite[]) => {
  for (const { allById, records } of writes) set(allById, records)
})

const hasRecords = ({ resources }: SyncResponse): boolean =>
  Object.values(resources).some((records) => records.length > 0)

function mergeRecords(current: RecordsById, changed: readonly PlatformRecord[]): RecordsById {
  const merged = new Map(current)
  for (const record of changed) {
    if (record.deleted_at) merged.delete(record.id)
    else merged.set(record.id, record)
  }
  return keyRecords(merged.values())
}

/** Milliseconds before another try; each failure doubles them. */
const firstPause = 1000
const longestPause = 60_000

/** Keeps one user's records up to date in the atoms of a store and in the copy on the device. */
export function createSyncEngine({
  store,
  isSyncingAtom,
  deviceCopy,
  request,
  channel,
}: SyncEngineOptions): SyncEngine {
  const stateAtom = atom<SyncState>({ isLoading: true })
  const failureCountAtom = atom(0)
  const hooks = new Map<string, { callback: SyncHook; blocking: boolean }>()
  let atoms: ResourceAtoms = {}
  let since: string | undefined
  let isStopped = false
  let loading: Promise<void> | undefined
  let syncing: Promise<void> | undefined
  let next: Promise<void> | undefined
  let retry: ReturnType<typeof setTimeout> | undefined

  function setState(changes: Partial<SyncState>) {
    if (!isStopped) store.set(stateAtom, (state) => ({ ...state, ...changes }))
  }

  async function runHooks(isWanted: (blocking: boolean) => boolean) {
    const wanted = [...hooks.values()].filter(({ blocking }) => isWanted(blocking))
    await Promise.all(wanted.map(async ({ callback }) => callback()))
  }

  function showRecords(resources: { readonly [name: string]: RecordSource }, at: string) {
    atoms = Object.fromEntries(
      Object.entries(resources).map(([name, records]) => [name, createSyncResourceAtom(records, name)]),
    )
    since = at
    setState({ resources: createSyncResources(atoms) })
  }

  function replaceRecords({ resources, meta }: SyncResponse) {
    showRecords(resources, meta.queried_at)
    deviceCopy.replace(resources, meta.queried_at)
    // all records are too much to post: the other windows sync by themselves
    channel?.postMessage({ resources: {}, meta })
  }

  function applyChanges({ resources, meta }: SyncResponse) {
    const writes: RecordsWrite[] = []
    for (const [name, changed] of Object.entries(resources)) {
      const allById = atoms[name]
      if (!allById || !changed.length) continue
      const merge = () => mergeRecords(store.get(allById), changed)
      writes.push({ name, allById, records: measure('Sync', `Process updates in ${name}`, merge) })
    }
    store.set(writeRecordsAtom, writes)
    since = meta.queried_at
    const lists = writes.map(({ name, records }) => [name, [...records.values()]])
    deviceCopy.update(Object.fromEntries(lists), since, resources)
  }

  const findUnknownResource = ({ resources }: SyncResponse) =>
    Object.keys(resources).find((name) => resources[name]?.length && !atoms[name])

  /** Whoever goes from the workers to the staff may see records that haven't changed since. */
  const changesUserType = ({ resources }: SyncResponse): boolean =>
    (resources.users ?? []).some((user) => {
      const known = atoms.users && store.get(atoms.users).get(user.id)
      const [before, now] = [known, user].map((record) => readField(record, 'type'))
      return Boolean(before && now && before !== now)
    })

  const ask = (asked?: string) => request(asked, store.get(failureCountAtom))

  async function loadEverything() {
    const earlier = since
    const [response] = await Promise.all([ask(), runHooks(() => true)])
    if (isStopped) return
    const isOvertaken = since !== earlier
    replaceRecords(response)
    // changes that came in meanwhile may be missing from this answer
    if (isOvertaken) void syncChanges()
  }

  async function loadChanges(): Promise<void> {
    const asked = since
    const [response] = await Promise.all([ask(asked), runHooks((blocking) => blocking)])
    if (isStopped) return
    // a full answer came in between: these changes are no longer the next ones
    if (since !== asked) return loadChanges()
    if (response.meta.since === null) {
      logDebug('Sync', 'API triggered full sync')
      replaceRecords(response)
      return
    }
    if (response.meta.since !== asked) {
      throw new Error(`"since" parameter in response does not match request: ${asked} `)
    }
    const unknown = findUnknownResource(response)
    if (unknown) {
      // without a full answer every sync from here on would fail the same way
      setState({ error: new Error(`Resource ${unknown} not loaded!`) })
      return loadEverything()
    }
    if (changesUserType(response)) return loadEverything()
    measure('Sync', 'Process updates', () => applyChanges(response))
    channel?.postMessage(response)
  }

  /** What another window of the user has fetched counts here too, or is a reason to ask. */
  function follow(response: SyncResponse) {
    if (isStopped || !since) return
    const isNext = response.meta.since === since && !findUnknownResource(response)
    if (isNext) applyChanges(response)
    else if (response.meta.since === null || hasRecords(response)) void syncChanges()
  }
  if (channel) channel.onmessage = ({ data }: MessageEvent<SyncResponse>) => follow(data)

  /** A change made during a sync may be missing from its answer, so who asks then gets one of his own. */
  function syncChanges(): Promise<void> {
    if (!syncing) {
      syncing = runIncrementalSync().finally(() => {
        syncing = undefined
      })
      return syncing
    }
    next ??= syncing.then(() => {
      next = undefined
      // after a failure another try is on its way
      return store.get(failureCountAtom) ? undefined : syncChanges()
    })
    return next
  }

  /** A sync that fails tries again by itself. */
  async function run(load: () => Promise<void>) {
    if (isStopped) return
    clearTimeout(retry)
    store.set(isSyncingAtom, true)
    try {
      await load()
      if (!isStopped) store.set(failureCountAtom, 0)
    } catch (error) {
      setState({ error })
      if (!isStopped) scheduleRetry()
    }
    if (!isStopped) store.set(isSyncingAtom, false)
  }

  function scheduleRetry() {
    const failureCount = store.get(failureCountAtom)
    store.set(failureCountAtom, failureCount + 1)
    clearTimeout(retry)
    retry = setTimeout(() => void syncNow(), Math.min(firstPause * 2 ** failureCount, longestPause))
  }

  async function runIncrementalSync() {
    await run(loadChanges)
    if (!isStopped) runHooks((blocking) => !blocking).catch(() => {})
  }

  async function syncNow(full = false) {
    if (isStopped) return
    // a sync that already runs may miss what the caller has changed, and a full one wouldn't start beside it
    if (since && (!full || syncing || loading)) return syncChanges()
    loading ??= run(loadEverything).finally(() => {
      loading = undefined
    })
    return loading
  }

  return {
    stateAtom,
    isOutdatedAtom: atom((get) => get(failureCountAtom) > 0),
    syncNow,
    async start() {
      const copy = await deviceCopy.read()
      if (isStopped) return
      if (copy) showRecords(copy.resources, copy.at)
      await syncNow()
      setState({ isLoading: false })
    },
    stop() {
      if (syncing || loading) store.set(isSyncingAtom, false)
      isStopped = true
      clearTimeout(retry)
      deviceCopy.close()
      channel?.close()
    },
    registerHook: (key, callback, blocking = false) => void hooks.set(key, { callback, blocking }),
    unregisterHook: (key) => void hooks.delete(key),
  }
}
