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

/** One for each asked kind, at its position; none where a kind doesn't show. */
export type DocumentTypeItems = readonly (DocumentTypeItem | null | undefined)[]

const selectEnabledItems = (items: DocumentTypeItems | undefined): DocumentTypeItem[] =>
  (items ?? []).filter((item): item is DocumentTypeItem => Boolean(item?.is_enabled))

/** What is sent of them. */
export const prepareDocumentTypes = (items: DocumentTypeItems | undefined) =>
  selectEnabledItems(items).map(({ is_enabled: _, ...item }) => item)

interface DocumentRules {
  findType: (id: RecordId) => DocumentType | undefined
  userType: UserType | undefined
}

/** Checks the documents in a form against what is asked, by the name of each list in the form. */
export function validateDocumentTypes(
  data: { readonly [key: string]: DocumentTypeItems | undefined },
  selections: { readonly [key: string]: readonly SignupFlowDocumentType[] },
  { findType, userType }: DocumentRules,
): ValidationResult {
  const errors: FieldErrors = {}
  for (const [key, selection] of Object.entries(selections)) {
    selection.forEach(({ document_type_id, required }, position) => {
      const type = findType(document_type_id)
      const item = data[key]?.[position]
      if (!type || (!required && !item?.is_enabled)) return
      // of a required kind a missing document is checked as an empty one, which passes if it asks for nothing
      const documents = item?.documents?.length ? item.documents : required ? [{}] : []
      documents.forEach((document, number) => {
        const path = `${key}.${position}.documents.${number}`
        const result = validateSchema(document ?? {}, getDocumentSchema(type, userType), path)
        if (!result.success) Object.assign(errors, result.errors)
      })
    })
  }
  if (Object.keys(errors).length) return { success: false, errors }
  const enabled = Object.keys(selections).map((key) => [key, selectEnabledItems(data[key])])
  return { success: true, data: { ...data, ...Object.fromEntries(enabled) } }
}
