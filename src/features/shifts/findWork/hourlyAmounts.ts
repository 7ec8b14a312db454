import type { FindWorkShift } from '@/domain/hooks/findWork'
import type { Money } from '@/domain/records/values'
import { formatCurrency } from '@/ui/money'

/** What an hour of these shifts can pay, lowest first; for on-call shifts that of standing by too. */
function getHourlyAmounts(shifts: readonly Pick<FindWorkShift, 'rate'>[]): Money[] {
  const amounts = shifts.flatMap(({ rate }) =>
    (rate?.effectiveRates ?? []).flatMap((effective) => [
      effective.rate.withoutVat,
      effective.onCall?.notCalled.withoutVat ?? 0,
    ]),
  )
  return [...new Set(amounts)].filter((amount) => amount !== 0).sort((a, b) => a - b)
}

/** "€ 15,50", or "€ 15,50 - € 18,60"; nothing as long as no rate is known. */
export function formatHourlyAmounts(shifts: readonly Pick<FindWorkShift, 'rate'>[]): string | undefined {
  const amounts = getHourlyAmounts(shifts)
  const [lowest, highest] = [amounts[0], amounts.at(-1)]
  if (lowest === undefined || highest === undefined) return undefined
  return lowest === highest
    ? formatCurrency(lowest)
    : `${formatCurrency(lowest)} - ${formatCurrency(highest)}`
}
