/*
 * Works out the difference per hour that a surcharge makes to a base rate, as a signed amount with
 * and without VAT.
 */
import { roundToCents } from '@/domain/rates/money'
import type { SurchargeAmounts } from '@/domain/rates/types'
import { addVat } from '@/domain/rates/vat'
import type { VatRate } from '@/domain/records/enumKeys'
import type { AdditionalRates, Rate } from '@/domain/records/rates'

interface SurchargeAmountInput {
  surcharge: SurchargeAmounts
  vatRate: VatRate
  additionalRates?: AdditionalRates | null
  baseRate: Pick<Rate, 'withoutVat'>
}

/** What a surcharge adds to the base rate per hour; less than nothing when it lowers the rate. */
export function calculateSurchargeAmount({
  surcharge: { additionalRateKey, percentage, amount },
  vatRate,
  additionalRates,
  baseRate,
}: SurchargeAmountInput): Rate {
  // An additional rate that is unknown or 0 falls back to the base rate.
  const reference = (additionalRateKey && additionalRates?.[additionalRateKey]) || baseRate.withoutVat
  // With a base of 16, 125 percent and an amount of 1 give 20 + 1 - 16 = 5.
  const withoutVat = ((percentage ?? 100) / 100) * reference + (amount ?? 0) - baseRate.withoutVat
  return { withoutVat, withVat: roundToCents(addVat(withoutVat, vatRate)) }
}
