import { expect, test } from 'vitest'
import type { CostComponent, ExpenseSettings } from '@/domain/records/rates'
import type { Declaration, DeclarationComponent } from '@/domain/records/shifts'
import { calculateExpenseAmount, formatExpenseValue, listCorrectedExpenses } from './expenseAmounts'

const perKilometer: ExpenseSettings = { expense_type: 'Units', amount_per_unit: 0.19 }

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
  expect(price(false)).toBeCloseTo(own, 6)
  expect(price(true)).toBeCloseTo(withMediation, 6)
})

test('a client sees what an expense is invoiced at, to the cent', () => {
  const cost_component = { id: 1, expense_settings: { ...perKilometer, unit_label: 'km' } } as CostComponent
  const settings = { amount_per_unit: 0.25, mediation_percentage: 7.5 }
  const declaration_settings = { declarable_expenses: [{ cost_component_id: 1, cost_component, settings }] }
  const expenses = [{ cost_component_id: 1, value: 12 }]
  const write = (components: Partial<DeclarationComponent>[]) => {
    const declarations = [{ components } as Declaration]
    return listCorrectedExpenses(expenses, { declarations, declaration_settings }).map((expense) =>
      formatExpenseValue(expense),
    )
  }
  expect(write([])).toEqual(['12 km (€ 3,23)'])
  // once it is declared, the agency's part is in the price, or on a line of its own
  const line = { id: 1, cost_component_id: 1, quantity: 10 }
  expect(write([{ ...line, amount_per_unit: 0.26875 }])).toEqual(['12 km (€ 3,23)'])
  const margin = { id: 2, cost_component_id: 9, mediation_for_declaration_component_id: 1 }
  expect(write([{ ...line, amount_per_unit: 0.25 }, margin])).toEqual(['12 km (€ 3,23)'])
  // also when a correction changed nothing of that part
  const correction = { ...line, id: 3, quantity: 2, amount_per_unit: 0.25 }
  expect(write([{ ...line, amount_per_unit: 0.25 }, margin, correction])).toEqual(['12 km (€ 3,23)'])
})

test('travel time that nobody had declared yet has no known price', () => {
  const cost_component = { id: 1, expense_settings: { expense_type: 'Minutes' } } as CostComponent
  const declaration_settings = {
    declarable_expenses: [{ cost_component_id: 1, cost_component, settings: {} }],
  }
  const [travelTime] = listCorrectedExpenses([{ cost_component_id: 1, value: 45 }], {
    ...{ declarations: [], declaration_settings },
  })
  expect(formatExpenseValue(travelTime!)).toBe('45 min.')
})

test.each<[expense_settings: ExpenseSettings, options: object, text: string]>([
  [{ expense_type: 'Amount' }, { showSign: true }, '€ +3,50'],
  [{ expense_type: 'Units', unit_label: 'km' }, {}, '12,5 km (€ 3,50)'],
  [{ expense_type: 'Units', unit_label: 'km' }, { showSign: true, compact: true }, '+12,5 km'],
  [{ expense_type: 'Minutes' }, {}, '12,5 min. (€ 3,50)'],
])('an expense in %j with %j reads %s', (expense_settings, options, text) => {
  const cost_component = { expense_settings } as CostComponent
  expect(formatExpenseValue({ cost_component, quantity: 12.5, amount: 3.5 }, options)).toBe(text)
})
