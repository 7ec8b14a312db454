import { isEqual, maxBy, sumBy, uniq } from 'es-toolkit'
import type { CostComponent, DeclarationSettings } from '@/domain/records/rates'
import type { Declaration, DeclaredShiftAttributes } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { getShiftHours } from '@/domain/shifts/times'
import type { ExpenseToDeclare } from './declarationLines'
import { buildDeclaredExpenses, findDeclaredValue, orderDeclarableExpenses } from './expenses'
import { type SummedDeclaration, sumDeclarations } from './sumDeclarations'

type SummedComponent = SummedDeclaration['components'][number]

/** What an auditor can change of a declared shift. */
export interface CorrectionValues extends DeclaredShiftAttributes {
  shift_id: RecordId
  /** In the order of their cost components. */
  expenses: { cost_component_id: RecordId; value: number | null }[]
  cancellation_comments?: string | null
  comments?: string | null
}

/** The shift as it was declared last, for the form that corrects it. */
export function buildCorrectionValues(
  declarations: readonly Declaration[],
  settings: DeclarationSettings | null | undefined,
): CorrectionValues {
  const declared = sumDeclarations(declarations)
  const { shift_attributes, shift_id } = declared
  return {
    ...shift_attributes,
    is_cancelled: shift_attributes.is_cancelled ?? false,
    // the explanation was kept as the comment
    ...(shift_attributes.is_cancelled && {
      cancellation_comments: maxBy(declarations, ({ id }) => id)?.comments,
    }),
    on_call_active_periods: shift_attributes.on_call_active_periods ?? [],
    shift_id,
    expenses: shift_attributes.is_cancelled
      ? buildDeclaredExpenses(settings, declarations)
      : orderDeclarableExpenses(settings).map((expense) => ({
          cost_component_id: expense.cost_component_id,
          value: findDeclaredValue(expense, declared) ?? 0,
        })),
  }
}

/**
 * What a new declaration leaves as the earlier ones, oldest first, have it: tells of the cost component of an
 * expense whether its value is the same, and of any other whether the hours are.
 */
export function findRepeatedWork(
  declared: DeclaredShiftAttributes,
  expenses: readonly ExpenseToDeclare[],
  earlier: readonly Declaration[],
): (costComponentId: RecordId) => boolean {
  const sum = earlier.length ? sumDeclarations(earlier) : undefined
  const hasSameHours = isEqual(sum?.shift_attributes, declared)
  return (costComponentId) => {
    const own = expenses.find(({ expense }) => expense.cost_component_id === costComponentId)
    return own ? (findDeclaredValue(own.expense, sum) ?? 0) === (own.value ?? 0) : hasSameHours
  }
}

/** One expense before and in a correction. */
interface ExpenseComparison {
  key: string
  base?: SummedComponent
  correction?: SummedComponent
  diff: { amount: number; quantity: number }
  cost_component?: CostComponent
}

export interface DeclarationCorrectionInfo {
  base: SummedDeclaration
  /** Its attributes are the whole new state, its components only what changes. */
  correction: SummedDeclaration
  diff: { number_of_hours: number; hours_breaktime: number }
  expenses: ExpenseComparison[]
}

/** Whoever is cancelled worked no hours. */
export const getWorkedHours = (
  declared: Pick<DeclaredShiftAttributes, 'starts_at' | 'ends_at' | 'hours_breaktime' | 'is_cancelled'>,
): number => (declared.is_cancelled ? 0 : (getShiftHours(declared) ?? 0))

/** The lines of one expense as one; there are several when its price has changed. */
function mergeLines(lines: readonly SummedComponent[]): SummedComponent | undefined {
  const [first] = lines
  return (
    first && {
      ...first,
      quantity: sumBy(lines, ({ quantity }) => quantity ?? 0),
      amount: sumBy(lines, ({ amount }) => amount ?? 0),
    }
  )
}

/** Sets a correction against what was declared before it. */
function compareSums(
  base: SummedDeclaration,
  correction: SummedDeclaration,
  settings: DeclarationSettings | null | undefined,
): DeclarationCorrectionInfo {
  const declarable = new Map(
    settings?.declarable_expenses?.map((expense) => [expense.cost_component_id, expense.cost_component]),
  )
  const listExpenses = ({ components }: SummedDeclaration) =>
    components.filter(({ cost_component_id }) => declarable.has(cost_component_id))
  const keyOf = ({ cost_component_id, vat_rate }: SummedComponent) => `${cost_component_id}:${vat_rate}`
  const [declared, corrected] = [listExpenses(base), listExpenses(correction)]
  return {
    base,
    correction,
    diff: {
      number_of_hours: getWorkedHours(correction.shift_attributes) - getWorkedHours(base.shift_attributes),
      hours_breaktime:
        (correction.shift_attributes.hours_breaktime ?? 0) - (base.shift_attributes.hours_breaktime ?? 0),
    },
    expenses: uniq([...declared, ...corrected].map(keyOf)).map((key) => {
      const ofKey = (component: SummedComponent) => keyOf(component) === key
      const [before, change] = [mergeLines(declared.filter(ofKey)), mergeLines(corrected.filter(ofKey))]
      return {
        key,
        base: before,
        correction: change,
        diff: { amount: change?.amount ?? 0, quantity: change?.quantity ?? 0 },
        cost_component: declarable.get((before ?? change)?.cost_component_id ?? -1),
      }
    }),
  }
}

/** What a correction changes; it begins at the split, or at the first declaration that is marked as one. */
export function compareCorrection(
  declarations: readonly Declaration[],
  settings: DeclarationSettings | null | undefined,
  split: number = declarations.findIndex(({ is_correction }) => is_correction),
): DeclarationCorrectionInfo {
  if (split === 0) throw new Error('There should be at least 1 correction Declaration')
  const base = sumDeclarations(declarations.slice(0, split))
  return compareSums(base, sumDeclarations(declarations.slice(split)), settings)
}

/** What a worker is asked to agree with. Where nothing was declared before, nothing changes. */
export function compareForWorker(
  declarations: readonly Declaration[],
  settings: DeclarationSettings | null | undefined,
): DeclarationCorrectionInfo {
  const split = declarations.findIndex(
    ({ approval_required_from_user_type: approver, audited_by_user_id }) =>
      approver === 'Worker' && !audited_by_user_id,
  )
  if (split !== 0 && declarations.length > 1) return compareCorrection(declarations, settings, split)
  const declared = sumDeclarations(declarations)
  return compareSums(declared, { ...declared, components: [] }, settings)
}
