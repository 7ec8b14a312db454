import { apiGet } from '../api/request'
import { createDeviceCopy, type DeviceCopy } from './deviceCopy'
import type { SyncResponse } from './syncEngine'
import { leaveOutSecrets } from './tenantSecrets'

/** Raised when the form of the saved records changes: every device then starts afresh. */
const syncDataVersion = '1.8.0-5'

export interface StoreOwner {
  tenantId: number
  userId: number
  /** Sets the saved copies of separate stores apart. */
  storageKey?: string
}

export const getStoreKey = (
  { tenantId, userId, storageKey = 'app' }: StoreOwner,
  version = syncDataVersion,
): string => `${storageKey}:sync:${tenantId}:${userId}:${version}`

/** Milliseconds for an answer. After failures there is more time: the connection may just be slow. */
const timeLimits = { changes: 30_000, everything: 180_000 }
/** Whoever saves something waits for it, so the time can't go on growing. */
const mostExtensions = 3

async function requestSync(since?: string, failureCount = 0): Promise<SyncResponse> {
  const { raw } = await apiGet<SyncResponse>('/sync', {
    params: { since },
    deserialize: false,
    timeLimit:
      (since ? timeLimits.changes : timeLimits.everything) * (1 + Math.min(failureCount, mostExtensions)),
    // a notice over the pages says that the records are old, in place of an error
    isToldBySender: true,
  })
  return { ...raw, resources: leaveOutSecrets(raw.resources) }
}

interface StoreSources {
  deviceCopy: DeviceCopy
  request: typeof requestSync
}

let upcoming: { key: string; sources: StoreSources } | undefined

/** A store that runs needs nothing any more, also when its user comes back from the lock screen. */
const prepared = new Set<string>()

/**
 * Reads the device's copy and asks for what changed since, while the app still starts. Gives the function
 * that drops them when no store has taken them.
 */
export function prepareStore(key: string): () => void {
  if (prepared.has(key)) return () => {}
  prepared.add(key)
  const deviceCopy = createDeviceCopy(key)
  const since = deviceCopy.time
  let copy: ReturnType<DeviceCopy['read']> | undefined = deviceCopy.read()
  let answer: Promise<SyncResponse> | undefined = requestSync(since)
  // the store that takes the answer reports its failure
  answer.catch(() => {})
  const sources: StoreSources = {
    deviceCopy: {
      ...deviceCopy,
      read() {
        const first = copy
        copy = undefined
        return first ?? deviceCopy.read()
      },
    },
    request(asked, failureCount) {
      const first = asked === since ? answer : undefined
      answer = undefined
      return first ?? requestSync(asked, failureCount)
    },
  }
  upcoming = { key, sources }
  return () => {
    if (upcoming?.sources !== sources) return
    upcoming = undefined
    deviceCopy.close()
  }
}

/**
 * The device's copy and the first sync for a store that starts: those that `prepareStore` has already asked
 * for, which only one store gets, else new ones.
 */
export function takeStoreSources(key: string): StoreSources {
  const sources = upcoming?.key === key ? upcoming.sources : undefined
  if (sources) upcoming = undefined
  return sources ?? { deviceCopy: createDeviceCopy(key), request: requestSync }
}
