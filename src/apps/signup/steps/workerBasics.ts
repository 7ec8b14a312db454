import { omitBy } from 'es-toolkit'
import { z } from 'zod/v3'
import type { LaborRelation } from '@/domain/records/enumKeys'
import type { SignupFlowDisplayOptions } from '@/domain/records/settings'
import { phoneSchema } from '@/ui/validators/contactSchemas'
import { ibanSchema } from '@/ui/validators/ibanSchema'
import { optionalIf } from '@/ui/validators/optionalIf'

interface Relations {
  /** That of the flow, which leaves nothing to choose. */
  relation: LaborRelation | null | undefined
  /** Those that the agency works with. */
  relations: readonly LaborRelation[]
}

/** Whether it is for the newcomer to say how they work. */
export const hasRelationChoice = ({ relation, relations }: Relations): boolean =>
  !relation && relations.length > 1

export const startsSelfEmployed = ({ relation, relations }: Relations): boolean =>
  relation ? relation === 'SelfEmployed' : relations.length === 1 && relations[0] === 'SelfEmployed'

export const showsCompany = (offer: Relations): boolean =>
  hasRelationChoice(offer) || startsSelfEmployed(offer)

const companyFields = [
  ...['company_name', 'chamber_of_commerce_number', 'vat_registration_number'],
  ...['iban', 'iban_account_holder'],
]

/** What an employee typed of a company before isn't seen any more, and was never checked. */
export const withoutTypedCompany = <Worker extends { is_self_employed: boolean }>(worker: Worker) =>
  worker.is_self_employed ? worker : omitBy(worker, (_, name) => companyFields.includes(String(name)))

interface Messages {
  phoneNumber: string
  chamberOfCommerceNumber: string
}

interface WorkerBasicsOptions {
  displayOptions: SignupFlowDisplayOptions
  /** Those of the worker's own details. */
  details: z.AnyZodObject
  /** Only then there is a company to tell of. */
  isSelfEmployed: boolean
  messages: Messages
}

/** The rules for the basics of a worker. */
export function workerBasicsSchema(options: WorkerBasicsOptions): z.ZodTypeAny {
  const { displayOptions, details, isSelfEmployed, messages } = options
  const isOptional = !displayOptions.worker_company_information_required
  const company = {
    company_name: optionalIf(z.string().trim(), isOptional, (name) => name.min(3)),
    chamber_of_commerce_number: optionalIf(
      z
        .string()
        .trim()
        .regex(/^\d{7,}$/, messages.chamberOfCommerceNumber),
      isOptional,
    ),
    iban: optionalIf(ibanSchema(), isOptional),
  }
  const user = z.object({
    phone_number: optionalIf(phoneSchema(messages.phoneNumber), !displayOptions.worker_phone_number_required),
  })
  return z.object({ worker: details.extend({ user, ...(isSelfEmployed && company) }) })
}
