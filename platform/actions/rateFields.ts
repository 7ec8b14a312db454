/*
 * Validates the price fields of a shift, of which each may be absent or null, so a request can
 * leave out a rate or clear it.
 */
import { z } from 'zod'
import { vatRateKeys } from '@/domain/records/enumKeys'

const id = z.number().nullish()
const money = z.number().nullish()
/**
 * Rates by a free key, so a key without a matching setting passes here too.
 */
const additionalRates = z.record(z.string(), z.number()).nullish()

/** What a shift says of its prices and of where these come from. */
export const rateFields = z.object({
  worker_rate: money,
  worker_additional_rates: additionalRates,
  worker_vat_rate: z.enum(vatRateKeys).nullish(),
  client_rate: money,
  client_rate_includes_vat: z.boolean().nullish(),
  client_additional_rates: additionalRates,
  margin_formula_id: id,
  payout_method_id: id,
  salary_house_id: id,
  worker_rate_agreement_id: id,
  client_rate_agreement_id: id,
  client_salary_house_id: id,
})
