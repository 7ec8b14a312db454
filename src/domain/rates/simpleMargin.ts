/*
 * Turns a worker's rate into a client's rate and back by walking the cost components of a margin
 * formula. Both directions get their steps from the same lookup: applying runs through them from
 * first to last, reversing undoes them from last to first, so the two must treat each component
 * type alike. Rounding to cents happens once, after the last step.
 */
import type { CostComponentType } from '@/domain/records/enumKeys'
import type { MarginFormula } from '@/domain/records/rates'
import type { Money } from '@/domain/records/values'
import { findById } from './agreements'
import { roundToCents } from './money'
import type { ResourceLists } from './types'

interface MarginStep {
  type: CostComponentType
  value: number
}

function getMarginSteps(
  marginFormula: MarginFormula,
  { costComponents }: ResourceLists<'costComponents'>,
): MarginStep[] | undefined {
  if (marginFormula.source_rate !== 'WorkerRate') {
    throw new Error('Only simple margin formulas are supported')
  }
  // Without components the result is undefined, and both callers then hand back the typed rate
  // unrounded. A component without a value counts as 0 and changes nothing.
  return marginFormula.configuration.client_rate_components?.map(({ cost_component_id, value }) => {
    const component = findById(costComponents, cost_component_id)
    if (!component) throw new Error(`CostComponent #${cost_component_id} not found`)
    return { type: component.type, value: value ?? 0 }
  })
}

/** The client's rate that a typed worker's rate leads to; only mediation counts. */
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
  if (!steps) return workerRate
  return roundToCents(
    steps.reduce((rate, { type, value }) => {
      if (type === 'MediationAmount') return rate + value
      // Steps build on each other: 20 with an amount of 2 and then 10 percent gives 22, then
      // 24.20.
      return type === 'MediationPercentage' ? (rate * (100 + value)) / 100 : rate
    }, workerRate),
  )
}

/** The worker's rate that leads to a typed client's rate. */
export function reverseSimpleMarginFormula({
  marginFormula,
  clientRate,
  resources,
}: {
  marginFormula: MarginFormula
  clientRate: Money
  resources: ResourceLists<'costComponents'>
}): Money {
  const steps = getMarginSteps(marginFormula, resources)
  if (!steps) return clientRate
  return roundToCents(
    steps.reduceRight((rate, { type, value }) => {
      if (type === 'MediationAmount') return rate - value
      return type === 'MediationPercentage' ? (rate * 100) / (100 + value) : rate
    }, clientRate),
  )
}
