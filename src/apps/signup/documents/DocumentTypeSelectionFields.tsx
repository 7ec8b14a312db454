import { DocumentFieldsBlock } from '@/blocks/documents/DocumentFieldsBlock'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncResource } from '@/core/store/readers'
import type { SignupFlowDocumentType } from '@/domain/records/settings'
import { FormSection } from '@/ui/forms/FormSection'
import { FieldValueSetter } from './FieldValueSetter'
import { MultipleDocumentsField } from './MultipleDocumentsField'
import { OptionalDocumentToggle } from './OptionalDocumentToggle'

interface DocumentTypeSelectionFieldsProps {
  /** Path of the list in the form. */
  name: string
  documentTypeSelection: readonly SignupFlowDocumentType[]
}

/** A card for each kind of document that is asked for. */
export function DocumentTypeSelectionFields({
  name,
  documentTypeSelection,
}: DocumentTypeSelectionFieldsProps) {
  const { tt } = useI18n()
  const documentTypes = useSyncResource('documentTypes')
  return documentTypeSelection.map((selection, position) => {
    const { document_type_id, required, allow_multiple } = selection
    const documentType = documentTypes.find(({ id }) => id === document_type_id)
    if (!documentType) return null
    const item = `${name}.${position}`
    const info = tt(selection.info) || undefined
    const fields = { name: item, documentType, info }
    return (
      // biome-ignore lint/suspicious/noArrayIndexKey: a kind may be asked for twice, and the order is the flow's
      <FormSection key={position}>
        <FieldValueSetter name={`${item}.document_type_id`} value={document_type_id} />
        {(allow_multiple || required) && <FieldValueSetter name={`${item}.is_enabled`} value />}
        {allow_multiple ? (
          <MultipleDocumentsField {...fields} required={required} />
        ) : required ? (
          <DocumentFieldsBlock documentType={documentType} info={info} name={`${item}.documents.0`} />
        ) : (
          <OptionalDocumentToggle {...fields} />
        )}
      </FormSection>
    )
  })
}
