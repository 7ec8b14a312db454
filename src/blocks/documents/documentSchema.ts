import { pick } from 'es-toolkit'
import { z } from 'zod/v3'
import type { UserType } from '@/core/auth/user'
import type { DocumentValues } from '@/domain/actions/documents'
import { flattenAttributes } from '@/domain/attributes/definitions'
import { applyAttributePolicies } from '@/domain/attributes/policies'
import { buildAttributesSchema } from '@/domain/attributes/schema'
import type { DocumentType, DocumentTypeSettings } from '@/domain/records/documents'
import type { CustomAttributes } from '@/domain/records/values'
import { endsAfterStart } from '@/domain/validity'
import type { ValidationMessageKey } from '@/ui/forms/validation/schemaValidator'

type FileCounts = Pick<DocumentTypeSettings, 'minNumberOfFiles' | 'maxNumberOfFiles'>

/** How many files a document has: one, unless its type says otherwise; 0 sets no limit. */
function fileIdsSchema({ minNumberOfFiles, maxNumberOfFiles }: FileCounts) {
  const [fewest, most] = [minNumberOfFiles ?? 1, maxNumberOfFiles ?? 1]
  const ids = z.array(z.number())
  const enough = fewest ? ids.min(fewest, '@min_files' satisfies ValidationMessageKey) : ids
  const counted = most ? enough.max(most, '@max_files' satisfies ValidationMessageKey) : enough
  return counted.default([])
}

const missingDate: ValidationMessageKey = '@invalid_type.date.undefined'
const dateSchema = z
  .string({ required_error: missingDate, invalid_type_error: missingDate })
  .min(10, '@invalid_date' satisfies ValidationMessageKey)

function buildFieldSchemas({ settings, model_attributes }: DocumentType, userType?: UserType) {
  return {
    ...(!settings.noFiles && { file_ids: fileIdsSchema(settings) }),
    ...(settings.hasValidFrom && { valid_from: dateSchema }),
    ...(settings.hasValidUntil && { valid_until: dateSchema }),
    ...(model_attributes?.length && {
      custom_attributes: buildAttributesSchema({
        attributes: applyAttributePolicies({ attributes: model_attributes, userType }),
        // a form has none where all of them are hidden
      }).default({}),
    }),
  }
}

const endsInTime = ({ valid_from, valid_until }: DocumentValues): boolean =>
  endsAfterStart({ valid_from, valid_through: valid_until })

/** The rules for one document of a type, as far as a user of the given kind fills it in. */
export function getDocumentSchema(documentType: DocumentType | null | undefined, userType?: UserType) {
  if (!documentType) return z.object({})
  return z
    .object(buildFieldSchemas(documentType, userType))
    .refine((document) => endsInTime(document as DocumentValues), {
      path: ['valid_until'],
      message: '@ends_before_start' satisfies ValidationMessageKey,
    })
}

/** What of a form's values a type asks for: the form also keeps those of types that were chosen before. */
export function pickDocumentValues(
  { custom_attributes, is_verified, ...values }: DocumentValues,
  documentType: DocumentType,
): DocumentValues {
  const names = flattenAttributes(documentType.model_attributes).map(({ name }) => name)
  return {
    ...pick(values, Object.keys(buildFieldSchemas(documentType)) as (keyof typeof values)[]),
    custom_attributes: pick(custom_attributes ?? {}, names as (keyof CustomAttributes)[]),
    is_verified: Boolean(is_verified && documentType.settings.requiresStaffVerification),
  }
}
