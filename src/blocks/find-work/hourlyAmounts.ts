import type { FindWorkShift } from '@/domain/find-work/context'
import type { EffectiveRate } from '@/domain/rates/types'
import { formatCurrency } from '@/ui/money'

type PaidShift = Pick<FindWorkShift, 'rate'>

const amountOfWork = ({ rate, onCall }: EffectiveRate) => (onCall?.called ?? rate).withoutVat
const amountOfStandingBy = ({ onCall }: EffectiveRate) => onCall?.notCalled.withoutVat ?? 0

/** "€ 15,50", or "€ 15,50 - € 18,60"; nothing as long as no rate is known. */
function formatAmounts(
  shifts: readonly PaidShift[],
  ...readers: ((rate: EffectiveRate) => number)[]
): string | undefined {
  const amounts = shifts
    .flatMap(({ rate }) => rate?.effectiveRates ?? [])
    .flatMap((rate) => readers.map((read) => read(rate)))
    .filter((amount) => amount !== 0)
  if (!amounts.length) return undefined
  const range = new Set([Math.min(...amounts), Math.max(...amounts)])
  return Array.from(range, (amount) => formatCurrency(amount)).join(' - ')
}

/** What an hour of these shifts can pay, for on-call shifts that of standing by too. */
export const formatHourlyAmounts = (shifts: readonly PaidShift[]) =>
  formatAmounts(shifts, amountOfWork, amountOfStandingBy)

/** What an hour of work pays, on call one in which the worker is called. */
export const formatWorkAmounts = (shift: PaidShift) => formatAmounts([shift], amountOfWork)

/** What an hour of standing by pays in which nobody calls. */
export const formatStandByAmounts = (shift: PaidShift) => formatAmounts([shift], amountOfStandingBy)
