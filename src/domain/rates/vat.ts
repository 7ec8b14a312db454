import { groupBy, sumBy } from 'es-toolkit'
import type { VatRate } from '@/domain/records/enumKeys'
import type { Money } from '@/domain/records/values'
import { roundToCents } from './money'

const percentages: Record<VatRate, number> = { High: 21, Low: 9, None: 0, Exempt: 0 }

export const getVatPercentage = (vatRate: VatRate): number => percentages[vatRate]

type Optional<Value> = Value | null | undefined

/** The amount including VAT, not rounded; without a VAT rate it stays as it is. */
export const addVat = (amount: Optional<Money>, vatRate: Optional<VatRate>): Money =>
  amount && vatRate ? amount * (1 + getVatPercentage(vatRate) / 100) : (amount ?? 0)

/** What an amount including VAT is without it, not rounded. */
export const amountWithoutVat = (amount: Optional<Money>, vatRate: Optional<VatRate>): Money =>
  amount && vatRate ? amount / (1 + getVatPercentage(vatRate) / 100) : (amount ?? 0)

/** The VAT over lines that are billed together: that of the total at each rate. */
export const sumVat = (lines: readonly { amount: Money; vatRate: VatRate }[]): Money =>
  roundToCents(
    sumBy(Object.values(groupBy(lines, ({ vatRate }) => vatRate)), (ofRate) =>
      roundToCents(
        (roundToCents(sumBy(ofRate, ({ amount }) => amount)) * getVatPercentage(ofRate[0]!.vatRate)) / 100,
      ),
    ),
  )
