/*
 * Lets users add documents to the owners they may reach, and lets staff edit them. Adding checks
 * the owner, then the type, then what a worker's roles allow, and only then reads the values; each
 * check throws a refusal, so nothing is inserted unless all of them pass. Both actions share the
 * reading of values and of the verification, which return partial records that are spread into the
 * row.
 */
import { z } from 'zod'
import { getDocumentSchema } from '@/blocks/documents/documentSchema'
import { type UserType, userTypeKeys } from '@/core/auth/user'
import { toModelClass } from '@/domain/documents/modelClass'
import { selectCreatableDocumentTypes } from '@/domain/documents/rules'
import type { Document, DocumentType } from '@/domain/records/documents'
import { type DocumentModelType, documentModelTypeKeys } from '@/domain/records/enumKeys'
import type { CustomAttributes } from '@/domain/records/values'
import { forbidden, invalidFields } from '../server/http/refusal'
import { type ActionContext, type ActionTable, defineAction, requireRecord } from './action'

const date = z.string().nullish()

/**
 * Anyone may send is_verified, since both actions use these fields; readVerification decides
 * whether it counts.
 */
export const documentValues = z.object({
  file_ids: z.array(z.number()).optional(),
  valid_from: date,
  valid_until: date,
  custom_attributes: z.custom<CustomAttributes>().optional(),
  is_verified: z.boolean().optional(),
})

type DocumentValues = z.infer<typeof documentValues>

/** Whose documents users of each type may add, as far as they see the owner at all. */
const ownersByUserType: Record<UserType, readonly DocumentModelType[]> = {
  Staff: documentModelTypeKeys,
  Client: ['Client', 'Location'],
  Worker: ['Worker'],
}

const ownerTables = { Worker: 'workers', Client: 'clients', Location: 'locations' } as const

/**
 * The user type is checked before the lookup, so a client who names a worker gets the same refusal
 * whether or not that id exists.
 */
function requireOwner(context: ActionContext, model: DocumentModelType, id: number) {
  if (!ownersByUserType[context.user.type].includes(model)) throw forbidden()
  return requireRecord(context, ownerTables[model], id)
}

/** A worker adds only what the type lets workers of its roles add. */
function requireCreatable(type: DocumentType, { database, user }: ActionContext) {
  if (user.type !== 'Worker') return
  // The one type goes through the shared rule as a list of one; an empty result means that this
  // worker may not add it.
  const worker = database.all('workers').find(({ user_id }) => user_id === user.id)
  if (!selectCreatableDocumentTypes([type], worker).length) throw forbidden()
}

/** The fields that the type asks for; others are left out. */
export function readDocumentValues(
  values: DocumentValues,
  type: DocumentType,
  context: ActionContext,
): Partial<Document> {
  const result = getDocumentSchema(type, context.user.type).safeParse(values)
  if (!result.success) {
    // A nested path becomes one key, such as custom_attributes.x, and several issues on the same
    // path end up as one message.
    const paths = result.error.issues.map(({ path }) => path.join('.'))
    throw invalidFields(Object.fromEntries(paths.map((path) => [path, 'Dit is niet goed ingevuld.'])))
  }
  const { file_ids, custom_attributes, ...dates }: DocumentValues = result.data
  // Without file_ids there is no files key, so a new document keeps its empty default, while an
  // empty list writes an empty list. Custom attributes are laid flat on the record.
  return {
    ...dates,
    ...custom_attributes,
    ...(file_ids && {
      files: file_ids.map((fileId) => {
        // Only these three fields are copied, so the storage path of a file doesn't end up in the
        // document. One file that can't be found refuses the whole request.
        const { id, name, mime_type } = requireRecord(context, 'files', fileId)
        return { id, name, mime_type }
      }),
    }),
  }
}

/** Staff verify a document, or take that back; who did it first stays. */
function readVerification(isVerified: boolean | undefined, { now, user }: ActionContext, before?: Document) {
  // Returning nothing adds no keys to the row. With verified_at set, true leaves both fields alone
  // and false sets both to null.
  if (user.type !== 'Staff' || isVerified === undefined || isVerified === Boolean(before?.verified_at)) return
  return { verified_at: isVerified ? now : null, verified_by_user_id: isVerified ? user.id : null }
}

export const documentActions: ActionTable = {
  create_document: defineAction(
    userTypeKeys,
    documentValues.extend({
      document_type_id: z.number(),
      model_type: z.enum(documentModelTypeKeys),
      model_id: z.number(),
    }),
    ({ document_type_id, model_type, model_id, ...values }, context) => {
      const owner = requireOwner(context, model_type, model_id)
      const type = requireRecord(context, 'documentTypes', document_type_id)
      if (type.model_type !== model_type) {
        throw invalidFields({ document_type_id: 'Deze soort past hier niet.' })
      }
      requireCreatable(type, context)
      // The order of the spreads matters: files is a default that the values may replace, while
      // the type and owner come last so that no custom attribute can take their place.
      context.database.insert('documents', {
        files: [],
        ...readDocumentValues(values, type, context),
        ...readVerification(values.is_verified, context),
        document_type_id,
        model_type: toModelClass(model_type),
        model_id: owner.id,
      })
    },
  ),
  edit_document: defineAction(
    ['Staff'],
    documentValues.extend({ document_id: z.number() }),
    ({ document_id, ...values }, context) => {
      // The type comes from the stored document and not from the request, so an edit can't move a
      // document to another type.
      const document = requireRecord(context, 'documents', document_id)
      const type = requireRecord(context, 'documentTypes', document.document_type_id)
      context.database.update('documents', document.id, {
        ...readDocumentValues(values, type, context),
        ...readVerification(values.is_verified, context, document),
      })
    },
  ),
}
