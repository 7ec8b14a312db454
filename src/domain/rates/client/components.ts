/*
 * Builds the lines that a client pays per hour from the lines of the worker's pay. Without an
 * agreed rate the margin formula is run line by line over the worker's lines; with one, the
 * worker's lines are kept and a single mediation line fills the gap. Either way the worker's lines
 * first get the VAT that they are invoiced with, and all lines leave in whole cents. Errors are
 * thrown for a formula that can't be priced or that would leave out part of the worker's pay.
 */
import { ClientRateCalculationError } from '@/core/errors/coded'
import { roundRate, roundToCents, sumRates } from '@/domain/rates/money'
import type { RateComponent, ResourceLists } from '@/domain/rates/types'
import { addVat, amountWithoutVat } from '@/domain/rates/vat'
import type { CostComponentType, VatRate } from '@/domain/records/enumKeys'
import type { PayoutMethod } from '@/domain/records/paymentMethods'
import type { ClientRateComponent, CostComponent, MarginFormula, Rate } from '@/domain/records/rates'
import type { Money } from '@/domain/records/values'
import { findById } from '../worker/agreements'

type ComponentOrType = CostComponentType | Pick<CostComponent, 'type'>

/**
 * Lets the checks below take a bare type as well as a whole cost component.
 */
const typeOf = (component: ComponentOrType): CostComponentType =>
  typeof component === 'string' ? component : component.type

const marginTypes: readonly CostComponentType[] = [
  'MediationAmount',
  'MediationPercentage',
  'CostsAmount',
  'CostsPercentage',
]

/** Whether the amount is the agency's, for its mediation or its costs. */
export const isMediationOrCostsComponent = (component: ComponentOrType): boolean =>
  marginTypes.includes(typeOf(component))

/** Whether the amount is the worker's pay. */
export const isSalaryComponentType = (component: ComponentOrType): boolean =>
  ['SalaryBase', 'SalarySurcharge'].includes(typeOf(component))

/**
 * False for a formula without lines of its own, as that one only takes over the worker's pay.
 */
export const hasMediationOrCostsClientComponents = (
  marginFormula: MarginFormula,
  costComponents: readonly CostComponent[],
): boolean =>
  !!marginFormula.configuration.client_rate_components?.some(({ cost_component_id }) => {
    // A line whose component can't be found counts as neither mediation nor costs here; pricing
    // the same line throws.
    const component = findById(costComponents, cost_component_id)
    return component && isMediationOrCostsComponent(component)
  })

interface ClientRateComponentsInput {
  marginFormula: MarginFormula
  payoutMethod: PayoutMethod
  /** An agreed rate, which mediation fills up to; without it the margin formula makes the rate. */
  clientRate?: Money
  clientRateIncludesVat?: boolean
  workerRateComponents: readonly RateComponent[]
  resources: ResourceLists<'costComponents'>
}

/** A tenant who is the cashier invoices the worker's pay itself, at its own VAT rate. */
function getInvoicedWorkerLines({ payoutMethod, workerRateComponents }: ClientRateComponentsInput) {
  const { tenant_is_cashier, vat_rate_for_client: vatRate } = payoutMethod
  // Without a VAT rate for the client there is nothing to replace, so the lines keep the worker's
  // VAT even when the tenant is the cashier.
  if (!tenant_is_cashier || !vatRate) return workerRateComponents
  return workerRateComponents.map((line) => {
    const { withoutVat } = line.rate
    // Copies each line, since the worker's own rate still uses the originals. A worker's 15/15
    // becomes 15/18.15 at 21%.
    return { ...line, rate: { withoutVat, withVat: addVat(withoutVat, vatRate) }, vatRate }
  })
}

/** What the worker's lines, in whole cents, leave of the rate that the client has agreed to pay. */
function createMediationLine(
  clientRate: Money,
  includesVat: boolean,
  workerLines: readonly RateComponent[],
  { costComponents }: ResourceLists<'costComponents'>,
): RateComponent {
  // The line needs a component to be listed under, even when nothing is left to fill up, so its
  // absence is an error in that case too.
  const component = costComponents.find(({ type }) => type === 'MediationAmount')
  if (!component) throw new ClientRateCalculationError('MissingMediationAmountComponent')
  const vatRate = component.default_vat_rate ?? 'High'
  const workerRate = sumRates(workerLines)
  // The agreed rate is rounded before the subtraction, so 27.625 counts as 27.63 whatever the
  // worker earns. The result is negative when the worker costs more than the client has agreed to
  // pay.
  const difference = roundToCents(clientRate) - (includesVat ? workerRate.withVat : workerRate.withoutVat)
  // The difference is exact on the side that was agreed, and the other side follows from it. With
  // 30.25 including VAT and a worker at 15/15, the mediation is 15.25 with VAT and 12.60 without.
  const rate: Rate = includesVat
    ? { withoutVat: amountWithoutVat(difference, vatRate), withVat: difference }
    : { withoutVat: difference, withVat: addVat(difference, vatRate) }
  return { component, rate, vatRate }
}

/** A formula without lines takes over the worker's. */
function getFormulaLines(
  { configuration }: MarginFormula,
  workerLines: readonly RateComponent[],
): readonly ClientRateComponent[] {
  // A set, because pricing a line adds up all worker lines of its component: two lines with the
  // same component would otherwise both be charged twice.
  const workerComponentIds = new Set(workerLines.map(({ component }) => component.id))
  return (
    configuration.client_rate_components ??
    [...workerComponentIds].map((cost_component_id) => ({ cost_component_id }))
  )
}

interface PricedLine {
  amount: Money
  vatRate: VatRate
}

/** One line of a formula; percentages are of the lines before it. */
function priceFormulaLine(
  { type, id }: CostComponent,
  value: number,
  subtotal: Money,
  workerLines: readonly RateComponent[],
): PricedLine {
  switch (type) {
    case 'SalaryBase':
    case 'SalarySurcharge': {
      // Matches on the component's id, not its type. If nothing matches, the amount is zero and
      // the line is dropped later, so the fallback VAT rate has no effect.
      const taken = workerLines.filter(({ component }) => component.id === id)
      return { amount: sumRates(taken).withoutVat, vatRate: taken[0]?.vatRate ?? 'High' }
    }
    case 'MediationAmount':
    case 'CostsAmount':
      return { amount: value, vatRate: 'High' }
    case 'MediationPercentage':
    case 'CostsPercentage':
      // After 15 of salary and 5 of costs, 10% gives 2.00; the order of the formula's lines
      // therefore changes the price.
      return { amount: (subtotal * value) / 100, vatRate: 'High' }
    default:
      throw new ClientRateCalculationError('MarginFormulaCostComponentTypeNotImplemented')
  }
}

function applyMarginFormula(
  marginFormula: MarginFormula,
  workerLines: readonly RateComponent[],
  { costComponents }: ResourceLists<'costComponents'>,
): RateComponent[] {
  const lines: RateComponent[] = []
  const coveredTypes = new Set<CostComponentType>()
  // Kept unrounded, so that percentages don't build on rounding differences of earlier lines.
  let subtotal = 0
  for (const { cost_component_id, value } of getFormulaLines(marginFormula, workerLines)) {
    const component = findById(costComponents, cost_component_id)
    if (!component) throw new ClientRateCalculationError('MarginFormulaCostComponentNotFound')
    const { amount, vatRate } = priceFormulaLine(component, value ?? 0, subtotal, workerLines)
    // Registered before the amount is looked at: a salary line of zero is left off the bill but
    // still counts as covered.
    coveredTypes.add(component.type)
    subtotal += amount
    if (amount) {
      // VAT is taken over whole cents, while the amount itself stays exact until the line is
      // rounded at the end.
      const rate = { withoutVat: amount, withVat: addVat(roundToCents(amount), vatRate) }
      lines.push({ component, rate, vatRate })
    }
  }
  const missingTypes = new Set(
    workerLines.map(({ component }) => component.type).filter((type) => !coveredTypes.has(type)),
  )
  // Otherwise part of the worker's pay, such as an evening surcharge, would silently be missing
  // from what the client pays. A formula for an agreed rate is not held to this.
  if (marginFormula.source_rate === 'WorkerRate' && missingTypes.size) {
    throw new ClientRateCalculationError('MarginFormulaMissingWorkerRateComponents', undefined, [
      ...missingTypes,
    ])
  }
  return lines
}

const roundLine = ({ component, rate, vatRate, description }: RateComponent): RateComponent => ({
  component,
  rate: roundRate(rate),
  vatRate,
  description,
})

/** The lines that the client pays per hour, in whole cents. */
export function calculateClientRateComponents(input: ClientRateComponentsInput): RateComponent[] {
  const { marginFormula, clientRate, clientRateIncludesVat = false, resources } = input
  const workerLines = getInvoicedWorkerLines(input)
  // Compared with undefined because an agreed rate of zero is still an agreed rate.
  if (clientRate === undefined)
    return applyMarginFormula(marginFormula, workerLines, resources).map(roundLine)
  // Rounded before the mediation is worked out, so that the lines add up to the agreed rate: pay
  // of 10.02 and 2.505 counts as 12.53, which leaves 12.47 of 25.
  const lines = workerLines.map(roundLine)
  return [...lines, roundLine(createMediationLine(clientRate, clientRateIncludesVat, lines, resources))]
}
