import { readStoredText, writeStored } from '../util/persistentValue'
import { getStoreKey, type StoreOwner } from './firstRequests'
import { draftEnding, isUsableDraft, readDraft, type StoredDraft } from './keptDraft'

/** Not that of the records: a release that saves those in another form must not cost anyone what they typed. */
const draftVersion = '1.8.0-5'

/** Where the device keeps what was filled in but not sent: with the user's records. */
export const getDraftKey = (owner: StoreOwner): string => `${getStoreKey(owner, draftVersion)}${draftEnding}`

/** What the browser has no room for, or keeps its storage closed to: it's there until the app is closed. */
const unstored = new Map<string, string>()

export function writeDraft(key: string, draft: object | undefined): void {
  const stored = draft && ({ savedAt: Date.now(), draft } satisfies StoredDraft)
  writeStored(key, stored)
  const text = JSON.stringify(stored)
  if (stored && readStoredText(key) !== text) unstored.set(key, text)
  else unstored.delete(key)
}

/** What was filled in last, as it comes out of JSON. */
export function findDraft(key: string): object | undefined {
  const text = unstored.get(key)
  return text ? JSON.parse(text).draft : readDraft(key)
}

/** Whether there is something that a user has filled in but not sent. */
export function hasDrafts({ tenantId, userId }: StoreOwner): boolean {
  const owner = `:sync:${tenantId}:${userId}:`
  if ([...unstored.keys()].some((key) => key.includes(owner))) return true
  try {
    return Object.keys(localStorage).some((key) => key.includes(owner) && isUsableDraft(key))
  } catch {
    // a browser that keeps its storage closed has kept nothing
    return false
  }
}
