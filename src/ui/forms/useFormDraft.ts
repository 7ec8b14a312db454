import { useState } from 'react'
import { useAuthContext } from '@/core/auth/context'
import { getStoreKey } from '@/core/store/firstRequests'
import { useOptionalTenant } from '@/core/tenant/context'
import { isObject } from '@/core/util/isObject'
import { readStored, writeStored } from '@/core/util/persistentValue'

interface StoredDraft {
  /** In milliseconds. */
  savedAt: number
  draft: object
}

const isStoredDraft = (value: unknown): value is StoredDraft =>
  isObject(value) && isObject(value.draft) && typeof value.savedAt === 'number'

/** Who hasn't gone on after a week won't, or may have left the device to somebody else. */
const keptFor = 7 * 24 * 60 * 60 * 1000

interface FormDraft<Draft> {
  /** What was filled in when the page was left, or the phone ended the app. */
  restored: Draft | undefined
  save: (draft: Draft | undefined) => void
}

/**
 * What was filled in but not sent, under a name; none is kept without one. It stands with the user's records,
 * which leave the device when they sign out.
 */
export function useFormDraft<Draft extends object>(name: string | undefined): FormDraft<Draft> {
  const tenantId = useOptionalTenant()?.tenant.id
  const userId = useAuthContext()?.user?.id
  const key =
    name && tenantId && userId ? `${getStoreKey({ tenantId, userId, storageKey: name })}:draft` : undefined
  const [restored] = useState(() => {
    const stored = key ? readStored(key, isStoredDraft) : undefined
    // only the form that reads it writes under its name
    return stored && Date.now() - stored.savedAt < keptFor ? (stored.draft as Draft) : undefined
  })
  return {
    restored,
    save(draft) {
      if (key) writeStored(key, draft && ({ savedAt: Date.now(), draft } satisfies StoredDraft))
    },
  }
}
