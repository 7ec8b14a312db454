import { useSyncResource } from '@/core/store/readers'
import { useOnOpen } from '@/core/util/useOnOpen'
import { useIsFormPreview } from '@/ui/forms/FormPreview'
import { useFormDraft } from '@/ui/forms/useFormDraft'
import { leaveOutDraftSecrets } from './draftSecrets'

interface SignupDraft<Data> {
  /** What was typed in this step before the app was closed. */
  restored: Data | undefined
  save: (data: Data) => void
  forget: () => void
}

/** What someone has typed in a step, but for secrets. */
export function useSignupDraft<Data extends object>(step: string): SignupDraft<Data> {
  const isPreview = useIsFormPreview()
  const configurations = useSyncResource('attributeConfigurations')
  const documentTypes = useSyncResource('documentTypes')
  const draft = useFormDraft<{ step: string; data: Data }>(isPreview ? undefined : 'signup')
  const restored = draft.restored?.step === step ? draft.restored.data : undefined
  useOnOpen(() => {
    // of a step that was sent without an answer, or too old
    if (!restored) draft.save(undefined)
  })
  return {
    restored,
    save(data) {
      const attributes = [...configurations, ...documentTypes].flatMap((one) => one.model_attributes ?? [])
      draft.save({ step, data: leaveOutDraftSecrets(data, attributes) })
    },
    forget: () => draft.save(undefined),
  }
}
