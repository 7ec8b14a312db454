import type { User } from '@/core/auth/user'
import type { TranslationValue } from '@/core/i18n/translationValue'
import type { PlatformRecord } from '@/core/store/record'
import type { AttributeEntry } from '@/domain/records/attributes'
import type {
  DocumentCategory,
  DocumentDateValidationType,
  DocumentModelType,
  FileType,
} from '@/domain/records/enumKeys'
import type { ApiDate, ApiDateTime, CustomAttributes, RecordId } from '@/domain/records/values'

/** An uploaded or generated file; its content is read by path or by id. */
export interface FileRecord extends PlatformRecord {
  name: string
  /** In bytes. */
  size: number
  mime_type: string
  path: string
}

export interface DocumentTypeSettings {
  /** Name of the custom attribute that titles a document. */
  titleAttribute?: string | null
  hasValidFrom?: boolean | null
  hasValidUntil?: boolean | null
  requiresStaffVerification?: boolean | null
  noFiles?: boolean | null
  /** A list names the roles whose workers can. */
  workerCanCreate: boolean | RecordId[]
  dateValidationType: DocumentDateValidationType
  /** From 1 to 10, absent means 1, as for the maximum. */
  minNumberOfFiles?: number | null
  maxNumberOfFiles?: number | null
  /** In megabytes, at most 50; absent means 10. */
  maxFileSize?: number | null
  /** Absent means all. */
  allowedFileTypes?: FileType[] | null
}

export interface DocumentType extends PlatformRecord {
  title: TranslationValue
  model_type: DocumentModelType
  category?: DocumentCategory | null
  visible_to_relations: boolean
  model_attributes?: AttributeEntry[] | null
  settings: DocumentTypeSettings
}

/** A document of a worker, client or location. Its custom attributes are those of its type. */
export interface Document extends PlatformRecord, CustomAttributes {
  /** Class name of the owner, such as "App\Models\Worker". */
  model_type: string
  model_id: RecordId
  document_type_id: RecordId
  files: Pick<FileRecord, 'id' | 'name' | 'mime_type'>[]
  valid_from?: ApiDate | null
  valid_until?: ApiDate | null
  verified_at?: ApiDateTime | null
  verified_by_user_id?: RecordId | null

  type?: DocumentType
  verified_by_user?: User
}
