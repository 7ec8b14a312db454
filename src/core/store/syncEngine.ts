import { type Atom, atom, type createStore, type PrimitiveAtom } from 'jotai'
import { logDebug, measure } from '../util/diagnostics'
import type { DeviceCopy, ResourceRecords } from './deviceCopy'
import type { ResourceAtoms } from './enrichment'
import type { PlatformRecord } from './record'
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
  deviceCopy: DeviceCopy
  /** Asks for everything, or for what changed since a time. */
  request: (since?: string) => Promise<SyncResponse>
}

export interface SyncEngine {
  stateAtom: Atom<SyncState>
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

function mergeRecords(current: RecordsById, changed: readonly PlatformRecord[]): RecordsById {
  const merged = new Map(current)
  for (const record of changed) {
    if (record.deleted_at) merged.delete(record.id)
    else merged.set(record.id, record)
  }
  return keyRecords(merged.values())
}

/** Keeps one user's records up to date in the atoms of a store and in the copy on the device. */
export function createSyncEngine({
  store,
  isSyncingAtom,
  deviceCopy,
  request,
}: SyncEngineOptions): SyncEngine {
  const stateAtom = atom<SyncState>({ isLoading: true })
  const hooks = new Map<string, { callback: SyncHook; blocking: boolean }>()
  let atoms: ResourceAtoms = {}
  let since: string | undefined
  let isStopped = false
  let loading: Promise<void> | undefined
  let syncing: Promise<void> | undefined
  let next: Promise<void> | undefined

  function setState(changes: Partial<SyncState>) {
    if (!isStopped) store.set(stateAtom, (state) => ({ ...state, ...changes }))
  }

  async function runHooks(isWanted: (blocking: boolean) => boolean) {
    const wanted = [...hooks.values()].filter(({ blocking }) => isWanted(blocking))
    await Promise.all(wanted.map(async ({ callback }) => callback()))
  }

  function showRecords(resources: ResourceRecords, at: string) {
    atoms = Object.fromEntries(
      Object.entries(resources).map(([name, records]) => [name, createSyncResourceAtom(records, name)]),
    )
    since = at
    setState({ resources: createSyncResources(atoms) })
  }

  function replaceRecords({ resources, meta }: SyncResponse) {
    showRecords(resources, meta.queried_at)
    deviceCopy.replace(resources, meta.queried_at)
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
    deviceCopy.update(Object.fromEntries(lists), since)
  }

  async function loadEverything() {
    const earlier = since
    const [response] = await Promise.all([request(), runHooks(() => true)])
    if (isStopped) return
    const isOvertaken = since !== earlier
    replaceRecords(response)
    // changes that came in meanwhile may be missing from this answer
    if (isOvertaken) void syncChanges()
  }

  async function loadChanges(): Promise<void> {
    const asked = since
    const [response] = await Promise.all([request(asked), runHooks((blocking) => blocking)])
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
    const unknown = Object.entries(response.resources).find(
      ([name, changed]) => changed.length && !atoms[name],
    )
    if (unknown) {
      // without a full answer every sync from here on would fail the same way
      setState({ error: new Error(`Resource ${unknown[0]} not loaded!`) })
      return loadEverything()
    }
    measure('Sync', 'Process updates', () => applyChanges(response))
  }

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
      return syncChanges()
    })
    return next
  }

  async function runIncrementalSync() {
    if (isStopped) return
    store.set(isSyncingAtom, true)
    try {
      await loadChanges()
    } catch (error) {
      setState({ error })
    }
    if (isStopped) return
    store.set(isSyncingAtom, false)
    runHooks((blocking) => !blocking).catch(() => {})
  }

  async function syncEverything() {
    const { isLoading, resources } = store.get(stateAtom)
    // screens that show stay while their records are renewed: someone may be typing there
    const isRenewal = !isLoading && resources !== undefined
    if (isRenewal) store.set(isSyncingAtom, true)
    setState({ isLoading: !isRenewal, error: undefined })
    try {
      await loadEverything()
    } catch (error) {
      setState({ error })
    }
    loading = undefined
    if (isRenewal && !isStopped) store.set(isSyncingAtom, false)
    setState({ isLoading: false })
  }

  async function syncNow(full = false) {
    if (isStopped) return
    if (!full && since) return syncChanges()
    if (syncing) return
    loading ??= syncEverything()
    return loading
  }

  return {
    stateAtom,
    syncNow,
    async start() {
      const copy = await deviceCopy.read()
      if (isStopped) return
      if (!copy) return syncNow()
      showRecords(copy.resources, copy.at)
      await syncNow()
      setState({ isLoading: false })
    },
    stop() {
      if (syncing || loading) store.set(isSyncingAtom, false)
      isStopped = true
      deviceCopy.close()
    },
    registerHook: (key, callback, blocking = false) => void hooks.set(key, { callback, blocking }),
    unregisterHook: (key) => void hooks.delete(key),
  }
}
