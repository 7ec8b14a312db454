import { getDocumentSchema } from '@/blocks/documents/documentSchema'
import type { UserType } from '@/core/auth/user'
import type { DocumentType } from '@/domain/records/documents'
import type { SignupFlowDocumentType } from '@/domain/records/settings'
import type { RecordId } from '@/domain/records/values'
import type { FieldErrors, ValidationResult } from '@/ui/forms/engine/form'
import { validateSchema } from '@/ui/forms/validation/schemaValidator'

/** What a form holds for one of the asked kinds of documents. */
export interface DocumentTypeItem {
  document_type_id: RecordId
  is_enabled?: boolean
  documents?: unknown[]
}

/** By the key of what is asked; none where a kind doesn't show. */
export type DocumentTypeItems = { readonly [key: string]: DocumentTypeItem | null | undefined }

export interface AskedDocumentType extends SignupFlowDocumentType {
  /** Its item stands under this in the form. */
  key: string
}

/**
 * Gives each kind a key that doesn't count on its place: the agency may change the list while someone looks for
 * their papers. A kind may be asked for twice. One that was deleted doesn't show, and would be refused.
 */
export const keyAskedDocuments = (
  asked: readonly SignupFlowDocumentType[],
  documentTypes: readonly Pick<DocumentType, 'id'>[],
): AskedDocumentType[] =>
  asked.flatMap((one, position) => {
    const { document_type_id } = one
    if (!documentTypes.some(({ id }) => id === document_type_id)) return []
    const earlier = asked.slice(0, position).filter((other) => other.document_type_id === document_type_id)
    return { ...one, key: `type_${document_type_id}_${earlier.length}` }
  })

/** Those that show: more may be left from before the agency wanted only one. */
const listShown = ({ allow_multiple }: AskedDocumentType, item: DocumentTypeItem | null | undefined) =>
  allow_multiple ? item?.documents : item?.documents?.slice(0, 1)

const listEnabled = (asked: readonly AskedDocumentType[], items: DocumentTypeItems | undefined) =>
  asked.flatMap((one) => {
    const item = items?.[one.key]
    return item?.is_enabled ? [{ key: one.key, item: { ...item, documents: listShown(one, item) } }] : []
  })

/** What is sent of them. */
export const prepareDocumentTypes = (
  asked: readonly AskedDocumentType[],
  items: DocumentTypeItems | undefined,
) => listEnabled(asked, items).map(({ item: { is_enabled: _, ...item } }) => item)

/** The keys of what is sent, in the same order. */
export const listSentKeys = (asked: readonly AskedDocumentType[], items: DocumentTypeItems | undefined) =>
  listEnabled(asked, items).map(({ key }) => key)

interface DocumentRules {
  findType: (id: RecordId) => DocumentType | undefined
  userType: UserType | undefined
}

/** Checks the documents in a form against what is asked, by the name of each list in the form. */
export function validateDocumentTypes(
  data: { readonly [key: string]: DocumentTypeItems | undefined },
  selections: { readonly [key: string]: readonly AskedDocumentType[] },
  { findType, userType }: DocumentRules,
): ValidationResult {
  const errors: FieldErrors = {}
  for (const [list, selection] of Object.entries(selections)) {
    for (const asked of selection) {
      const { key, document_type_id, required } = asked
      const type = findType(document_type_id)
      const item = data[list]?.[key]
      if (!type || (!required && !item?.is_enabled)) continue
      // of a required kind a missing document is checked as an empty one, which passes if it asks for nothing
      const shown = listShown(asked, item)
      const documents = shown?.length ? shown : required ? [{}] : []
      documents.forEach((document, number) => {
        const path = `${list}.${key}.documents.${number}`
        const result = validateSchema(document ?? {}, getDocumentSchema(type, userType), path)
        if (!result.success) Object.assign(errors, result.errors)
      })
    }
  }
  return Object.keys(errors).length ? { success: false, errors } : { success: true, data }
}
