import { sumBy } from 'es-toolkit'
import { sortBy } from 'es-toolkit/array'
import type { DeclaredExpense } from '@/domain/actions/declarations'
import { CostComponentExpenseType, isExpenseComponent } from '@/domain/enums/costs'
import type {
  CostComponent,
  DeclarableExpense,
  DeclarationSettings,
  ExpenseSettings,
} from '@/domain/records/rates'
import type { Declaration } from '@/domain/records/shifts'
import type { ApiDate } from '@/domain/records/values'
import { isValidOnDay } from '@/domain/validity'
import { type SummedDeclaration, sumWorkedDeclarations } from './sumDeclarations'

/** By its own dates, or where it has none by those of its cost component, which it comes with. */
export const isExpenseValidOn = (expense: DeclarableExpense, date: ApiDate): boolean =>
  isValidOnDay(getExpenseSettings(expense), date)

export const joinCostComponents = (
  settings: DeclarationSettings,
  costComponents: readonly CostComponent[],
): DeclarationSettings => ({
  ...settings,
  declarable_expenses: (settings.declarable_expenses ?? []).map((expense) => ({
    ...expense,
    cost_component: costComponents.find(({ id }) => id === expense.cost_component_id),
  })),
})

/** The settings with the expenses that can be declared on a date, each with its cost component. */
export function selectDeclarableExpenses<Settings extends DeclarationSettings>(
  settings: Settings,
  date: ApiDate,
  costComponents: readonly CostComponent[],
): Settings {
  const declarable_expenses = (settings.declarable_expenses ?? []).flatMap((expense) => {
    const cost_component = costComponents.find(({ id }) => id === expense.cost_component_id)
    if (!cost_component) {
      console.warn('Cost component not found for declarable expense', settings)
      return []
    }
    const known = { ...expense, cost_component }
    return isExpenseValidOn(known, date) ? known : []
  })
  return { ...settings, declarable_expenses }
}

/** In the order of the fields in a declaring form: an expense's place here is its place there. */
export const orderDeclarableExpenses = (
  settings: DeclarationSettings | null | undefined,
): DeclarableExpense[] => sortBy(settings?.declarable_expenses ?? [], ['cost_component_id'])

/** What counts for one expense: the cost component's settings under those of the expense itself. */
export const getExpenseSettings = ({ cost_component, settings }: DeclarableExpense): ExpenseSettings => ({
  ...cost_component?.expense_settings,
  ...settings,
  expense_type: cost_component?.expense_settings.expense_type,
})

const worksWithUnits = ({ cost_component }: DeclarableExpense): boolean => {
  const type = cost_component?.expense_settings.expense_type
  return !!type && !!CostComponentExpenseType.enum[type].worksWithUnits
}

/** What was declared of an expense; nothing without any line of it. */
export function findDeclaredValue(
  expense: DeclarableExpense,
  declaration: SummedDeclaration | undefined,
): number | undefined {
  const components = declaration?.components.filter(
    ({ cost_component_id }) => cost_component_id === expense.cost_component_id,
  )
  if (!components?.length) return undefined
  // a correction at another price takes back one line and adds another
  return sumBy(components, ({ quantity, amount }) => (worksWithUnits(expense) ? quantity : amount))
}

const findCommonDivisor = (one: number, other: number): number =>
  other ? findCommonDivisor(other, one % other) : one

/** The longest step that leads to the value and to all that the other step leads to; exact to a thousandth. */
const findCommonStep = (value: number, step: number): number =>
  findCommonDivisor(Math.round(value * 1000), Math.round(step * 1000)) / 1000

/** An expense whose rules leave room for what was declared under earlier ones. */
function leaveRoom(expense: DeclarableExpense, declared: SummedDeclaration): DeclarableExpense {
  const value = findDeclaredValue(expense, declared)
  const problem = value ? findExpenseProblem(value, getExpenseSettings(expense)) : undefined
  if (!value || !problem) return expense
  const rules = {
    'min-value': { min_value: value },
    'max-value': { max_value: value },
    'step-value': { unit_step: findCommonStep(value, problem.limit) },
  }
  return { ...expense, settings: { ...expense.settings, ...rules[problem.key] } }
}

/**
 * The settings with what was declared although the rules don't let it any more: it can stay or be lowered. Without a
 * field, whoever corrects the hours would take it back unseen.
 */
export function keepDeclaredExpenses(
  settings: DeclarationSettings | null | undefined,
  declarations: readonly Declaration[],
  costComponents: readonly CostComponent[],
): DeclarationSettings | null | undefined {
  // of hours that count as not worked, what comes back when that is undone
  const declared = sumWorkedDeclarations(declarations)
  if (!declared) return settings
  const declarable = settings?.declarable_expenses ?? []
  const kept = costComponents.flatMap((cost_component): DeclarableExpense[] => {
    const expense = { cost_component_id: cost_component.id, cost_component, settings: {} }
    const isDeclarable = declarable.some(({ cost_component_id: id }) => id === cost_component.id)
    const max_value =
      !isDeclarable && isExpenseComponent(cost_component) && findDeclaredValue(expense, declared)
    return max_value ? [{ ...expense, settings: { min_value: null, max_value } }] : []
  })
  const declarable_expenses = [...declarable, ...kept].map((expense) => leaveRoom(expense, declared))
  return settings || kept.length ? { ...settings, declarable_expenses } : settings
}

/**
 * The settings for a correction, which leaves what nobody fills in as it was declared, also when it is fixed at another
 * value by now.
 */
export function fixAsDeclared(
  settings: DeclarationSettings,
  declarations: readonly Declaration[],
): DeclarationSettings {
  const worked = sumWorkedDeclarations(declarations)
  if (!worked) return settings
  const fix = (expense: DeclarableExpense): DeclarableExpense => ({
    ...expense,
    settings: { ...expense.settings, fixed_value: findDeclaredValue(expense, worked) ?? 0 },
  })
  return {
    ...settings,
    declarable_expenses: settings.declarable_expenses.map((expense) =>
      hasFixedValue(expense) ? fix(expense) : expense,
    ),
  }
}

/** The expenses that a declaring form starts with; a fixed value goes before what was declared earlier. */
export function buildDeclaredExpenses(
  settings: DeclarationSettings | null | undefined,
  declarations: readonly Declaration[] = [],
): DeclaredExpense[] {
  const worked = sumWorkedDeclarations(declarations)
  return orderDeclarableExpenses(settings).map((expense) => ({
    cost_component_id: expense.cost_component_id,
    value:
      expense.settings.fixed_value ??
      findDeclaredValue(expense, worked) ??
      // who worked and declared none of it has no line of it: the default would add it unasked
      (worked ? null : expense.settings.default_value) ??
      null,
  }))
}

/** Whether nobody can fill in another value. */
export const hasFixedValue = ({ settings: { fixed_value } }: DeclarableExpense): boolean =>
  typeof fixed_value === 'number'

/** Whether a worker adds the expense by choosing it: the others stand in the rows already. */
export const isAddedByHand = (expense: DeclarableExpense): boolean =>
  !hasFixedValue(expense) && typeof expense.settings.default_value !== 'number'

interface ExpenseProblem {
  key: 'min-value' | 'max-value' | 'step-value'
  /** What the value goes beyond, or the step that it isn't a whole number of. */
  limit: number
}

/** Why a value can't be declared. */
export function findExpenseProblem(value: number, settings: ExpenseSettings): ExpenseProblem | undefined {
  const { expense_type, min_value, max_value, unit_step } = settings
  if (typeof min_value === 'number' && value < min_value) return { key: 'min-value', limit: min_value }
  if (typeof max_value === 'number' && value > max_value) return { key: 'max-value', limit: max_value }
  if (!expense_type || !CostComponentExpenseType.enum[expense_type].worksWithUnits) return undefined
  const step = unit_step || 1
  const steps = value / step
  return Math.abs(steps - Math.round(steps)) < 1e-6 ? undefined : { key: 'step-value', limit: step }
}
