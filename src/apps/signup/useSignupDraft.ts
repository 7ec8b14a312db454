import { useState } from 'react'
import { getStoreKey } from '@/core/store/firstRequests'
import { useSyncResource } from '@/core/store/readers'
import { useTenant } from '@/core/tenant/context'
import { isObject } from '@/core/util/isObject'
import { readStored, writeStored } from '@/core/util/persistentValue'
import { useOnOpen } from '@/core/util/useOnOpen'
import { useIsFormPreview } from '@/ui/forms/FormPreview'
import { leaveOutDraftSecrets } from './draftSecrets'
import { useSignupFlowContext } from './signupFlowContext'

interface Draft {
  step: string
  /** In milliseconds. */
  savedAt: number
  data: object
}

const isDraft = (value: unknown): value is Draft =>
  isObject(value) && isObject(value.data) && typeof value.savedAt === 'number'

/** Who hasn't gone on after a week may have left the device to somebody else. */
const keptFor = 7 * 24 * 60 * 60 * 1000

interface SignupDraft<Data> {
  /** What was typed in this step before the app was closed. */
  restored: Data | undefined
  save: (data: Data) => void
  forget: () => void
}

/**
 * What someone has typed in a step, but for secrets. It stands with the user's records, which leave the device
 * when they sign out.
 */
export function useSignupDraft<Data extends object>(step: string): SignupDraft<Data> {
  const tenantId = useTenant().tenant.id
  const userId = useSignupFlowContext().user.id
  const isPreview = useIsFormPreview()
  const configurations = useSyncResource('attributeConfigurations')
  const documentTypes = useSyncResource('documentTypes')
  const key = `${getStoreKey({ tenantId, userId, storageKey: 'signup' })}:draft`
  const [restored] = useState(() => {
    const draft = isPreview ? undefined : readStored(key, isDraft)
    const isOfUse = draft?.step === step && Date.now() - draft.savedAt < keptFor
    // only this step writes under its name
    return isOfUse ? (draft.data as Data) : undefined
  })
  const write = (draft?: Draft) => {
    if (!isPreview) writeStored(key, draft)
  }
  useOnOpen(() => {
    // of a step that was sent without an answer, or too old
    if (!restored) write()
  })
  return {
    restored,
    save(data) {
      const attributes = [...configurations, ...documentTypes].flatMap((one) => one.model_attributes ?? [])
      write({ step, savedAt: Date.now(), data: leaveOutDraftSecrets(data, attributes) })
    },
    forget: () => write(),
  }
}
