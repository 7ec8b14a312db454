/*
 * Places the fields of one document type in a larger form, under a heading with the title of the
 * type. The section around the fields gets the path `name`, which keeps the values of several
 * documents apart.
 */
import { useI18n } from '@/core/i18n/useI18n'
import type { DocumentType } from '@/domain/records/documents'
import { useRowName } from '@/ui/forms/engine/useRowName'
import { FormSection } from '@/ui/forms/FormSection'
import { PlainHeading } from '@/ui/primitives/text/PlainHeading'
import { SmallNote } from '@/ui/primitives/text/SmallNote'
import { DocumentFields } from './DocumentFields'

interface DocumentFieldsBlockProps {
  documentType: DocumentType
  /** Help under the title. */
  info?: string
  /** Path of the document in the form. */
  name: string
  /**
   * Hides `info` too, as it stands in the same branch as the title.
   */
  hideTitle?: boolean
}

/** One of several documents that a form asks for. */
export function DocumentFieldsBlock({ documentType, info, name, hideTitle }: DocumentFieldsBlockProps) {
  const { tt } = useI18n()
  // Runs regardless of `hideTitle`, so the row has its name without a heading as well.
  useRowName(name, tt(documentType.title))
  return (
    <div>
      {!hideTitle && (
        <>
          <PlainHeading element="h3" color="primary">
            {tt(documentType.title)}
          </PlainHeading>
          {info && <SmallNote>{info}</SmallNote>}
        </>
      )}
      <FormSection sub padding={[2, 0]} name={name}>
        <DocumentFields documentType={documentType} />
      </FormSection>
    </div>
  )
}
