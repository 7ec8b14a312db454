import { maxBy } from 'es-toolkit/array'
import { formatNumber } from '@/core/numbers/format'
import { roundToCents } from '@/domain/rates/money'
import type { CostComponent, ExpenseSettings } from '@/domain/records/rates'
import type { RecordId } from '@/domain/records/values'
import { formatCurrency } from '@/ui/money'
import type { LoadedApprovableShift } from './approvableShifts'
import { getExpenseSettings } from './expenses'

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

/** The expenses of a correction that have a value, with what they cost. */
export function listCorrectedExpenses(
  expenses: readonly { cost_component_id: RecordId; value: number | null }[],
  {
    declarations,
    declaration_settings,
  }: Pick<LoadedApprovableShift, 'declarations' | 'declaration_settings'>,
): PricedExpense[] {
  return expenses.flatMap(({ cost_component_id, value }) => {
    const isSame = (one: { cost_component_id: RecordId }) => one.cost_component_id === cost_component_id
    const expense = declaration_settings?.declarable_expenses.find(isSame)
    if (!value || !expense?.cost_component) return []
    const lines = declarations.flatMap(({ components }) => components)
    const own = lines.filter(isSame)
    // a line that takes back hours or units may be of an earlier price
    const declared = maxBy(
      own.filter((line) => line.quantity > 0),
      ({ id }) => id,
    )
    const settings = getExpenseSettings(expense)
    const amount_per_unit = declared?.amount_per_unit ?? settings.amount_per_unit
    // minutes go by the worker's wage
    const isPriced = declared !== undefined || settings.expense_type !== 'Minutes'
    const { amount } = calculateExpenseAmount({
      expense: { value },
      settings: { ...settings, amount_per_unit },
      // clients get lines with the agency's part in their price; a correction may leave that part as it was
      includeMediation:
        !declared ||
        lines.some((line) => own.some(({ id }) => id === line.mediation_for_declaration_component_id)),
    })
    const quantity = settings.expense_type === 'Amount' ? 1 : value
    // as it is invoiced: 12 times 0.26875 is 3.23, though it is stored as a little less
    return {
      cost_component: expense.cost_component,
      quantity,
      amount: isPriced ? roundToCents(amount) : undefined,
    }
  })
}
