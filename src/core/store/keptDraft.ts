import { isObject } from '../util/isObject'
import { readStored } from '../util/persistentValue'

export interface StoredDraft {
  /** In milliseconds. */
  savedAt: number
  draft: object
}

const isStoredDraft = (value: unknown): value is StoredDraft =>
  isObject(value) && isObject(value.draft) && typeof value.savedAt === 'number'

/** Who hasn't gone on after a week won't, or may have left the device to somebody else. */
const keptFor = 7 * 24 * 60 * 60 * 1000

export const draftEnding = ':draft'

export function readDraft(key: string): object | undefined {
  const stored = readStored(key, isStoredDraft)
  return stored && Date.now() - stored.savedAt < keptFor ? stored.draft : undefined
}

/** Whether its user can still go on with what stands under a key. */
export const isUsableDraft = (key: string): boolean =>
  key.endsWith(draftEnding) && readDraft(key) !== undefined
