import { minBy } from 'es-toolkit'
import type { CostComponentType } from '@/domain/records/enumKeys'
import type { MarginFormula } from '@/domain/records/rates'
import type { Money } from '@/domain/records/values'
import { roundToCents } from '../money'
import type { ResourceLists } from '../types'
import { findById } from '../worker/agreements'
import { isMediationOrCostsComponent } from './components'

interface MarginStep {
  type: CostComponentType
  value: number
}

function getMarginSteps(
  marginFormula: MarginFormula,
  { costComponents }: ResourceLists<'costComponents'>,
): MarginStep[] {
  if (marginFormula.source_rate !== 'WorkerRate') {
    throw new Error('Only simple margin formulas are supported')
  }
  const steps = marginFormula.configuration.client_rate_components?.map(({ cost_component_id, value }) => {
    const component = findById(costComponents, cost_component_id)
    if (!component) throw new Error(`CostComponent #${cost_component_id} not found`)
    return { type: component.type, value: value ?? 0 }
  })
  return steps?.filter(isMediationOrCostsComponent) ?? []
}

/** The client's rate that a typed worker's rate leads to, with every line in whole cents as it is billed. */
export function applySimpleMarginFormula({
  marginFormula,
  workerRate,
  resources,
}: {
  marginFormula: MarginFormula
  workerRate: Money
  resources: ResourceLists<'costComponents'>
}): Money {
  let subtotal = workerRate
  let clientRate = workerRate
  for (const { type, value } of getMarginSteps(marginFormula, resources)) {
    const isPercentage = type === 'MediationPercentage' || type === 'CostsPercentage'
    const amount = isPercentage ? (subtotal * value) / 100 : value
    subtotal += amount
    clientRate += roundToCents(amount)
  }
  return roundToCents(clientRate)
}

/** So much that the cents of its lines make no difference. */
const largeRate = 1e6

/** The worker's rate by which the client pays an amount, or what comes nearest to it. */
export function findWorkerRate(clientRate: Money, getClientRate: (workerRate: Money) => Money): Money {
  const fixedCosts = getClientRate(0)
  const perEuro = (getClientRate(largeRate) - fixedCosts) / largeRate
  const estimate = (clientRate - fixedCosts) / perEuro
  // the lines are rounded one by one, which can make a cent's difference
  const candidates = [0, -0.01, 0.01].map((cent) => Math.max(0, roundToCents(estimate + cent)))
  return minBy(candidates, (workerRate) => Math.abs(getClientRate(workerRate) - clientRate)) ?? 0
}

/** The worker's rate that leads to a typed client's rate. */
export const reverseSimpleMarginFormula = ({
  clientRate,
  ...formula
}: {
  marginFormula: MarginFormula
  clientRate: Money
  resources: ResourceLists<'costComponents'>
}): Money => findWorkerRate(clientRate, (workerRate) => applySimpleMarginFormula({ ...formula, workerRate }))
