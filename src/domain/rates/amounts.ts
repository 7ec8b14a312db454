import type { Money } from '@/domain/records/values'
import type { ClientRate } from './clientRate'
import { roundToCents } from './money'
import { hoursBetween } from './surcharges/breaktime'
import type { EffectiveRate } from './types'
import type { WorkerRate } from './workerRate'

type PaidPeriod = Pick<EffectiveRate, 'from' | 'until' | 'rate' | 'hoursBreaktime'>

/** The paid hours of a period: without its part of the break. */
export const getRatePeriodHours = ({ from, until, hoursBreaktime = 0 }: Omit<PaidPeriod, 'rate'>): number =>
  hoursBetween(from, until) - hoursBreaktime

export const getRatePeriodAmount = (period: PaidPeriod, withVat = false): Money =>
  roundToCents((withVat ? period.rate.withVat : period.rate.withoutVat) * getRatePeriodHours(period))

const sumPeriods = (periods: readonly PaidPeriod[], withVat = false): Money =>
  roundToCents(periods.reduce((sum, period) => sum + getRatePeriodAmount(period, withVat), 0))

export interface ShiftAmounts {
  mediationAmount: Money
  workerShiftAmount: Money
  clientShiftAmountWithVAT: Money
  clientShiftAmountWithoutVAT: Money
}

/** What a whole shift costs and pays. */
export function getShiftAmounts({
  workerRate,
  clientRate,
}: {
  workerRate: Pick<WorkerRate, 'effectiveRates'>
  clientRate: Pick<ClientRate, 'effectiveRates'>
}): ShiftAmounts {
  const workerShiftAmount = sumPeriods(workerRate.effectiveRates)
  const clientShiftAmountWithoutVAT = sumPeriods(clientRate.effectiveRates)
  return {
    mediationAmount: roundToCents(clientShiftAmountWithoutVAT - workerShiftAmount),
    workerShiftAmount,
    clientShiftAmountWithVAT: sumPeriods(clientRate.effectiveRates, true),
    clientShiftAmountWithoutVAT,
  }
}
