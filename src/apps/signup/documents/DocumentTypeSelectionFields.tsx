import { DocumentFieldsBlock } from '@/blocks/documents/DocumentFieldsBlock'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncResource } from '@/core/store/readers'
import { FieldValueSetter } from '@/ui/forms/FieldValueSetter'
import { FormSection } from '@/ui/forms/FormSection'
import type { AskedDocumentType } from './documentSelections'
import { MultipleDocumentsField } from './MultipleDocumentsField'
import { OptionalDocumentToggle } from './OptionalDocumentToggle'

interface DocumentTypeSelectionFieldsProps {
  /** Path of the items in the form. */
  name: string
  documentTypeSelection: readonly AskedDocumentType[]
}

/** A card for each kind of document that is asked for. */
export function DocumentTypeSelectionFields({
  name,
  documentTypeSelection,
}: DocumentTypeSelectionFieldsProps) {
  const { tt } = useI18n()
  const documentTypes = useSyncResource('documentTypes')
  return documentTypeSelection.map((selection) => {
    const { key, document_type_id, required, allow_multiple } = selection
    const documentType = documentTypes.find(({ id }) => id === document_type_id)
    if (!documentType) return null
    const item = `${name}.${key}`
    const info = tt(selection.info) || undefined
    const fields = { name: item, documentType, info }
    return (
      <FormSection key={key}>
        <FieldValueSetter name={`${item}.document_type_id`} value={document_type_id} />
        {(allow_multiple || required) && <FieldValueSetter name={`${item}.is_enabled`} value />}
        {allow_multiple ? (
          // opens anew, with a first one, when the agency comes to require it
          <MultipleDocumentsField key={`${required}`} {...fields} required={required} />
        ) : required ? (
          <DocumentFieldsBlock documentType={documentType} info={info} name={`${item}.documents.0`} />
        ) : (
          <OptionalDocumentToggle {...fields} />
        )}
      </FormSection>
    )
  })
}
