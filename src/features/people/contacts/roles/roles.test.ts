/*
 * Pins down the pure role helpers of both editors: those of the contact's form, where a new extra
 * role needs 'Edit', and those of the role grid's window, where it does not.
 */
import { expect, test } from 'vitest'
import type { ClientContactLocationRole } from '@/domain/records/enumKeys'
import { chooseBaseSetting, getBaseSetting, setRole } from './dialogRoles'
import { getMainRole, type MainRole, withExtraRole, withMainRole } from './locationRoles'

type Roles = ClientContactLocationRole[]

test.each<[held: Roles, chosen: MainRole | null, result: Roles]>([
  [['View'], 'PrimaryContact', ['Edit', 'PrimaryContact']],
  [['Edit', 'PrimaryContact', 'FinancialContact'], 'Edit', ['Edit', 'FinancialContact']],
  [['Edit', 'PrimaryContact', 'FinancialContact'], 'View', ['View']],
  [['Edit', 'DeclarationApproval'], null, []],
])('in the form %o with main role %s becomes %o', (held, chosen, result) => {
  expect(withMainRole(held, chosen)).toEqual(result)
  // Reads the main role back out of the expected list, so the two helpers must agree; for null
  // that list is empty.
  expect(getMainRole(result)).toBe(chosen)
})

test('in the form only who may edit gets further roles', () => {
  expect(withExtraRole(['Edit'], 'FinancialContact', true)).toEqual(['Edit', 'FinancialContact'])
  // 'PrimaryContact' alone is not enough: `withExtraRole` looks for 'Edit' itself, or for the
  // extra role being held already.
  expect(withExtraRole(['PrimaryContact'], 'FinancialContact', true)).toEqual(['PrimaryContact'])
  expect(withExtraRole(['Edit', 'FinancialContact'], 'FinancialContact', false)).toEqual(['Edit'])
})

test('in the window who may edit again keeps what they had, and anyone can be the financial contact', () => {
  expect(chooseBaseSetting('Edit', ['View'])).toEqual(['Edit', 'View'])
  expect(getBaseSetting(['Edit', 'View'])).toBe('Edit')
  expect(chooseBaseSetting('View', ['Edit', 'PrimaryContact'])).toEqual(['View'])
  // `setRole` appends without asking for access, which gives ['FinancialContact']. With neither
  // 'Edit' nor 'View' in it, the base setting is still 'None'.
  expect(getBaseSetting(setRole([], 'FinancialContact', true))).toBe('None')
})
