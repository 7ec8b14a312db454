import { pick } from 'es-toolkit'
import { z } from 'zod/v3'
import type { CompanyDetails } from '@/domain/actions/account'
import type { LaborRelation } from '@/domain/records/enumKeys'
import type { Worker } from '@/domain/records/people'
import { isSelfEmployed } from '@/domain/workers/selfEmployed'
import { ibanSchema } from '@/ui/validators/ibanSchema'

interface CompanyOffer {
  /** Those that the agency works with. */
  relations: readonly LaborRelation[]
  /** What the agency's payout methods say of self-billing. */
  selfBilling: { isEnabled: boolean; isOptIn?: boolean }
}

export const buildCompanyDetails = (
  worker: Worker,
  { relations, selfBilling }: CompanyOffer,
): CompanyDetails => ({
  worker_id: worker.id,
  ...pick(worker, ['company_name', 'chamber_of_commerce_number', 'iban_account_holder']),
  // older ones may have blanks, which nobody can tell from those that the input shows
  iban: worker.iban?.replace(/\s/g, '') ?? null,
  ...pick(worker, [
    'vat_registration_number',
    'invoice_number_prefix',
    'invoice_sender_address',
    'logo_file_id',
  ]),
  is_self_employed: isSelfEmployed(worker, relations),
  self_billing_is_enabled:
    selfBilling.isEnabled && (selfBilling.isOptIn ? worker.self_billing_is_enabled : true),
})

/** An employee sees no company, so what was stored of it stays, whatever was typed before. */
export const withoutUnseenCompany = (details: CompanyDetails, stored: CompanyDetails): CompanyDetails =>
  details.is_self_employed ? details : { ...stored, is_self_employed: false }

const isBlank = (text: string | null | undefined) => !text?.trim()

const employeeSchema = z.object({ is_self_employed: z.literal(false) })

const companySchema = z.object({
  is_self_employed: z.literal(true),
  self_billing_is_enabled: z.boolean(),
  chamber_of_commerce_number: z.string().nullish(),
  iban: ibanSchema(true).nullish(),
  vat_registration_number: z.string().nullish(),
  invoice_number_prefix: z.string().max(12).nullish(),
})

/** Who sends invoices needs an account to be paid on, and a number for each invoice. */
export const companyDetailsSchema = (messages: { required: string }) =>
  z
    .discriminatedUnion('is_self_employed', [employeeSchema, companySchema])
    .superRefine((details, { addIssue }) => {
      if (!details.is_self_employed) return
      const require = (key: 'iban' | 'invoice_number_prefix') => {
        if (isBlank(details[key])) addIssue({ code: 'custom', path: [key], message: messages.required })
      }
      require('iban')
      if (details.self_billing_is_enabled) require('invoice_number_prefix')
    })

/** Whether the agency can draw up the worker's invoices. */
export const hasSelfBillingCompanyDetails = (worker: Worker): boolean =>
  Boolean(worker.iban && worker.self_billing_is_enabled && worker.chamber_of_commerce_number)
