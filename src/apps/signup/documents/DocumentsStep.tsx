import { useI18n } from '@/core/i18n/useI18n'
import { useSyncResource } from '@/core/store/readers'
import { placeRowErrors } from '@/ui/forms/recordRows'
import { StepWindow } from '../StepWindow'
import { listAskedDocuments } from '../signupFlow'
import { useSignupFlowContext } from '../signupFlowContext'
import { useStepForm } from '../useStepForm'
import { DocumentTypeSelectionFields } from './DocumentTypeSelectionFields'
import {
  type DocumentTypeItems,
  keyAskedDocuments,
  listSentKeys,
  prepareDocumentTypes,
} from './documentSelections'
import { useDocumentTypesValidator } from './useDocumentTypesValidator'

/** Asks for the papers that the agency needs. */
export function DocumentsStep() {
  const { t } = useI18n('signup.steps.worker-documents')
  const { signupFlow } = useSignupFlowContext()
  const asked = keyAskedDocuments(listAskedDocuments(signupFlow), useSyncResource('documentTypes'))
  const form = useStepForm<{ document_types?: DocumentTypeItems }>({
    request: 'add_documents',
    validate: useDocumentTypesValidator({ document_types: asked }),
    prepareData: ({ document_types }) => ({ document_types: prepareDocumentTypes(asked, document_types) }),
    placeErrors: (error, { document_types }) =>
      placeRowErrors(error, 'document_types', listSentKeys(asked, document_types)),
  })
  return (
    <StepWindow
      step="documents"
      intro={signupFlow.display_options.documents_intro_text}
      form={form}
      submitLabel={t('submit')}
    >
      <DocumentTypeSelectionFields name="document_types" documentTypeSelection={asked} />
    </StepWindow>
  )
}
