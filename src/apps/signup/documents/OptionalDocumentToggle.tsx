import { DocumentFieldsBlock } from '@/blocks/documents/DocumentFieldsBlock'
import { useI18n } from '@/core/i18n/useI18n'
import { Button } from '@/ui/buttons/Button'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { type DocumentTypeFieldsProps, DocumentTypeHeader } from './DocumentTypeHeader'

/** A document that may be added. What was filled in stays when it is left out again, but isn't sent. */
export function OptionalDocumentToggle({ name, documentType, info }: DocumentTypeFieldsProps) {
  const { word } = useI18n()
  const [isOn, setIsOn] = useFieldValue<boolean | undefined>(`${name}.is_enabled`)
  return (
    <>
      <DocumentTypeHeader documentType={documentType} info={info} isActive={Boolean(isOn)}>
        {isOn ? (
          <Button plain muted icon="trash" label={word('delete')} onClick={() => setIsOn(false)} />
        ) : (
          <Button plain icon="plus" label={word('add')} onClick={() => setIsOn(true)} />
        )}
      </DocumentTypeHeader>
      {isOn && <DocumentFieldsBlock hideTitle documentType={documentType} name={`${name}.documents.0`} />}
    </>
  )
}
