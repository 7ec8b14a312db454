import type { UserType } from '@/core/auth/user'
import { toApiDate } from '@/core/dates/parse'
import type { Locale } from '@/core/i18n/translationValue'
import type { I18nApi } from '@/core/i18n/useI18n'
import { labelled } from '@/core/text/labelled'
import { flattenAttributes } from '@/domain/attributes/definitions'
import { isAttributeListed } from '@/domain/attributes/policies'
import { writeAttributeValue } from '@/domain/attributes/writeAttributeValue'
import { DocumentCategory } from '@/domain/enums/documents'
import type { AttributeDefinition } from '@/domain/records/attributes'
import type { Document, DocumentType, FileRecord } from '@/domain/records/documents'
import type { Worker } from '@/domain/records/people'
import { fileIconForName } from '@/ui/files/fileTypes'

export function documentIcon({ type, files }: Pick<Document, 'type' | 'files'>): string {
  const category = type?.category && DocumentCategory.enum[type.category]
  return category?.icon ?? (files?.[0] ? fileIconForName(files[0]) : 'file')
}

export interface DocumentReader {
  locale: Locale
  userType?: UserType
  /** A client who doesn't know the worker yet. */
  isStranger?: boolean
}

/** Whether someone may read one of a document's own fields. Once deleted, it no longer tells from whom it is hidden. */
export const isDocumentFieldShown = (
  attribute: AttributeDefinition | undefined,
  { userType, isStranger = false }: DocumentReader,
): boolean =>
  attribute
    ? isAttributeListed(attribute, { userType, hideAttributesOnlyWithRelationship: isStranger })
    : userType !== 'Client' && userType !== 'Worker'

/** The title of its type, with what tells this document from others of the type, as far as the reader may know it. */
export function documentTitle(
  document: Document,
  i18n: Pick<I18nApi, 'tt' | 'word'>,
  reader: DocumentReader,
): string {
  const { settings, model_attributes } = document.type ?? {}
  // its type may have been deleted
  const title = document.type ? (i18n.tt(document.type.title) ?? '') : `#${document.id}`
  const name = settings?.titleAttribute
  const attribute = flattenAttributes(model_attributes).find((each) => each.name === name)
  const isShown = isDocumentFieldShown(attribute, reader)
  const value =
    name && isShown && writeAttributeValue(attribute, Reflect.get(document, name), i18n, reader.locale)
  return value ? labelled(title, value) : title
}

export const isDocumentExpired = ({ valid_until }: Pick<Document, 'valid_until'>): boolean =>
  !!valid_until && valid_until < toApiDate(new Date())

/** Whether staff have yet to look at the document. */
export const requiresStaffVerification = ({
  type,
  verified_at,
}: Pick<Document, 'type' | 'verified_at'>): boolean =>
  !!type?.settings.requiresStaffVerification && !verified_at

export const isPdfFile = ({ mime_type }: Pick<FileRecord, 'mime_type'>): boolean =>
  mime_type === 'application/pdf'

export const isWordFile = ({ name }: Pick<FileRecord, 'name'>): boolean => /\.docx?$/.test(name)

/** The types of document that a worker may upload. */
export const selectCreatableDocumentTypes = (
  documentTypes: readonly DocumentType[],
  worker: Pick<Worker, 'role_ids'> | null | undefined,
): DocumentType[] =>
  documentTypes.filter(({ model_type, settings: { workerCanCreate } }) => {
    // a type that is no longer for workers keeps the setting
    if (!worker || model_type !== 'Worker') return false
    return Array.isArray(workerCanCreate)
      ? workerCanCreate.some((id) => worker.role_ids.includes(id))
      : workerCanCreate === true
  })
