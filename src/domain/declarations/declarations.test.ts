/*
 * Pins down, with hand-made records, how the declarations of a shift add up, who may edit one, how
 * declared times become hours, and which expenses a worker can declare within which limits. The
 * builders cast partial objects, so a record holds little more than its test needs. Expense tests
 * send their settings through one shared selection against a fixed day and pass the result on to
 * the functions that fill in values, fix them or check limits. Dates and times are literal
 * strings, and the one test that depends on the current time passes it in.
 */
import { expect, test, vi } from 'vitest'
import type { UserType } from '@/core/auth/user'
import type { CostComponent, DeclarableExpense, ExpenseSettings } from '@/domain/records/rates'
import type { Declaration, DeclarationComponent } from '@/domain/records/shifts'
import { getDeclaredHours, wrapDeclaredEnd } from './declaredHours'
import { findDeclaredShiftProblems } from './declaredShiftProblems'
import {
  buildDeclaredExpenses,
  findExpenseProblem,
  fixAsDeclared,
  getExpenseSettings,
  keepDeclaredExpenses,
  selectDeclarableExpenses,
} from './expenses'
import { canEditDeclaration } from './lock'
import { sumDeclarations } from './sumDeclarations'

/**
 * The amount stays unrounded, so 0.2 × 0.1 carries the noise of decimals and the code under test
 * has to round it. There is no id, so lines can be matched by cost component and price but not by
 * identity.
 */
const component = (cost_component_id: number, amount_per_unit: number, quantity: number) =>
  ({
    cost_component_id,
    amount_per_unit,
    quantity,
    amount: quantity * amount_per_unit,
    vat_rate: 'High',
  }) as DeclarationComponent

/**
 * Each declaration gets the same shift_id, as those that are added up belong to one shift. The
 * comments are filled in so that a sum can be seen to drop them.
 */
const declaration = (id: number, ends_at: string, components: DeclarationComponent[]) =>
  ({ id, shift_id: 3, shift_attributes: { ends_at }, components, comments: 'x' }) as Declaration

test('corrections add up, per rate, to the newest state of the shift', () => {
  const newest = declaration(9, '16:00', [component(1, 15, -1), component(1, 20, 2), component(2, 0.1, 0.2)])
  const first = declaration(4, '17:00', [component(1, 15, 8), component(2, 0.1, 0.1)])
  const sum = sumDeclarations([newest, first])
  expect(sum).toMatchObject({ shift_id: 3, shift_attributes: { ends_at: '16:00' }, is_correction: true })
  expect(sum).not.toHaveProperty('comments')
  // Lines merge on cost component and price together: 8 − 1 = 7 at 15 gives 105, while the 2 at 20
  // stay apart. For component 2, 0.1 + 0.2 must come out as exactly 0.3, since toEqual allows no
  // difference in decimals.
  expect(
    sum.components.map(({ cost_component_id, quantity, amount }) => [cost_component_id, quantity, amount]),
  ).toEqual([
    [1, 7, 105],
    [1, 2, 40],
    [2, 0.3, 0.03],
  ])
  // A single declaration comes back as the same object, not as a copy, so whoever changes the
  // result changes the declaration too.
  expect(sumDeclarations([first])).toBe(first)
  expect(() => sumDeclarations([])).toThrow('Not possible for 0 declarations')
})

// Being a correction is enough to stop a worker, while staff can edit one even after it was
// approved.
test.each<[declaration: Partial<Declaration>, userType: UserType, canEdit: boolean]>([
  [{}, 'Worker', true],
  [{ rejected_at: '2026-03-06 12:00:00' }, 'Worker', false],
  [{ payout_id: 4 }, 'Client', false],
  [{ is_correction: true }, 'Worker', false],
  [{ approved_at: '2026-03-06 12:00:00', is_correction: true }, 'Staff', true],
])('the declaration %j can be edited by a %s: %s', (fields, type, canEdit) => {
  expect(canEditDeclaration(fields, { type })).toBe(canEdit)
})

// The typed date is not trusted, the clock time is: 06:00 typed on the starting day moves to the
// next, and one typed 25 hours ahead goes back to 1 hour. A break longer than the shift gives 0
// hours, not less. In the last row 22:00 to 06:00 is 8 hours on the clock but 7 that passed.
test.each([
  ['2026-03-06 22:00:00', '2026-03-06 06:00:00', 0.5, '2026-03-07 06:00:00', 7.5],
  ['2026-03-06 05:00:00', '2026-03-07 06:00:00', 0, '2026-03-06 06:00:00', 1],
  // who typed 300 minutes of break for 30 didn't go on until the next day
  ['2026-03-06 07:00:00', '2026-03-06 11:00:00', 5, '2026-03-06 11:00:00', 0],
  // summer time begins: the clock time stays
  ['2026-03-28 22:00:00', '2026-03-28 06:00:00', 0, '2026-03-29 06:00:00', 7],
])(
  'from %s until %s with %s hours of break ends at %s',
  (starts_at, typed, hours_breaktime, ends_at, hours) => {
    const times = { starts_at, ends_at: typed, hours_breaktime }
    expect(wrapDeclaredEnd(times)).toBe(ends_at)
    // Hours are counted from the end after wrapping; the end as typed may lie before the start.
    expect(getDeclaredHours({ ...times, ends_at })).toBe(hours)
    expect(getDeclaredHours({ ...times, ends_at, is_cancelled: true })).toBe(0)
  },
)

/**
 * The entries differ in what they leave for an expense's own settings to fill in or override: a
 * maximum, a price, nothing, and a last day that is just before the day used in select.
 */
const costComponents = [
  { id: 1, expense_settings: { expense_type: 'Amount', max_value: 50 } },
  { id: 2, expense_settings: { expense_type: 'Units', amount_per_unit: 0.25 } },
  { id: 3, expense_settings: { expense_type: 'Minutes' } },
  { id: 4, expense_settings: { expense_type: 'Amount', valid_through: '2026-03-05' } },
] as CostComponent[]

const select = (declarable_expenses: DeclarableExpense[]) =>
  selectDeclarableExpenses({ declarable_expenses }, '2026-03-06', costComponents)

// Both dates are inclusive, as the first expense is valid on this one day only. The others fail on
// an end a day too early, a start a day too late, an id without a cost component, and an end date
// taken from the cost component. An explicit null lifts that last date, which a missing value does
// not.
test('only the expenses of the day can be declared', () => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue()
  const { declarable_expenses } = select([
    { cost_component_id: 3, settings: { valid_from: '2026-03-06', valid_through: '2026-03-06' } },
    { cost_component_id: 2, settings: { valid_through: '2026-03-05' } },
    { cost_component_id: 1, settings: { valid_from: '2026-03-07' } },
    { cost_component_id: 99, settings: {} },
    { cost_component_id: 4, settings: {} },
  ])
  expect(declarable_expenses.map(({ cost_component }) => cost_component?.id)).toEqual([3])
  // its own dates go before those of the cost component
  expect(
    select([{ cost_component_id: 4, settings: { valid_through: null } }]).declarable_expenses,
  ).toHaveLength(1)
  // The count covers both selections above.
  expect(warn).toHaveBeenCalledOnce()
  warn.mockRestore()
})

test('expenses start at their fixed value, else at what was declared, else at their default', () => {
  const settings = select([
    { cost_component_id: 3, settings: { fixed_value: 0 } },
    { cost_component_id: 2, settings: { default_value: 10 } },
    { cost_component_id: 1, settings: { default_value: 5 } },
  ])
  const valuesOf = (...declarations: Declaration[]) =>
    buildDeclaredExpenses(settings, declarations).map(({ value }) => value)
  const declared = declaration(1, '', [component(2, 0.25, 16), component(3, 1, 30)])
  // Values follow the order of the cost components, not that in which the settings were given. The
  // fixed 0 counts as a value and doesn't fall through to a default.
  expect(valuesOf()).toEqual([5, 10, 0])
  // the first was taken out when it was declared
  expect(valuesOf(declared)).toEqual([null, 16, 0])
  const cancelled = { ...declared.shift_attributes, is_cancelled: true }
  // A cancelled declaration without components doesn't count as one in which the expenses were
  // left out, so the defaults return instead of null.
  expect(valuesOf({ ...declared, components: [], shift_attributes: cancelled })).toEqual([5, 10, 0])
  const takenBack = { ...declaration(2, '', [component(2, 0.25, -16)]), shift_attributes: cancelled }
  // Component 2 adds up to 16 − 16 = 0, yet 16 comes back: what counts is the state before the
  // shift was cancelled.
  expect(valuesOf(declared, takenBack)).toEqual([null, 16, 0])
})

test('a correction leaves a fixed expense as it was declared, whatever it is fixed at by now', () => {
  const settings = select([
    { cost_component_id: 1, settings: { fixed_value: 4 } },
    { cost_component_id: 2, settings: { fixed_value: 15 } },
    { cost_component_id: 3, settings: { max_value: 60 } },
  ])
  const valuesAfter = (declared: Declaration) =>
    fixAsDeclared(settings, [declared]).declarable_expenses.map((expense) => expense.settings.fixed_value)
  const worked = declaration(1, '', [component(2, 0.25, 12)])
  // The undeclared expense is fixed at 0 instead of 4, and the other at the declared 12 instead of
  // 15; otherwise a correction of something else would change them too. An expense that wasn't
  // fixed stays free.
  expect(valuesAfter(worked)).toEqual([0, 12, undefined])
  // whoever undoes "not worked" declares it for the first time
  const notWorked = {
    ...worked,
    components: [],
    shift_attributes: { ...worked.shift_attributes, is_cancelled: true },
  }
  expect(valuesAfter(notWorked)).toEqual([4, 15, undefined])
})

test('an expense has its own limits over those of its cost component', () => {
  const [expense] = select([
    { cost_component_id: 1, settings: { min_value: 0, max_value: null } },
  ]).declarable_expenses
  const settings = getExpenseSettings(expense!)
  // An own maximum of null lifts the 50 of the cost component, so null and a missing setting mean
  // different things.
  expect(findExpenseProblem(80, settings)).toBeUndefined()
  expect(findExpenseProblem(-1, settings)).toEqual({ key: 'min-value', limit: 0 })
  const counted = { expense_type: 'Units' as const }
  // In floating point 0.3 / 0.1 is just under 3, so a plain remainder check would refuse this
  // value.
  expect(findExpenseProblem(0.3, { ...counted, unit_step: 0.1 })).toBeUndefined()
  expect(findExpenseProblem(0.25, { ...counted, unit_step: 0.1 })).toEqual({ key: 'step-value', limit: 0.1 })
  // Units without a step are counted whole, while amounts have no such default.
  expect(findExpenseProblem(2.5, counted)).toEqual({ key: 'step-value', limit: 1 })
  expect(findExpenseProblem(2.5, { expense_type: 'Amount' })).toBeUndefined()
})

test.each([
  ['07:00:00', '06:00:00', false, 0],
  // the shift was made shorter after the call was entered
  ['05:00:00', '06:00:00', false, 1],
  ['05:00:00', '06:00:00', true, 0],
])(
  'on call until %s, called until %s, not worked: %s gives %s problems',
  (ends, called, is_cancelled, count) => {
    // The end of the shift is also that of the on-call time, so ending at 05:00 leaves a call
    // until 06:00 outside both.
    const declared = {
      ...{
        shift_id: 1,
        is_cancelled,
        cancellation_reason: 'Sick' as const,
        hours_breaktime: 0,
        comments: null,
        expenses: [],
      },
      ...{ starts_at: '2026-03-06 22:00:00', ends_at: `2026-03-07 ${ends}` },
      ...{ on_call_starts_at: '2026-03-06 23:00:00', on_call_ends_at: `2026-03-07 ${ends}` },
      on_call_active_periods: [{ starts_at: '2026-03-07 04:00:00', ends_at: `2026-03-07 ${called}` }],
    }
    const shift = { on_call_shift_type: 'SleepAtLocation' as const, declaration_settings: null }
    expect(findDeclaredShiftProblems(declared, shift)).toHaveLength(count)
  },
)

// The first shift lasts 9 hours, so 400 minutes of break would fit in it but still exceed a limit
// of their own. The second lasts 4 hours, and a break that fills it whole is refused.
test.each([
  ['07:00', 6, 0],
  ['07:00', 400 / 60, 1],
  ['02:00', 3.5, 0],
  ['02:00', 4, 1],
])('from 22:00 until %s a break of %d hours gives %d problems', (end, hours_breaktime, count) => {
  const declared = {
    ...{ shift_id: 1, is_cancelled: false, cancellation_reason: null, comments: null, expenses: [] },
    ...{ starts_at: '2026-03-06 22:00:00', ends_at: `2026-03-07 ${end}:00`, hours_breaktime },
    on_call_active_periods: [],
  }
  expect(findDeclaredShiftProblems(declared, {})).toHaveLength(count)
})

// An end 15 minutes ahead of the clock passes, but 2.5 hours ahead passes only when it is the
// planned end.
test.each([
  ['rounded up, or by a clock that is behind,', '15:45', '15:00', []],
  ['until tonight', '18:00', '15:00', ['not-worked-yet']],
  ['as planned, by a clock that is far behind,', '18:00', '18:00', []],
])('at 15:30 hours %s have problems %j', (_, end, plannedEnd, problems) => {
  const declared = {
    ...{ shift_id: 1, is_cancelled: false, cancellation_reason: null, comments: null, expenses: [] },
    ...{ starts_at: '2026-03-06 07:00:00', ends_at: `2026-03-06 ${end}:00`, hours_breaktime: 0 },
    ...{ on_call_starts_at: null, on_call_ends_at: null, on_call_active_periods: [] },
  }
  const shift = { ends_at: `2026-03-06 ${plannedEnd}:00` }
  const found = findDeclaredShiftProblems(declared, shift, '2026-03-06 15:30:00')
  expect(found.map(({ key }) => key)).toEqual(problems)
})

test('what was declared stays in sight when the rules don’t let it any more', () => {
  // This list hides the shared one, because here the type has to tell expenses from salary.
  const costComponents = [
    { id: 1, type: 'SalaryBase', expense_settings: {} },
    { id: 2, type: 'TravelExpenses', expense_settings: { expense_type: 'Units', max_value: 200 } },
    { id: 3, type: 'Expenses', expense_settings: { expense_type: 'Amount' } },
  ] as CostComponent[]
  const declarations = [declaration(4, '17:00', [component(1, 15, 8), component(2, 0.2, 42)])]
  const kept = keepDeclaredExpenses(null, declarations, costComponents)
  // The salary line is not kept as an expense. The declared 42 becomes the maximum in place of
  // 200, so that it can be lowered but not raised.
  expect(kept?.declarable_expenses).toEqual([
    { cost_component_id: 2, cost_component: costComponents[1], settings: { min_value: null, max_value: 42 } },
  ])
  // Applying it to its own result changes nothing, so it can be repeated.
  expect(keepDeclaredExpenses(kept, declarations, costComponents)).toEqual(kept)
  const cost_component = costComponents[1]
  const findLimits = (settings: ExpenseSettings) => {
    const declarable_expenses = [{ cost_component_id: 2, cost_component, settings }]
    const after = keepDeclaredExpenses({ declarable_expenses }, declarations, costComponents)
    return after?.declarable_expenses.map((expense) => expense.settings)
  }
  // Limits widen just far enough to admit the declared 42, and a limit that already admits it
  // stays as it is.
  expect(findLimits({ max_value: 30 })).toEqual([{ max_value: 42 }])
  expect(findLimits({ min_value: 50 })).toEqual([{ min_value: 42 }])
  expect(findLimits({ max_value: 50 })).toEqual([{ max_value: 50 }])
  // also 40 can be reached
  expect(findLimits({ unit_step: 5 })).toEqual([{ unit_step: 1 }])
  // The step shrinks to the largest one that fits both: 2.5 is 5 × 0.5 and 42 is 84 × 0.5.
  expect(findLimits({ unit_step: 2.5 })).toEqual([{ unit_step: 0.5 }])
  const takenBack = [...declarations, declaration(5, '17:00', [component(2, 0.2, -42)])]
  // Once taken back, 42 − 42 = 0 leaves nothing to keep, and without other expenses the result is
  // null, not an empty list.
  expect(keepDeclaredExpenses(null, takenBack, costComponents)).toBeNull()
  // who undoes that the shift wasn't worked gets it back
  const [, back] = takenBack
  const missed = { ...back!, shift_attributes: { is_cancelled: true } } as Declaration
  expect(keepDeclaredExpenses(null, [...declarations, missed], costComponents)).toEqual(kept)
})
