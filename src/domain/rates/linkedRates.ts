import type { Money } from '@/domain/records/values'
import { applyFormulaToBase } from './client/baseRate'
import { findWorkerRate } from './client/simpleMargin'
import type { ShiftRates } from './shift/shiftRates'
import type { ClientRateResources } from './types'

interface LinkedRates {
  /** As they were calculated, by a formula that starts from the worker's rate. */
  rates: Pick<ShiftRates, 'marginFormula' | 'workerRate' | 'clientRate'>
  resources: ClientRateResources
}

/** What the client pays for a changed rate of the worker, to the cent as it will be billed. */
export function clientRateFor(workerRate: Money, { rates, resources }: LinkedRates): Money {
  if (workerRate === rates.workerRate.baseRate) return rates.clientRate.baseRate
  return applyFormulaToBase(rates.marginFormula, workerRate, { workerRate: rates.workerRate, resources })
}

/** The worker's rate by which the client pays an amount, or what comes nearest to it. */
export const workerRateFor = (clientRate: Money, link: LinkedRates): Money =>
  clientRate === link.rates.clientRate.baseRate
    ? link.rates.workerRate.baseRate
    : findWorkerRate(clientRate, (workerRate) => clientRateFor(workerRate, link))
