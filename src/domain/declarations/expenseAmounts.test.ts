/*
 * Checks what an expense costs and how that is written for whoever approves a correction. The
 * price of a single value is tested first, then the path from corrected values through the
 * declared lines and settings to text, and finally the text alone. Amounts are in euros, and the
 * expected texts have a decimal comma.
 */
import { expect, test } from 'vitest'
import type { CostComponent, ExpenseSettings } from '@/domain/records/rates'
import type { Declaration, DeclarationComponent } from '@/domain/records/shifts'
import { calculateExpenseAmount, formatExpenseValue, listCorrectedExpenses } from './expenseAmounts'

const perKilometer: ExpenseSettings = { expense_type: 'Units', amount_per_unit: 0.19 }

// A mediation amount goes before a percentage: (0.19 + 0.05) × 10 is 2.40. For counted expenses
// it's added to each unit, for an amount just once, as in 20 + 2. Minutes without a price per unit
// come to 0.
test.each<[settings: ExpenseSettings, value: number | null, own: number, withMediation: number]>([
  [{ ...perKilometer, mediation_percentage: 10 }, 10, 1.9, 2.09],
  [{ ...perKilometer, mediation_percentage: 10, mediation_amount: 0.05 }, 10, 1.9, 2.4],
  [{ expense_type: 'Minutes' }, 30, 0, 0],
  [{ expense_type: 'Amount', mediation_amount: 2 }, 20, 20, 22],
  [{ expense_type: 'Amount', mediation_percentage: 5 }, 20, 20, 21],
  [{ expense_type: 'Amount' }, null, 0, 0],
])('%j of %s comes to %s, and with mediation to %s', (settings, value, own, withMediation) => {
  const price = (includeMediation: boolean) =>
    calculateExpenseAmount({ expense: { value }, settings, includeMediation }).amount
  // The calculation itself doesn't round, so floating point leaves tiny differences.
  expect(price(false)).toBeCloseTo(own, 6)
  expect(price(true)).toBeCloseTo(withMediation, 6)
})

const declarationSettings = (expense_settings: ExpenseSettings, settings: ExpenseSettings) => ({
  declarable_expenses: [
    { cost_component_id: 1, cost_component: { id: 1, expense_settings } as CostComponent, settings },
  ],
})

test('who approves sees what an expense is invoiced at, to the cent', () => {
  // These go over the settings of the cost component, so a kilometer costs 0.25 here and not 0.19.
  const settings = { amount_per_unit: 0.25, mediation_percentage: 7.5 }
  const declaration_settings = declarationSettings({ ...perKilometer, unit_label: 'km' }, settings)
  const write = (value: number, components: Partial<DeclarationComponent>[]) => {
    const declarations = [{ components } as Declaration]
    const expenses = [{ cost_component_id: 1, value }]
    return listCorrectedExpenses(expenses, { declarations, declaration_settings }).map((expense) =>
      formatExpenseValue(expense),
    )
  }
  // Nothing was declared, so the settings of today count: 12 × 0.25 × 1.075 is 3.225, rounded up
  // to 3.23.
  expect(write(12, [])).toEqual(['12 km (€ 3,23)'])
  // what was declared keeps its price, in which the agency's part is a line of its own or not
  const line = { id: 1, cost_component_id: 1, quantity: 10, amount_per_unit: 0.3, amount: 3 }
  const part = { quantity: 10, amount_per_unit: 0.03, amount: 0.3 }
  const margin = { id: 2, cost_component_id: 9, ...part, mediation_for_declaration_component_id: 1 }
  // The same price with the agency's part included, 0.30 + 0.03, and no line for that part.
  const both = { ...line, amount_per_unit: 0.33, amount: 3.3 }
  for (const components of [[both], [line, margin]]) {
    // The declared value of 10 gives the sum of its lines. Another value is multiplied by the
    // declared 0.33, without the 7.5% of today on top.
    expect([write(10, components), write(12, components)]).toEqual([['10 km (€ 3,30)'], ['12 km (€ 3,96)']])
  }
  // also when a correction changed nothing of that part
  const correction = { ...line, id: 3, quantity: 2, amount: 0.6 }
  // The newest line has no margin line, so the margin is found at the line before it: 13 × (0.30 +
  // 0.03) is 4.29.
  expect(write(13, [line, margin, correction])).toEqual(['13 km (€ 4,29)'])
})

test('travel time that nobody had declared yet has no known price', () => {
  const declaration_settings = declarationSettings({ expense_type: 'Minutes' }, {})
  const [travelTime] = listCorrectedExpenses([{ cost_component_id: 1, value: 45 }], {
    ...{ declarations: [], declaration_settings },
  })
  // An unknown amount leaves out the part in brackets, rather than showing a price of zero.
  expect(formatExpenseValue(travelTime!)).toBe('45 min.')
})

// An expense of type Amount ignores the quantity, and its sign is written with the currency.
// Otherwise the plus goes before the quantity, and compact drops the money.
test.each<[expense_settings: ExpenseSettings, options: object, text: string]>([
  [{ expense_type: 'Amount' }, { showSign: true }, '€ +3,50'],
  [{ expense_type: 'Units', unit_label: 'km' }, {}, '12,5 km (€ 3,50)'],
  [{ expense_type: 'Units', unit_label: 'km' }, { showSign: true, compact: true }, '+12,5 km'],
  [{ expense_type: 'Minutes' }, {}, '12,5 min. (€ 3,50)'],
])('an expense in %j with %j reads %s', (expense_settings, options, text) => {
  const cost_component = { expense_settings } as CostComponent
  expect(formatExpenseValue({ cost_component, quantity: 12.5, amount: 3.5 }, options)).toBe(text)
})
