/*
 * Builds the validation of a rate agreement: the parties follow from the model type, the rate is
 * checked on the fields that its own type needs, and the last day against the first.
 */
import { z } from 'zod/v3'
import { RateAgreementType } from '@/domain/finance/enums'
import type { RateAgreement } from '@/domain/records/rates'
import { endsAfterStart } from '@/domain/validity'
import type { ValidationMessageKey } from '@/ui/forms/validation/schemaValidator'
import type { RateAgreementModelType } from './useRateAgreements'

const id = z.number().min(1)

/** Without these there is no rate to read, or it would be 0 unasked. */
const neededFields = {
  SalaryHouse: ['salary_house_id', 'scale_key'],
  ShiftTypeSet: ['shift_type_set_id'],
  Fixed: ['fixed_rate'],
  Empty: [],
  None: [],
} as const

/** The rules for what is agreed on an hourly rate. */
export const agreedRateSchema = z
  .object({ type: RateAgreementType.schema })
  .passthrough()
  .superRefine((agreed, context) => {
    // This relies on passthrough: otherwise zod would strip the fields that the object doesn't
    // name, and each needed one would seem missing.
    const values: Partial<RateAgreement> = agreed
    for (const field of neededFields[agreed.type]) {
      const value = values[field]
      // A fixed_rate of 0 passes, as someone filled it in; a plain truthiness test would refuse
      // it.
      if (value !== undefined && value !== null && value !== '') continue
      const message: ValidationMessageKey = '@too_small.string'
      context.addIssue({ code: 'custom', message, path: [field] })
    }
  })

const parties = {
  WorkerRateAgreement: { worker_id: id, payout_method_id: z.number() },
  ClientRateAgreement: { client_id: id },
}

/** The rules for an agreement on a rate. */
export const buildRateAgreementSchema = (modelType: RateAgreementModelType) =>
  z
    .object({
      ...parties[modelType],
      rate: agreedRateSchema,
      valid_from: z.string().nullish(),
      valid_through: z.string().nullish(),
    })
    .refine(endsAfterStart, {
      path: ['valid_through'],
      message: '@ends_before_start' satisfies ValidationMessageKey,
    })
