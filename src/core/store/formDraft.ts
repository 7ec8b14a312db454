import { isObject } from '../util/isObject'
import { readStored, writeStored } from '../util/persistentValue'
import { getStoreKey, type StoreOwner } from './firstRequests'

interface StoredDraft {
  /** In milliseconds. */
  savedAt: number
  draft: object
}

const isStoredDraft = (value: unknown): value is StoredDraft =>
  isObject(value) && isObject(value.draft) && typeof value.savedAt === 'number'

/** Who hasn't gone on after a week won't, or may have left the device to somebody else. */
const keptFor = 7 * 24 * 60 * 60 * 1000

/** Not that of the records: a release that saves those in another form must not cost anyone what they typed. */
const draftVersion = '1.8.0-5'

const ending = ':draft'

/** Where the device keeps what was filled in but not sent: with the user's records. */
export const getDraftKey = (owner: StoreOwner): string => `${getStoreKey(owner, draftVersion)}${ending}`

export function readDraft(key: string): object | undefined {
  const stored = readStored(key, isStoredDraft)
  return stored && Date.now() - stored.savedAt < keptFor ? stored.draft : undefined
}

export const writeDraft = (key: string, draft: object | undefined): void =>
  writeStored(key, draft && ({ savedAt: Date.now(), draft } satisfies StoredDraft))

/** Whether the device keeps something that a user has filled in but not sent. */
export function hasDrafts({ tenantId, userId }: StoreOwner): boolean {
  const owner = `:sync:${tenantId}:${userId}:`
  try {
    return Object.keys(localStorage).some((key) => key.includes(owner) && isUsableDraft(key))
  } catch {
    // a browser that keeps its storage closed has kept nothing
    return false
  }
}

/** Whether its user can still go on with what stands under a key. */
export const isUsableDraft = (key: string): boolean => key.endsWith(ending) && readDraft(key) !== undefined
