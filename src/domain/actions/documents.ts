import type { DocumentModelType } from '@/domain/records/enumKeys'
import type { ApiDate, CustomAttributes, RecordId } from '@/domain/records/values'

/** What a form asks for a document; which of these follows from the document's type. */
export interface DocumentValues {
  file_ids?: RecordId[]
  valid_from?: ApiDate | null
  valid_until?: ApiDate | null
  custom_attributes?: CustomAttributes
  /** Only staff can say so. */
  is_verified?: boolean
}

export interface NewDocument extends DocumentValues {
  document_type_id: RecordId
  model_type: DocumentModelType
  model_id: RecordId
}

export interface EditedDocument extends DocumentValues {
  document_id: RecordId
}

declare module '@/core/actions/serverActions' {
  interface ServerActions {
    create_document: (document: NewDocument) => void
    edit_document: (document: EditedDocument) => void
  }
}
