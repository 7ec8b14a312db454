import type { FindWorkShift } from '@/domain/find-work/context'
import { formatCurrency } from '@/ui/money'

/**
 * What an hour of these shifts can pay, for on-call shifts that of standing by too: "€ 15,50", or
 * "€ 15,50 - € 18,60"; nothing as long as no rate is known.
 */
export function formatHourlyAmounts(shifts: readonly Pick<FindWorkShift, 'rate'>[]): string | undefined {
  const amounts = shifts
    .flatMap(({ rate }) => rate?.effectiveRates ?? [])
    .flatMap(({ rate, onCall }) => [rate.withoutVat, onCall?.notCalled.withoutVat ?? 0])
    .filter((amount) => amount !== 0)
  if (!amounts.length) return undefined
  const range = new Set([Math.min(...amounts), Math.max(...amounts)])
  return Array.from(range, (amount) => formatCurrency(amount)).join(' - ')
}
