import type { Money } from '@/domain/records/values'
import { applyFormulaToBase } from './client/baseRate'
import { roundToCents } from './money'
import type { ShiftRates } from './shiftRates'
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

/** So much that the cents of its lines make no difference. */
const largeRate = 1e6

/** The worker's rate by which the client pays an amount, or what comes nearest to it. */
export function workerRateFor(clientRate: Money, link: LinkedRates): Money {
  const { rates } = link
  if (clientRate === rates.clientRate.baseRate) return rates.workerRate.baseRate
  const fixedCosts = clientRateFor(0, link)
  const perEuro = (clientRateFor(largeRate, link) - fixedCosts) / largeRate
  return Math.max(0, roundToCents((clientRate - fixedCosts) / perEuro))
}
