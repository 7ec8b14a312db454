import { useMemo } from 'react'
import { getStoreKey } from '@/core/store/firstRequests'
import { useTenant } from '@/core/tenant/context'
import { isObject } from '@/core/util/isObject'
import { readStored, writeStored } from '@/core/util/persistentValue'
import { useIsFormPreview } from '@/ui/forms/FormPreview'
import { useSignupFlowContext } from './signupFlowContext'

interface Draft {
  step: string
  data: object
}

const isDraft = (value: unknown): value is Draft => isObject(value) && isObject(value.data)

interface SignupDraft<Data> {
  /** What was typed in this step before the app was closed. */
  restored: Data | undefined
  save: (data: Data) => void
  forget: () => void
}

/** What someone has typed in a step. It stands with the user's records, which leave the device when they sign out. */
export function useSignupDraft<Data extends object>(step: string): SignupDraft<Data> {
  const tenantId = useTenant().tenant.id
  const userId = useSignupFlowContext().user.id
  const isPreview = useIsFormPreview()
  return useMemo(() => {
    if (isPreview) return { restored: undefined, save: () => {}, forget: () => {} }
    const key = `${getStoreKey({ tenantId, userId, storageKey: 'signup' })}:draft`
    const draft = readStored(key, isDraft)
    return {
      // only this step writes under its name
      restored: draft?.step === step ? (draft.data as Data) : undefined,
      save: (data: Data) => writeStored(key, { step, data }),
      forget: () => writeStored(key, undefined),
    }
  }, [tenantId, userId, step, isPreview])
}
