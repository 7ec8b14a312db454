import { groupBy, sumBy } from 'es-toolkit'
import type { VatRate } from '@/domain/records/enumKeys'
import type { PayoutMethod } from '@/domain/records/paymentMethods'
import type { Money } from '@/domain/records/values'
import { roundToCents } from './money'

const percentages: Record<VatRate, number> = { High: 21, Low: 9, None: 0, Exempt: 0 }

export const getVatPercentage = (vatRate: VatRate): number => percentages[vatRate]

export type VatTerms = Pick<PayoutMethod, 'labor_relation'> &
  Partial<Pick<PayoutMethod, 'tenant_is_cashier' | 'vat_rate_for_client'>>

/** Whether the VAT rate of a worker's hours is also the one that clients are billed at. */
export const isBilledAtWorkerVat = ({ tenant_is_cashier, vat_rate_for_client }: VatTerms): boolean =>
  Boolean(tenant_is_cashier && !vat_rate_for_client)

/**
 * The VAT rate of a worker's hours where none was agreed. Wages have none; but where clients are billed at the
 * worker's rate, they would pay none either.
 */
export function getUsualVatRate(payoutMethod: VatTerms | null | undefined, tenantRate: VatRate): VatRate {
  if (payoutMethod?.labor_relation !== 'Salaried') return tenantRate
  return isBilledAtWorkerVat(payoutMethod) ? tenantRate : 'None'
}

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
