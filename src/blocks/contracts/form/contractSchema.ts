import { pickBy } from 'es-toolkit'
import { z } from 'zod/v3'
import { flattenAttributes } from '@/domain/attributes/definitions'
import { concernsWorker } from '@/domain/contracts/coverage'
import type { ContractFormData } from '@/domain/contracts/creation'
import { SigningAdapter } from '@/domain/enums/adapters'
import type { ContractType, SigningMethod } from '@/domain/records/contracts'
import { endsAfterStart, type ValidityPeriod } from '@/domain/validity'
import type { ValidationMessageKey } from '@/ui/forms/validation/schemaValidator'
import { canSign } from '@/ui/pdf/signing/fieldRules'
import { optionalIf } from '@/ui/validators/optionalIf'

export type ContractFormMode = 'create' | 'edit'

export interface ContractSchemaOptions {
  type: ContractType
  /** How contracts of the type are signed; without one they are uploaded when they are. */
  signingMethod: Pick<SigningMethod, 'adapter'> | null | undefined
  /** For the attributes of the type. */
  attributes: z.ZodTypeAny
  mode?: ContractFormMode
  /** The contract was signed elsewhere, whatever its type can do. */
  isUploaded?: boolean
}

const missingDate: ValidationMessageKey = '@invalid_type.date.undefined'
const date = z
  .string({ required_error: missingDate, invalid_type_error: missingDate })
  .length(10, '@invalid_date' satisfies ValidationMessageKey)
const id = z.number()

/** A contract for one location has exactly that one; another has any, or is for all. */
const idList = (isSpecific: boolean | null | undefined) =>
  isSpecific ? z.array(id).length(1, '@one_choice' satisfies ValidationMessageKey) : z.array(id).optional()

/** The rules for a contract of a type. */
export function buildContractSchema({
  type,
  signingMethod,
  attributes,
  mode = 'create',
  isUploaded = false,
}: ContractSchemaOptions) {
  const { parties, settings, model_attributes, template_fields } = type
  const isBetweenClient = parties.includes('Client')
  const hasSigningMethod = Boolean(signingMethod)
  // another service has places of its own to sign
  const needsFields = signingMethod && SigningAdapter.enum[signingMethod.adapter]?.requiresTemplateFile
  const canAllSign = !needsFields || parties.every((party) => canSign(party, template_fields))
  const mayBeSent = mode === 'edit' || isUploaded || canAllSign
  return z
    .object({
      valid_from: date,
      valid_through: optionalIf(date, !settings.requires_valid_through_date),
      client_id: optionalIf(id, !isBetweenClient),
      worker_id: optionalIf(id, !concernsWorker(type)),
      booking_id: optionalIf(id, !settings.is_booking_specific),
      job_id: optionalIf(id, !settings.is_job_specific),
      placement_id: optionalIf(id, !settings.is_placement_specific),
      location_ids: idList(settings.is_location_specific),
      role_ids: idList(settings.is_role_specific),
      contract_attributes: optionalIf(attributes, !flattenAttributes(model_attributes).length),
      ...(mode === 'create' && {
        signed_file_id: optionalIf(id, hasSigningMethod && !isUploaded),
        client_contract_signer_contact_id: optionalIf(id, !hasSigningMethod || !isBetweenClient),
      }),
    })
    .refine((contract) => endsAfterStart(contract as ValidityPeriod), {
      path: ['valid_through'],
      message: '@ends_before_start' satisfies ValidationMessageKey,
    })
    .refine((contract) => mayBeSent || ('signed_file_id' in contract && contract.signed_file_id), {
      path: ['contract_type_id'],
      message: '@missing_signature_field' satisfies ValidationMessageKey,
    })
}

/** A contract that is no longer for some places or roles is for all: an empty list would cover no shift at all. */
export const withoutEmptyLimits = ({
  location_ids,
  role_ids,
  ...data
}: ContractFormData): ContractFormData => ({
  ...data,
  location_ids: location_ids?.length ? location_ids : undefined,
  role_ids: role_ids?.length ? role_ids : undefined,
})

/** What of a form's values a contract of the type has: the form also keeps those of types chosen before. */
export function pickContractValues(entered: ContractFormData, type: ContractType): ContractFormData {
  const data = withoutEmptyLimits(entered)
  const { parties, settings } = type
  const hasClient = parties.includes('Client')
  const keepIf = <Value>(isAsked: unknown, value: Value) => (isAsked ? value : undefined)
  const names = flattenAttributes(type.model_attributes).map(({ name }) => name)
  return {
    ...data,
    client_id: keepIf(hasClient, data.client_id),
    client_contract_signer_contact_id: keepIf(hasClient, data.client_contract_signer_contact_id),
    location_ids: keepIf(hasClient || settings.is_location_specific, data.location_ids),
    worker_id: keepIf(concernsWorker(type), data.worker_id),
    booking_id: keepIf(settings.is_booking_specific, data.booking_id),
    job_id: keepIf(settings.is_job_specific, data.job_id),
    placement_id: keepIf(settings.is_placement_specific, data.placement_id),
    contract_attributes: pickBy(data.contract_attributes, (_, name) => names.includes(String(name))),
  }
}
