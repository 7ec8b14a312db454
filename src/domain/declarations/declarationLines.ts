import { groupBy, mapValues, partition, sumBy } from 'es-toolkit'
import { ClientRateCalculationError } from '@/core/errors/coded'
import { isExpenseComponent } from '@/domain/enums/costs'
import { getRatePeriodHours, getShiftAmounts } from '@/domain/rates/amounts'
import { isMediationOrCostsComponent } from '@/domain/rates/client/components'
import { roundToCents } from '@/domain/rates/money'
import type { ShiftRates } from '@/domain/rates/shift/shiftRates'
import type { EffectiveRate, RateComponent } from '@/domain/rates/types'
import { addVat, amountWithoutVat } from '@/domain/rates/vat'
import type { VatRate } from '@/domain/records/enumKeys'
import type { CostComponent, DeclarableExpense } from '@/domain/records/rates'
import type { DeclarationComponent } from '@/domain/records/shifts'
import type { Money, RecordId } from '@/domain/records/values'
import { calculateExpenseAmount } from './expenseAmounts'
import { getExpenseSettings } from './expenses'

/** A priced line of a declaration that has no place in it yet. */
export interface DeclarationLine
  extends Omit<
    DeclarationComponent,
    'id' | '$model' | 'declaration_id' | 'mediation_for_declaration_component_id'
  > {
  /** Lines with the same key are of the same work at the same price. */
  key: string
  /** The key of the line that this mediation is charged on. */
  chargedOn?: string
}

/** Of small units, such as minutes: finer than cents, without the noise of decimals. */
const roundPrice = (price: number): number => Number(price.toFixed(6))

type LinePrice = Pick<DeclarationLine, 'quantity' | 'amount_per_unit' | 'amount'> & {
  description?: string | null
}

const readKey = (
  { cost_component_id, amount_per_unit, vat_rate, description }: Omit<DeclarationLine, 'key'>,
  chargedOn = '',
): string => [cost_component_id, amount_per_unit, vat_rate, description ?? '', chargedOn].join('/')

interface HourLine extends RateComponent {
  /** Without VAT. */
  price: Money
}

/** In a rate that includes VAT the mediation, its last line, is what the others leave: finer than cents. */
function listHourLines({ rate, components }: EffectiveRate, rateIncludesVat = false): HourLine[] {
  const lines = components.map((line) => ({ ...line, price: roundToCents(line.rate.withoutVat) }))
  const mediation = rateIncludesVat && lines.pop()
  if (!mediation) return lines
  const left = rate.withVat - sumBy(lines, ({ price, vatRate }) => addVat(price, vatRate))
  return [...lines, { ...mediation, price: roundPrice(amountWithoutVat(left, mediation.vatRate)) }]
}

interface HoursAtPrice {
  line: RateComponent
  hours: number
  price: Money
}

/** The hours of each line over the whole shift. */
function sumHours(
  periods: readonly EffectiveRate[],
  isCounted: (component: CostComponent) => boolean,
  rateIncludesVat?: boolean,
): HoursAtPrice[] {
  const sums = new Map<string, HoursAtPrice>()
  for (const period of periods) {
    for (const { price, ...line } of listHourLines(period, rateIncludesVat)) {
      // hours are worked, also for nothing
      if (!isCounted(line.component) || (!price && line.component.type !== 'SalaryBase')) continue
      const key = [line.component.id, line.description, price, line.vatRate].join('/')
      const hours = getRatePeriodHours(period) + (sums.get(key)?.hours ?? 0)
      sums.set(key, { line, price, hours })
    }
  }
  // the break may take a period whole, but for the noise of decimals
  return [...sums.values()].filter(({ hours }) => hours > 1e-6)
}

/** Each line at its price; the last one makes up the cent by which they may not add up to the total. */
function priceHours(sums: readonly HoursAtPrice[], total: Money): (HoursAtPrice & LinePrice)[] {
  let exact = 0
  let written = 0
  return sums.map((sum, index) => {
    exact += sum.hours * sum.price
    const subtotal = index < sums.length - 1 ? roundToCents(exact) : total
    const amount = roundToCents(subtotal - written)
    written = subtotal
    return {
      ...sum,
      // without the noise of adding parts of hours
      quantity: Number(sum.hours.toFixed(6)),
      amount_per_unit: sum.price,
      amount,
      description: sum.line.description ?? null,
    }
  })
}

function createLineWriter({ payoutMethod, workerRate }: ShiftRates) {
  const { tenant_is_cashier, vat_rate_for_client } = payoutMethod
  return {
    /** What the worker gets; expenses that the worker owes are billed by the agency, whomever the client pays. */
    earn(component: CostComponent, price: LinePrice): DeclarationLine {
      const isOwed = component.payable_by === 'Worker' && isExpenseComponent(component)
      const line = {
        ...price,
        cost_component_id: component.id,
        vat_rate: workerRate.vatRate,
        vat_rate_for_client: tenant_is_cashier ? vat_rate_for_client : null,
        payable_by: component.payable_by,
        invoiceable_by: tenant_is_cashier || isOwed ? ('Tenant' as const) : ('Worker' as const),
        payable_to_worker: !isOwed,
      }
      return { ...line, key: readKey(line) }
    },
    /** What the agency adds to a line. */
    charge(
      component: CostComponent,
      price: LinePrice,
      vat_rate: DeclarationLine['vat_rate'],
      on?: DeclarationLine,
    ): DeclarationLine {
      const line = {
        ...price,
        cost_component_id: component.id,
        vat_rate,
        vat_rate_for_client: vat_rate,
        payable_by: component.payable_by,
        invoiceable_by: 'Tenant' as const,
        payable_to_worker: false,
      }
      return { ...line, key: readKey(line, on?.key), chargedOn: on?.key }
    },
  }
}

type LineWriter = ReturnType<typeof createLineWriter>

function listLinesOfHours(rates: ShiftRates, write: LineWriter): DeclarationLine[] {
  const { workerRate, clientRate } = rates
  const { workerShiftAmount, mediationAmount } = getShiftAmounts(rates)
  const salary = sumHours(workerRate.effectiveRates, () => true)
  const margin = sumHours(clientRate.effectiveRates, isMediationOrCostsComponent, clientRate.rateIncludesVat)
  const earned = priceHours(salary, workerShiftAmount).map(({ line, hours, price, ...priced }) =>
    write.earn(line.component, priced),
  )
  const charged = priceHours(margin, mediationAmount).map(({ line, hours, price, ...priced }) =>
    write.charge(line.component, priced, line.vatRate, earned[0]),
  )
  return [...earned, ...charged]
}

export interface ExpenseToDeclare {
  expense: DeclarableExpense
  /** Money, units or minutes. */
  value: number | null
  /** What a unit cost when it was declared; that of today without it. */
  declaredPrice?: Money
  /** That the agency's part of it was declared with. */
  mediationVatRate?: VatRate
}

function listExpenseLines(
  { expense, value, declaredPrice, mediationVatRate }: ExpenseToDeclare,
  { workerRate }: ShiftRates,
  costComponents: readonly CostComponent[],
  write: LineWriter,
): DeclarationLine[] {
  const { cost_component } = expense
  if (!cost_component || !value) return []
  const settings = getExpenseSettings(expense)
  if (settings.expense_type === 'Minutes') {
    const percentage = settings.percentage_of_hourly_base_rate ?? 100
    settings.amount_per_unit = roundPrice((workerRate.baseRate * percentage) / 6000)
  }
  if (declaredPrice !== undefined) settings.amount_per_unit = declaredPrice
  const priceWith = (includeMediation: boolean) =>
    calculateExpenseAmount({ expense: { value }, settings, includeMediation })
  const own = priceWith(false)
  const line = write.earn(cost_component, {
    quantity: value,
    // money is counted in euros, so that corrections of it add up to one line
    amount_per_unit: own.amount_per_unit ?? 1,
    amount: roundToCents(own.amount),
  })
  const full = priceWith(true)
  const amount = roundToCents(roundToCents(full.amount) - line.amount)
  // the agency charges itself nothing
  if (!amount || line.payable_by === 'Tenant') return [line]
  const mediation = costComponents.find(({ type }) => type === 'MediationAmount')
  if (!mediation) throw new ClientRateCalculationError('MissingMediationAmountComponent')
  const vatRate = mediationVatRate ?? mediation.default_vat_rate ?? 'High'
  const price =
    full.amount_per_unit === undefined || own.amount_per_unit === undefined
      ? { quantity: 1, amount_per_unit: amount }
      : { quantity: value, amount_per_unit: roundPrice(full.amount_per_unit - own.amount_per_unit) }
  const charged = write.charge(mediation, { ...price, amount }, vatRate, line)
  return [line, { ...charged, payable_by: line.payable_by }]
}

interface DeclarationToPrice {
  /** Of the shift as it was worked. */
  rates: ShiftRates
  expenses: readonly ExpenseToDeclare[]
  costComponents: readonly CostComponent[]
}

/** All that a worked shift pays and costs: hours, surcharges and expenses, each with what the agency adds. */
export function listDeclarationLines({
  rates,
  expenses,
  costComponents,
}: DeclarationToPrice): DeclarationLine[] {
  const write = createLineWriter(rates)
  return [
    ...listLinesOfHours(rates, write),
    ...expenses.flatMap((expense) => listExpenseLines(expense, rates, costComponents, write)),
  ]
}

/** The lines of earlier declarations, oldest first, by what they are for. */
function keyComponents(components: readonly DeclarationComponent[]): Map<DeclarationComponent, string> {
  const byId = new Map(components.map((component) => [component.id, component]))
  return new Map(
    components.map((component) => {
      const base = byId.get(component.mediation_for_declaration_component_id ?? -1)
      return [component, readKey(component, base && readKey(base))]
    }),
  )
}

/**
 * What has to be declared on top of earlier declarations to come to these lines, to the cent. What is declared
 * just as before stays at its price; it is known by its cost component, also for what is charged on it.
 */
export function listCorrectionLines(
  lines: readonly DeclarationLine[],
  earlier: readonly DeclarationComponent[],
  isAsBefore: (costComponentId: RecordId) => boolean = () => false,
): DeclarationLine[] {
  const changes = new Map(lines.map((line) => [line.key, line]))
  const keys = keyComponents(earlier)
  const byId = new Map(earlier.map((component) => [component.id, component]))
  const declared = mapValues(
    groupBy(earlier, (component) => keys.get(component) ?? ''),
    (ofKey) => roundToCents(sumBy(ofKey, ({ amount }) => amount)),
  )
  for (const [component, key] of keys) {
    const {
      id,
      $model,
      declaration_id,
      mediation_for_declaration_component_id: baseId,
      ...fields
    } = component
    const base = byId.get(baseId ?? -1)
    const change = changes.get(key)
    changes.set(key, {
      ...(change ?? { ...fields, key, chargedOn: base && keys.get(base) }),
      // more or less of what was declared goes on the same bills, with the VAT that it had there
      ...(declared[key] && {
        payable_by: fields.payable_by,
        invoiceable_by: fields.invoiceable_by,
        payable_to_worker: fields.payable_to_worker,
        vat_rate_for_client: fields.vat_rate_for_client,
      }),
      quantity: Number(((change?.quantity ?? 0) - component.quantity).toFixed(6)),
      amount: roundToCents((change?.amount ?? 0) - component.amount),
    })
  }
  return [...changes.values()].filter(
    ({ quantity, amount, chargedOn, cost_component_id }) =>
      (quantity || amount) &&
      !isAsBefore(changes.get(chargedOn ?? '')?.cost_component_id ?? cost_component_id),
  )
}

interface ComponentPlace {
  declarationId: number
  /** The id of the first component. */
  firstId: number
  /** Of earlier declarations of the shift. */
  earlier?: readonly DeclarationComponent[]
}

/** Lines as a declaration holds them; mediation can be charged on a line of an earlier declaration. */
export function placeDeclarationLines(
  lines: readonly DeclarationLine[],
  { declarationId, firstId, earlier = [] }: ComponentPlace,
): DeclarationComponent[] {
  const [bases, mediation] = partition(lines, ({ chargedOn }) => !chargedOn)
  const ordered = [...bases, ...mediation]
  const idByKey = new Map([...keyComponents(earlier)].map(([{ id }, key]) => [key, id]))
  for (const [index, { key }] of ordered.entries()) idByKey.set(key, firstId + index)
  return ordered.map(({ key, chargedOn, ...fields }, index) => ({
    ...fields,
    id: firstId + index,
    $model: 'DeclarationComponent',
    declaration_id: declarationId,
    // also of a line that takes back one that was paid
    payout_status: null,
    payout_adapter_data: null,
    invoiced_at: null,
    invoice_id: null,
    mediation_for_declaration_component_id: chargedOn ? idByKey.get(chargedOn) : undefined,
  }))
}
