/*
 * Checks the form values that an auditor starts from and the comparisons made for a correction.
 * The tests share one shift of 7.5 hours with travel, and a correction that shortens it, lowers
 * the travel and adds parking. Components of a correction are changes to add to the earlier ones,
 * whereas its shift attributes are the new state in full.
 */
import { expect, test } from 'vitest'
import type { CostComponent, DeclarationSettings } from '@/domain/records/rates'
import type { Declaration, DeclarationComponent, DeclaredShiftAttributes } from '@/domain/records/shifts'
import { buildCorrectionValues, compareCorrection, compareForWorker } from './corrections'

const [salary, travel, parking] = [1, 2, 3]

/**
 * The price follows from the other two: 150 for 7.5 hours and -10 for -0.5 both make 20.
 */
const line = (cost_component_id: number, quantity: number, amount: number, vat_rate = 'High') =>
  ({
    ...{ cost_component_id, quantity, amount, vat_rate, amount_per_unit: amount / quantity },
    cost_component: { id: cost_component_id } as CostComponent,
  }) as DeclarationComponent

const worked = (ends_at: string, fields: Partial<DeclaredShiftAttributes> = {}) => ({
  ...{ starts_at: '2026-03-06 09:00:00', ends_at: `2026-03-06 ${ends_at}:00`, hours_breaktime: 0.5 },
  ...fields,
})

const declaration = (id: number, shift_attributes: object, components: DeclarationComponent[], more = {}) =>
  ({ id, shift_id: 7, shift_attributes, components, ...more }) as Declaration

/**
 * Parking is listed before travel, the reverse of the order expected in the form values. Salary is
 * absent, which keeps it out of the compared expenses.
 */
const settings = {
  declarable_expenses: (['Amount', 'Units'] as const).map((expense_type) => ({
    cost_component_id: expense_type === 'Amount' ? parking : travel,
    cost_component: { expense_settings: { expense_type } } as CostComponent,
    settings: {},
  })),
} satisfies DeclarationSettings

const first = declaration(4, worked('17:00'), [line(salary, 7.5, 150), line(travel, 10, 2.5)])
const correction = declaration(
  5,
  worked('16:00', { hours_breaktime: 0 }),
  [line(salary, -0.5, -10), line(travel, -4, -1), line(parking, 1, 12), line(parking, 1, 3)],
  { is_correction: true, approval_required_from_user_type: 'Worker' },
)

test('an auditor starts from what was declared last, with every expense that can be declared', () => {
  // Travel is entered as a quantity, 10 - 4 = 6, and parking as an amount, 12 + 3 = 15.
  expect(buildCorrectionValues([first, correction], settings)).toEqual({
    ...worked('16:00', { hours_breaktime: 0 }),
    ...{ shift_id: 7, is_cancelled: false, on_call_active_periods: [] },
    expenses: [
      { cost_component_id: travel, value: 6 },
      { cost_component_id: parking, value: 15 },
    ],
  })
  expect(buildCorrectionValues([first], settings).expenses).toContainEqual({
    ...{ cost_component_id: parking, value: 0 },
  })
  expect(buildCorrectionValues([first], null).expenses).toEqual([])
})

test('whoever undoes that a shift was not worked gets back the expenses that went with it', () => {
  const missed = declaration(5, worked('17:00', { is_cancelled: true }), [line(travel, -10, -2.5)])
  // The sum of both declarations has no travel left, 10 - 10 = 0, so for a cancelled shift the
  // value has to be found in another way.
  expect(buildCorrectionValues([first, missed], settings).expenses).toContainEqual({
    ...{ cost_component_id: travel, value: 10 },
  })
})

test('a correction is set against all that was declared before it', () => {
  const { diff, expenses } = compareCorrection([first, correction], settings)
  // The hours go from 8 - 0.5 = 7.5 to 7 without a break.
  expect(diff).toEqual({ number_of_hours: -0.5, hours_breaktime: -0.5 })
  // The two parking lines share a VAT rate and so merge into one; parking was not declared before,
  // hence no base.
  expect(expenses.map(({ key, base, diff: change }) => [key, base?.amount, change])).toEqual([
    [`${travel}:High`, 2.5, { amount: -1, quantity: -4 }],
    [`${parking}:High`, undefined, { amount: 15, quantity: 2 }],
  ])
  expect(() => compareCorrection([correction], settings)).toThrow('There should be at least 1 correction')
  // Without a mark findIndex gives -1, and slicing at -1 makes the last declaration the
  // correction.
  const unmarked = [first, { ...correction, is_correction: false }]
  expect(compareCorrection(unmarked, settings).diff.number_of_hours).toBe(-0.5)
})

test('a worker sees the hours of a cancelled shift go, and the whole of a first declaration', () => {
  const cancelled = declaration(5, worked('17:00', { is_cancelled: true }), [], {
    approval_required_from_user_type: 'Worker',
  })
  expect(compareForWorker([first, cancelled], settings).diff.number_of_hours).toBe(-7.5)
  // With nothing before it, the declaration is its own base and the change has no components, so
  // the differences are 0.
  const alone = compareForWorker([{ ...first, approval_required_from_user_type: 'Worker' }], settings)
  expect(alone.diff.number_of_hours).toBe(0)
  expect(alone.expenses.map(({ base, diff }) => [base?.amount, diff.amount])).toEqual([[2.5, 0]])
})
