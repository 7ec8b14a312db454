// @vitest-environment jsdom
import type { ReactElement } from 'react'
import { expect, test } from 'vitest'
import { readText, renderForUser } from '@/domain/display/testSurroundings'
import type { CostComponentExpenseType } from '@/domain/records/enumKeys'
import type { ExpenseSettings } from '@/domain/records/rates'
import { formatCostValue } from './costValue'
import { ExpenseInput } from './ExpenseInput'
import { getExpenseDisplay, getExpenseInput } from './expenseTypes'

test.each<[settings: ExpenseSettings, value: number | null, text: string]>([
  [{ expense_type: 'Amount' }, 12.5, '€ 12,50'],
  [{ expense_type: 'Units', unit_label: 'km' }, 1500, '1.500 km'],
  [{ expense_type: 'Units', unit_label: 'km' }, 12.5, '12,5 km'],
  [{ expense_type: 'Minutes' }, 90, '90 min.'],
  [{ expense_type: 'Minutes' }, null, '<dash>'],
  [{}, 5, '?'],
])('a cost of %j of %j reads %s', (expense_settings, value, text) => {
  expect(readText(renderForUser(formatCostValue({ expense_settings }, value)).container)).toBe(text)
})

test.each<[type: CostComponentExpenseType, value: number | null, text: string]>([
  ['Amount', 0, '<dash>'],
  ['Amount', 5, '€ +5,00'],
  ['Units', 0, '0 km'],
  ['Units', 12.5, '+12,5 km'],
  ['Minutes', 0, '0 min.'],
  ['Minutes', null, '<dash>'],
])('an expense in %s of %j reads %s', (type, value, text) => {
  const Display = getExpenseDisplay(type)
  const display = <Display value={value} expenseSettings={{ unit_label: 'km' }} showSign />
  expect(readText(renderForUser(display).container)).toBe(text)
})

test('a fixed expense can only be read', () => {
  const show = (fixed_value: number | null) =>
    renderForUser(<ExpenseInput type="Units" expenseSettings={{ unit_label: 'km', fixed_value }} />).container
  expect(show(12).querySelector('input')).toBeNull()
  expect(show(12).textContent).toContain('12 km')
  expect(show(null).querySelector('input')).not.toBeNull()
})

test('an expense of a type that only a newer platform knows is shown, but not declared', () => {
  const type = 'Kilometres' as CostComponentExpenseType
  const [Input, Display] = [getExpenseInput(type), getExpenseDisplay(type)]
  const read = (node: ReactElement) => readText(renderForUser(node).container)
  expect(read(<Display value={5} expenseSettings={{}} />)).toBe('5')
  expect(renderForUser(<Input expenseSettings={{}} />).container.querySelector('input')).not.toBeNull()
  const { container } = renderForUser(<ExpenseInput type={type} expenseSettings={{}} />)
  expect([container.querySelector('input'), container.textContent]).toEqual([null, '?'])
})
