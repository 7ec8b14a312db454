import { minBy } from 'es-toolkit'
import type { CostComponent, MarginFormula } from '@/domain/records/rates'
import type { Money } from '@/domain/records/values'
import { roundToCents } from '../money'
import type { ResourceLists } from '../types'
import { findById } from '../worker/agreements'
import { isMediationOrCostsComponent } from './components'

interface MarginStep {
  component: CostComponent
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
    return { component, value: value ?? 0 }
  })
  // of several for the salary, the first one is what the worker earns
  const salary = costComponents.find(({ type }) => type === 'SalaryBase')
  return (
    steps?.filter(({ component }) => component === salary || isMediationOrCostsComponent(component)) ?? []
  )
}

/** Percentages are of the steps before them, among which the salary may not be. */
function priceStep({ component: { type }, value }: MarginStep, workerRate: Money, subtotal: Money): Money {
  if (type === 'SalaryBase') return workerRate
  const isPercentage = type === 'MediationPercentage' || type === 'CostsPercentage'
  return isPercentage ? (subtotal * value) / 100 : value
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
  const steps = getMarginSteps(marginFormula, resources)
  const hasSalary = steps.some(({ component }) => component.type === 'SalaryBase')
  let subtotal = hasSalary ? 0 : workerRate
  let clientRate = subtotal
  for (const step of steps) {
    const amount = priceStep(step, workerRate, subtotal)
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
