import { groupBy, maxBy, partition, sumBy, uniq } from 'es-toolkit'
import { isExpenseComponent } from '@/domain/enums/costs'
import { isMediationOrCostsComponent, isSalaryComponentType } from '@/domain/rates/client/components'
import { roundToCents } from '@/domain/rates/money'
import { addVat, amountWithoutVat } from '@/domain/rates/vat'
import type { CostComponent } from '@/domain/records/rates'
import type { Declaration, DeclarationComponent, Shift } from '@/domain/records/shifts'
import type { Money } from '@/domain/records/values'
import { clientVatRateOf } from './declarationAmounts'

/** What the declarations of a shift come to. */
export interface DeclaredFigures {
  worked_hours: number
  /** The lowest first. */
  hourly_rates: Money[]
  hours_amount: Money
  expenses_amount: Money
}

type KnownLine = DeclarationComponent & { cost_component: CostComponent }

/** A line with what the agency charges on top of it. */
interface PaidLine extends KnownLine {
  mediation: readonly KnownLine[]
}

const isKnown = (line: DeclarationComponent): line is KnownLine => line.cost_component !== undefined

/** Mediation may be charged on a line of another declaration of the shift. */
function joinMediation(lines: readonly KnownLine[]): PaidLine[] {
  const ids = new Set(lines.map(({ id }) => id))
  const [mediation, own] = partition(lines, ({ mediation_for_declaration_component_id: base }) =>
    Boolean(base && ids.has(base)),
  )
  const byBase = groupBy(mediation, (line) => line.mediation_for_declaration_component_id ?? 0)
  return own.map((line) => ({ ...line, mediation: byBase[line.id] ?? [] }))
}

const sumQuantity = (lines: readonly KnownLine[]): number =>
  Number(sumBy(lines, ({ quantity }) => quantity).toFixed(6))

const sumAmounts = (lines: readonly PaidLine[]): Money =>
  roundToCents(sumBy(lines, ({ amount, mediation }) => amount + sumBy(mediation, (line) => line.amount)))

/** The price of an hour with the agency's part in it, which may differ from hour to hour. */
function getHourlyRate(lines: readonly PaidLine[], hours: number): Money {
  const mediation = lines.flatMap((line) => line.mediation)
  const added = sumBy(mediation, ({ amount_per_unit, quantity }) => amount_per_unit * quantity)
  return roundToCents((lines[0]?.amount_per_unit ?? 0) + added / hours)
}

type AgreedRate = Pick<Shift, 'client_rate' | 'client_rate_includes_vat'>

/** Without VAT, as the amounts beside it are: what includes VAT does so at the rates of the worker and of the agency. */
function readAgreedRate(
  { amount_per_unit, mediation: [margin], ...line }: PaidLine,
  { client_rate, client_rate_includes_vat }: AgreedRate,
): Money | null | undefined {
  if (!client_rate || !client_rate_includes_vat) return client_rate
  const vatRate = clientVatRateOf(line)
  const left = client_rate - addVat(amount_per_unit, vatRate)
  return roundToCents(amount_per_unit + amountWithoutVat(left, margin ? clientVatRateOf(margin) : vatRate))
}

/** The part of what a worker earned that came on top of the hourly rate; less than nothing for being on call. */
export const sumSurcharges = (declarations: readonly Pick<Declaration, 'components'>[]): Money =>
  roundToCents(
    sumBy(
      declarations.flatMap(({ components }) => components.filter(isKnown)),
      ({ amount, cost_component }) => (cost_component.type === 'SalarySurcharge' ? amount : 0),
    ),
  )

/**
 * The lines that count the hours, each hour once: surcharges come on top of the hours of the base. Who only
 * pays the agency's part finds the hours there.
 */
function listHourLines(lines: readonly PaidLine[]): PaidLine[] {
  const salary = lines.filter(({ cost_component }) => isSalaryComponentType(cost_component))
  if (salary.length) return salary.filter(({ cost_component }) => cost_component.type === 'SalaryBase')
  const byComponent = Object.values(groupBy(lines, ({ cost_component_id }) => cost_component_id))
  return maxBy(byComponent, (own) => Math.abs(sumQuantity(own))) ?? []
}

/**
 * Adds up all declarations of a shift, whose lines know their cost components: corrections hold changes. Of the
 * client's amounts the agreed rate can't be read back once there are surcharges, so that it is to be given.
 */
export function getDeclaredFigures(
  declarations: readonly Pick<Declaration, 'components'>[],
  showClientRates = false,
  agreed: AgreedRate = {},
): DeclaredFigures {
  const known = declarations.flatMap(({ components }) => components.filter(isKnown))
  const lines = showClientRates ? joinMediation(known) : known.map((line) => ({ ...line, mediation: [] }))
  const [expenses, others] = partition(lines, ({ cost_component }) => isExpenseComponent(cost_component))
  const paid = others.filter(
    ({ cost_component }) =>
      isSalaryComponentType(cost_component) ||
      (showClientRates && isMediationOrCostsComponent(cost_component)),
  )
  const hourLines = listHourLines(paid)
  const hourlyRates = Object.values(groupBy(hourLines, (line) => line.amount_per_unit)).flatMap((own) => {
    const hours = sumQuantity(own)
    // a correction takes back the hours at the old price
    if (!hours) return []
    const base = own.find(({ cost_component }) => isSalaryComponentType(cost_component))
    const agreedRate = showClientRates && base ? readAgreedRate(base, agreed) : undefined
    return agreedRate ?? getHourlyRate(own, hours)
  })
  return {
    worked_hours: sumQuantity(hourLines),
    hourly_rates: uniq(hourlyRates).sort((one, other) => one - other),
    hours_amount: sumAmounts(paid),
    // without what the worker owes
    expenses_amount: sumAmounts(
      showClientRates ? expenses : expenses.filter(({ payable_to_worker }) => payable_to_worker),
    ),
  }
}
