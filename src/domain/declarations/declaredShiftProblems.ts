import { clamp } from 'es-toolkit'
import type { DateValue } from '@/core/dates/parse'
import type { ShiftDeclaration } from '@/domain/actions/declarations'
import type { CostComponent } from '@/domain/records/rates'
import type { DeclaredShiftAttributes, Shift } from '@/domain/records/shifts'
import { getDeclaredHours, isYetToBeWorked } from './declaredHours'
import { findExpenseProblem, getExpenseSettings, hasFixedValue, orderDeclarableExpenses } from './expenses'
import { isActiveWithinOnCall, isOnCallWithinShift } from './onCallTimes'

export type DeclaredShiftProblem =
  | { field: string; key: 'cancellation-reason-required' }
  | { field: string; key: 'cancellation-comments-required' }
  | { field: string; key: 'incorrect-on-call-times' }
  | { field: string; key: 'not-worked-yet' }
  | {
      field: string
      key: 'min-value' | 'max-value' | 'step-value'
      limit: number
      /** Tells the unit. */
      costComponent: Pick<CostComponent, 'expense_settings'>
    }

type DeclaredValues = DeclaredShiftAttributes & Pick<ShiftDeclaration, 'cancellation_comments' | 'expenses'>

/** Whether the time on call lies within the shift, and each call within that time. */
function hasPossibleOnCallTimes(declared: DeclaredShiftAttributes): boolean {
  const onCall = {
    startsAt: declared.on_call_starts_at || declared.starts_at,
    endsAt: declared.on_call_ends_at || declared.ends_at,
  }
  if (!isOnCallWithinShift(declared)) return false
  // who didn't work has no field to change the rest in
  if (declared.is_cancelled) return true
  const calls = declared.on_call_active_periods ?? []
  return onCall.startsAt <= onCall.endsAt && calls.every((call) => isActiveWithinOnCall(call, onCall))
}

type WorkedTimes = Pick<DeclaredShiftAttributes, 'starts_at' | 'ends_at'> & { is_cancelled?: boolean }

/** In minutes: something of the shift was worked. */
export function getLongestBreak({ starts_at, ends_at, is_cancelled }: WorkedTimes): number {
  if (is_cancelled || !starts_at || !ends_at) return 360
  return clamp(Math.round(getDeclaredHours({ starts_at, ends_at }) * 60) - 1, 0, 360)
}

const minutes = { expense_settings: { expense_type: 'Minutes' as const } }

/** Why a shift can't be declared like this, each by the field that it is about. */
export function findDeclaredShiftProblems(
  declared: DeclaredValues,
  shift: Pick<Shift, 'on_call_shift_type' | 'declaration_settings'> & Partial<Pick<Shift, 'ends_at'>>,
  now: DateValue = new Date(),
): DeclaredShiftProblem[] {
  const { on_call_shift_type, declaration_settings } = shift
  const problems: DeclaredShiftProblem[] = []
  const { is_cancelled, cancellation_reason, cancellation_comments } = declared
  if (is_cancelled && !cancellation_reason) {
    problems.push({ field: 'cancellation_reason', key: 'cancellation-reason-required' })
  }
  if (is_cancelled && cancellation_reason === 'Other' && !cancellation_comments?.trim()) {
    problems.push({ field: 'cancellation_comments', key: 'cancellation-comments-required' })
  }
  // until its own end the shift is over, also where the clock of a device is far behind
  if (!is_cancelled && declared.ends_at > (shift.ends_at ?? '') && isYetToBeWorked(declared.ends_at, now)) {
    problems.push({ field: 'ends_at', key: 'not-worked-yet' })
  }
  // the input tells it too, but only where it was typed
  const longestBreak = getLongestBreak(declared)
  if (Math.round((declared.hours_breaktime ?? 0) * 60) > longestBreak) {
    const problem = { key: 'max-value', limit: longestBreak, costComponent: minutes } as const
    problems.push({ field: 'hours_breaktime', ...problem })
  }
  if (on_call_shift_type && !hasPossibleOnCallTimes(declared)) {
    problems.push({ field: 'on_call_starts_at', key: 'incorrect-on-call-times' })
  }
  // who didn't work has no field to change them in
  return is_cancelled
    ? problems
    : [...problems, ...findDeclaredExpenseProblems(declared.expenses, declaration_settings)]
}

/** Why the expenses of a shift or a day can't be declared like this, in the order of the form. */
export const findDeclaredExpenseProblems = (
  expenses: ShiftDeclaration['expenses'],
  settings: Shift['declaration_settings'],
): DeclaredShiftProblem[] =>
  orderDeclarableExpenses(settings).flatMap((expense, position): DeclaredShiftProblem | [] => {
    const value = expenses[position]?.value
    const problem = value && findExpenseProblem(value, getExpenseSettings(expense))
    return problem && expense.cost_component && !hasFixedValue(expense)
      ? { field: `expenses.${position}.value`, ...problem, costComponent: expense.cost_component }
      : []
  })
