import { sumBy } from 'es-toolkit/math'
import { formatNumber } from '@/core/numbers/format'
import { roundToCents } from '@/domain/rates/money'
import type { CostComponent, DeclarableExpense, ExpenseSettings } from '@/domain/records/rates'
import type { Declaration } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { formatCurrency } from '@/ui/money'
import type { LoadedApprovableShift } from './approvableShifts'
import { sumLineAmounts } from './declarationAmounts'
import { findDeclaredValue, getExpenseSettings } from './expenses'
import { sumDeclarations } from './sumDeclarations'

interface ExpenseAmount {
  amount: number
  /** Of expenses that are counted. */
  amount_per_unit?: number
}

interface ExpenseToPrice {
  expense: { value?: number | null }
  settings: ExpenseSettings
  /** What the client pays for it. */
  includeMediation?: boolean
}

/** What a declared expense comes down to in money. */
export function calculateExpenseAmount({
  expense,
  settings,
  includeMediation = false,
}: ExpenseToPrice): ExpenseAmount {
  const { expense_type, mediation_amount, mediation_percentage } = settings
  const value = expense.value || 0
  const addMediation = (amount: number) => {
    if (!includeMediation) return amount
    if (mediation_amount) return amount + mediation_amount
    return mediation_percentage ? (amount * (100 + mediation_percentage)) / 100 : amount
  }
  if (expense_type !== 'Units' && expense_type !== 'Minutes') return { amount: addMediation(value) }
  const amount_per_unit = addMediation(settings.amount_per_unit ?? 0)
  return { amount: amount_per_unit * value, amount_per_unit }
}

interface ExpenseEntry {
  cost_component?: Pick<CostComponent, 'expense_settings'>
  quantity: number
  /** Absent where only the platform can tell. */
  amount?: number
}

type CurrencyFormat = NonNullable<Parameters<typeof formatCurrency>[1]>

/** "€ 12,50", or "10 km (€ 1,90)". */
export function formatExpenseValue(
  { cost_component, quantity, amount }: ExpenseEntry,
  { compact = false, ...currency }: CurrencyFormat & { compact?: boolean } = {},
): string {
  const { expense_type, unit_label } = cost_component?.expense_settings ?? {}
  if (expense_type === 'Amount') return formatCurrency(amount, currency)
  const sign = currency.showSign && quantity > 0 ? '+' : ''
  const unit = expense_type === 'Minutes' ? 'min.' : (unit_label ?? '')
  const value = `${sign}${formatNumber(quantity, '0,0.[00]')} ${unit}`.trimEnd()
  return compact || amount === undefined ? value : `${value} (${formatCurrency(amount, currency)})`
}

export interface PricedExpense extends ExpenseEntry {
  cost_component: CostComponent
}

type DeclaredLine = Declaration['components'][number]

/** What the agency adds to a unit of an expense that was declared; nothing where it is in the price already. */
function findDeclaredMargin(own: readonly DeclaredLine[], charged: readonly DeclaredLine[]): number {
  const listMargin = ({ id }: DeclaredLine) =>
    charged.filter((line) => line.mediation_for_declaration_component_id === id)
  // a correction may leave that part as it was
  const line = own.findLast((one) => one.quantity > 0 && listMargin(one).length > 0)
  return line
    ? sumBy(listMargin(line), ({ amount_per_unit, quantity }) => amount_per_unit * quantity) / line.quantity
    : 0
}

/** What a value of an expense costs at the price at which it was declared, or else at that of today. */
function priceCorrectedValue(
  value: number,
  expense: DeclarableExpense,
  declarations: readonly Declaration[],
): number | undefined {
  const lines = declarations.flatMap(({ components }) => components)
  const own = lines.filter(({ cost_component_id }) => cost_component_id === expense.cost_component_id)
  const charged = lines.filter((line) =>
    own.some(({ id }) => id === line.mediation_for_declaration_component_id),
  )
  if (own.length && value === findDeclaredValue(expense, sumDeclarations(declarations))) {
    return sumLineAmounts([...own, ...charged])
  }
  const settings = getExpenseSettings(expense)
  // a line that takes back units may be of an earlier price
  const newest = own.findLast(({ quantity }) => quantity > 0)
  // minutes go by the worker's wage
  if (!newest && settings.expense_type === 'Minutes') return undefined
  const declaredPrice = newest &&
    settings.expense_type !== 'Amount' && {
      amount_per_unit: newest.amount_per_unit,
      mediation_amount: findDeclaredMargin(own, charged),
      mediation_percentage: null,
    }
  const { amount } = calculateExpenseAmount({
    expense: { value },
    settings: { ...settings, ...declaredPrice },
    // the agency charges itself nothing
    includeMediation: expense.cost_component?.payable_by !== 'Tenant',
  })
  // as it is invoiced: 12 times 0.26875 is 3.23, though it is stored as a little less
  return roundToCents(amount)
}

/**
 * The expenses of a correction that have a value, with what they cost. What was declared stays at its price, whatever
 * the agency has changed since.
 */
export function listCorrectedExpenses(
  expenses: readonly { cost_component_id: RecordId; value: number | null }[],
  {
    declarations,
    declaration_settings,
  }: Pick<LoadedApprovableShift, 'declarations' | 'declaration_settings'>,
): PricedExpense[] {
  return expenses.flatMap(({ cost_component_id, value }) => {
    const expense = declaration_settings?.declarable_expenses.find(
      (one) => one.cost_component_id === cost_component_id,
    )
    if (!value || !expense?.cost_component) return []
    const { cost_component } = expense
    return {
      cost_component,
      quantity: cost_component.expense_settings.expense_type === 'Amount' ? 1 : value,
      amount: priceCorrectedValue(value, expense, declarations),
    }
  })
}
