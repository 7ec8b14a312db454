import { writeStored } from '../util/persistentValue'
import { getStoreKey, type StoreOwner } from './firstRequests'
import { draftEnding, isUsableDraft, type StoredDraft } from './keptDraft'

/** Not that of the records: a release that saves those in another form must not cost anyone what they typed. */
const draftVersion = '1.8.0-5'

/** Where the device keeps what was filled in but not sent: with the user's records. */
export const getDraftKey = (owner: StoreOwner): string => `${getStoreKey(owner, draftVersion)}${draftEnding}`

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
