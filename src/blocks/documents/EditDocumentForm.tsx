/*
 * Edits a document with the fields and rules of its type, and calls `onSaved` once the action
 * succeeds. The type from the store feeds both the schema and `DocumentFields`, so what is asked
 * matches what is checked.
 */
import { pickBy } from 'es-toolkit'
import { useServerAction } from '@/core/actions/useServerAction'
import { useAuthContext } from '@/core/auth/context'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useSyncModel } from '@/core/store/readers'
import type { EditedDocument } from '@/domain/actions/documents'
import type { Document } from '@/domain/records/documents'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormSection } from '@/ui/forms/FormSection'
import { DocumentFields } from './DocumentFields'
import { getDocumentSchema } from './documentSchema'

interface EditDocumentFormProps {
  document: Document
  onSaved?: () => void
}

export function EditDocumentForm({ document, onSaved }: EditDocumentFormProps) {
  const t = useBundleTranslator('modules.documents.edit')
  const userType = useAuthContext()?.user?.type
  const type = useSyncModel('documentTypes', document.document_type_id)
  // Callers have to check that the type still exists, as `DocumentDetails` does; without one there
  // are no rules or fields to show.
  if (!type) throw new Error('Document type not found')
  const editDocument = useServerAction({
    action: 'edit_document',
    redirectTo: null,
    onSuccess: () => onSaved?.(),
  })
  // The form has another shape than the record: files become ids, `verified_at` becomes a boolean,
  // and fields that start with `custom_` move together, so `custom_number` ends up at
  // `custom_attributes.custom_number`.
  const form = useForm<EditedDocument>({
    initialData: {
      document_id: document.id,
      file_ids: document.files.map(({ id }) => id),
      valid_from: document.valid_from,
      valid_until: document.valid_until,
      is_verified: Boolean(document.verified_at),
      custom_attributes: pickBy(document, (_value, name) => name.startsWith('custom_')),
    },
    validation: getDocumentSchema(type, userType),
    onSubmit: editDocument,
  })
  return (
    <Form form={form}>
      <FormSection sub transparent padding={0}>
        <DocumentFields documentType={type} />
      </FormSection>
      <FormActions padding={[2, 0]} submit={{ icon: 'pencil', label: t('submit') }} />
    </Form>
  )
}
