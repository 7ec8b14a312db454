import * as indexedDatabase from 'idb-keyval'
import { readStored, writeStored } from '../util/persistentValue'
import { whenIdle } from '../util/whenIdle'
import type { PlatformRecord } from './record'

/** The records of each resource as the platform sends them. */
export type ResourceRecords = { readonly [resource: string]: readonly PlatformRecord[] }

/** The records that a device keeps between visits, complete up to the time saved with them. */
export interface DeviceCopy {
  read: () => Promise<{ resources: ResourceRecords; at: string } | undefined>
  /** Takes the place of all that was saved. */
  replace: (resources: ResourceRecords, at: string) => void
  /** Takes the place of the given resources; the others have not changed up to this time. */
  update: (resources: ResourceRecords, at: string) => void
  /** Ends the saving once what was handed in has been written. */
  close: () => void
}

type KeyValueStore = Pick<typeof indexedDatabase, 'get' | 'getMany' | 'set'>

/**
 * Calls back as soon as no other window holds the name; the result gives it free again.
 * Browsers without locks leave the windows to themselves.
 */
function holdName(name: string, onHeld: () => void): () => void {
  const locks: LockManager | undefined = globalThis.navigator?.locks
  if (!locks) {
    onHeld()
    return () => {}
  }
  let release = () => {}
  let isReleased = false
  const released = new Promise<void>((resolve) => {
    release = () => {
      isReleased = true
      resolve()
    }
  })
  void locks.request(name, () => {
    if (!isReleased) onHeld()
    return released
  })
  return release
}

/**
 * Writes one resource at a time while the page rests, and the time last: whatever interrupts the writing,
 * the saved records are never older than the time says. Only one window writes, since two could mix
 * records of different moments.
 */
export function createDeviceCopy(key: string, database: KeyValueStore = indexedDatabase): DeviceCopy {
  /** Where earlier versions of the app keep all records in one map; they must never find anything else. */
  const mapKey = `${key}:data`
  const namesKey = `${key}:names`
  const timeKey = `${key}:at`
  const recordsKey = (resource: string) => `${mapKey}:${resource}`

  const unsaved = new Map<string, unknown>()
  let savedNames: string[] = []
  let latest: string | undefined
  let isWriter = false
  let isWriting = false
  let written = Promise.resolve()

  async function writeUnsaved() {
    try {
      while (unsaved.size > 0) {
        for (const [entry, value] of unsaved) {
          await whenIdle()
          await database.set(entry, value)
          if (unsaved.get(entry) === value) unsaved.delete(entry)
        }
      }
      writeStored(timeKey, latest)
    } catch (error) {
      // what failed stays unsaved, so that no time is written before it is there
      console.warn(`Failed writing "${mapKey}"`, error)
      writeStored(timeKey, null)
    }
    isWriting = false
  }

  function startWriting() {
    if (isWriting) return
    isWriting = true
    written = writeUnsaved()
  }

  function save(resources: ResourceRecords, at: string) {
    for (const [name, records] of Object.entries(resources)) unsaved.set(recordsKey(name), records)
    latest = at
    if (isWriter) startWriting()
  }

  const release = holdName(key, () => {
    isWriter = true
    if (latest) startWriting()
  })

  function replace(resources: ResourceRecords, at: string) {
    const names = Object.keys(resources)
    for (const name of savedNames) if (!names.includes(name)) unsaved.set(recordsKey(name), undefined)
    unsaved.set(namesKey, names)
    savedNames = names
    save(resources, at)
  }

  return {
    async read() {
      // before the records: another window may be saving newer ones at this moment
      const at = readStored<string>(timeKey)
      try {
        savedNames = (await database.get<string[]>(namesKey)) ?? []
        const map = await database.get<ResourceRecords>(mapKey)
        if (map) {
          if (at) replace(map, at)
          // the last to be written, so that a copy is complete at any moment
          unsaved.set(mapKey, undefined)
          return at ? { at, resources: map } : undefined
        }
        if (!at || !savedNames.length) return undefined
        const lists = await database.getMany<PlatformRecord[]>(savedNames.map(recordsKey))
        const entries = savedNames.map((name, index) => [name, lists[index]])
        return lists.includes(undefined) ? undefined : { at, resources: Object.fromEntries(entries) }
      } catch (error) {
        console.warn(`Failed reading "${mapKey}"`, error)
        return undefined
      }
    },
    replace,
    update: save,
    close: () => void written.then(release),
  }
}
