/*
 * Checks how the lines of a declaration add up to hours and to three amounts.
 */
import { expect, test } from 'vitest'
import type { CostComponentType } from '@/domain/records/enumKeys'
import { getDeclarationAmounts } from './declarationAmounts'

const line = (type: CostComponentType, quantity: number, amount: number) => ({
  ...{ quantity, amount },
  cost_component: { type },
})

test('amounts are added by what they are for, and each hour counts once', () => {
  const lines = [
    line('SalaryBase', 7.5, 150.1),
    line('SalarySurcharge', 2, 10.2),
    line('MediationAmount', 7.5, 30),
    line('CostsPercentage', 7.5, 5.05),
    line('TravelExpenses', 42, 9.66),
    line('Other', 1, -2),
  ]
  // Salary is 150.1 + 10.2, mediation 30 + 5.05 and the rest 9.66 - 2; the hours come from the
  // base line alone.
  expect(getDeclarationAmounts(lines)).toEqual({
    hours: 7.5,
    salary_amount: 160.3,
    mediation_amount: 35.05,
    other_amount: 7.66,
  })
})
