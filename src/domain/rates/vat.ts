import type { VatRate } from '@/domain/records/enumKeys'
import type { Money } from '@/domain/records/values'

const percentages: Record<VatRate, number> = { High: 21, Low: 9, None: 0, Exempt: 0 }

export const getVatPercentage = (vatRate: VatRate): number => percentages[vatRate]

type Optional<Value> = Value | null | undefined

/** The amount including VAT, not rounded; without a VAT rate it stays as it is. */
export const addVat = (amount: Optional<Money>, vatRate: Optional<VatRate>): Money =>
  amount && vatRate ? amount * (1 + getVatPercentage(vatRate) / 100) : (amount ?? 0)

/** What an amount including VAT is without it, not rounded. */
export const amountWithoutVat = (amount: Optional<Money>, vatRate: Optional<VatRate>): Money =>
  amount && vatRate ? amount / (1 + getVatPercentage(vatRate) / 100) : (amount ?? 0)
