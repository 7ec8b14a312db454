import { useState } from 'react'
import { useAuthContext } from '@/core/auth/context'
import { findDraft, getDraftKey, writeDraft } from '@/core/store/formDraft'
import { useOptionalTenant } from '@/core/tenant/context'

interface FormDraft<Draft> {
  /** What was filled in when the page was left, or the phone ended the app. */
  restored: Draft | undefined
  /** What is kept now, which may come from another form of the same name. */
  read: () => Draft | undefined
  save: (draft: Draft | undefined) => void
}

/**
 * What was filled in but not sent, under a name; none is kept without one. It stands with the user's records,
 * which leave the device when they sign out.
 */
export function useFormDraft<Draft extends object>(name: string | undefined): FormDraft<Draft> {
  const tenantId = useOptionalTenant()?.tenant.id
  const userId = useAuthContext()?.user?.id
  const key = name && tenantId && userId ? getDraftKey({ tenantId, userId, storageKey: name }) : undefined
  // only the forms that read it write under its name
  const read = () => (key ? (findDraft(key) as Draft | undefined) : undefined)
  const [restored] = useState(read)
  return {
    restored,
    read,
    save(draft) {
      if (key) writeDraft(key, draft)
    },
  }
}
