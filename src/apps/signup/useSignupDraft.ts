import { union } from 'es-toolkit'
import { useSyncResource } from '@/core/store/readers'
import { useOnOpen } from '@/core/util/useOnOpen'
import { useIsFormPreview } from '@/ui/forms/FormPreview'
import { useFormDraft } from '@/ui/forms/useFormDraft'
import { leaveOutDraftSecrets } from './draftSecrets'

interface SignupDraft<Data> {
  /** What was typed in this step before the app was closed. */
  restored: Data | undefined
  /** The paths of what was typed then, but isn't kept. */
  leftOut: readonly string[]
  /** With the paths of what was left out before and hasn't been filled in again. */
  save: (data: Data, missing: readonly string[]) => void
  forget: () => void
}

interface StepDraft<Data> {
  step: string
  data: Data
  leftOut?: string[]
}

const nothing: readonly string[] = []

/** What someone has typed in a step, but for secrets. */
export function useSignupDraft<Data extends object>(step: string): SignupDraft<Data> {
  const isPreview = useIsFormPreview()
  const configurations = useSyncResource('attributeConfigurations')
  const documentTypes = useSyncResource('documentTypes')
  const draft = useFormDraft<StepDraft<Data>>(isPreview ? undefined : 'signup')
  const { data: restored, leftOut = nothing } = (draft.restored?.step === step && draft.restored) || {}
  useOnOpen(() => {
    // of a step that was sent without an answer, or too old
    if (!restored) draft.save(undefined)
  })
  return {
    restored,
    leftOut,
    save(data, missing) {
      const attributes = [...configurations, ...documentTypes].flatMap((one) => one.model_attributes ?? [])
      const cleaned = leaveOutDraftSecrets(data, attributes)
      draft.save({ step, data: cleaned.data, leftOut: union(missing, cleaned.leftOut) })
    },
    forget: () => draft.save(undefined),
  }
}
