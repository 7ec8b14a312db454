/*
 * Validates the contract type form: a title of at least five characters, at least one party, and a
 * length where the end date depends on it.
 */
import { z } from 'zod/v3'
import { parseDuration } from '@/domain/contracts/duration'
import type { ContractTypeSettings } from '@/domain/records/contracts'
import type { ValidationMessageKey } from '@/ui/forms/validation/schemaValidator'
import { ContractParty } from '@/ui/pdf/signing/signingEnums'

/** A fixed length of nothing would propose no end date. */
function requireDuration(settings: ContractTypeSettings, context: z.RefinementCtx) {
  const { default_valid_through_date_type, default_contract_duration } = settings
  if (default_valid_through_date_type !== 'DefaultDuration') return
  // One part above zero is enough: P1Y6M passes, while P0D has only zeros. A length that cannot be
  // parsed becomes an empty object and fails in the same way.
  if (Object.values(parseDuration(default_contract_duration ?? '') ?? {}).some(Boolean)) return
  const message: ValidationMessageKey = '@too_small.string'
  // The path is relative to settings, so the error lands on settings.default_contract_duration.
  context.addIssue({ code: 'custom', path: ['default_contract_duration'], message })
}

export const contractTypeSchema = z.object({
  title: z.string().min(5),
  parties: z.array(ContractParty.schema).min(1),
  settings: z.custom<ContractTypeSettings>().superRefine(requireDuration),
})
