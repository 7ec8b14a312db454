import { expect, test } from 'vitest'
import { isEnumDefinition } from '@/core/enums/registry'
import * as planningEnums from '@/domain/planning/planningWorker'
import { ReasonForCopyingShift } from '@/domain/planning/reasonForCopyingShift'
import { HumanRelationshipStatus } from '@/domain/relationships/relationships'
import * as financeEnums from './enums'
import { costComponentSchema, invoiceMethodSchema } from './schemas'

const titles = import.meta.glob<Record<string, Record<string, string>>>('/locales/nl/enums.json', {
  import: 'default',
  eager: true,
})['/locales/nl/enums.json']

test('every key has a title', () => {
  const enums = [
    ...Object.values({ ...financeEnums, ...planningEnums }).filter(isEnumDefinition),
    ...[ReasonForCopyingShift, HumanRelationshipStatus],
  ]
  const untitled = enums.flatMap(({ name, keys }) => keys.filter((key) => !titles?.[name]?.[key]))
  expect(untitled).toEqual([])
})

const expense = { title: 'Reiskosten', type: 'TravelExpenses', expense_settings: { expense_type: 'Units' } }

test.each([
  [{ ...expense, expense_settings: null }, ['expense_settings.expense_type']],
  [expense, ['expense_settings.unit_label', 'expense_settings.amount_per_unit']],
  [{ ...expense, expense_settings: { expense_type: 'Units', unit_label: 'km', amount_per_unit: 0 } }, []],
  [
    { ...expense, expense_settings: { expense_type: 'Amount', min_value: 50, max_value: 10 } },
    ['expense_settings.max_value'],
  ],
  [{ ...expense, type: 'SalaryBase', expense_settings: {} }, []],
  [{ ...expense, title: 'R', type: 'Rent' }, ['title', 'type']],
])('the cost component %j has something wrong at %j', (component, problems) => {
  const { error } = costComponentSchema.safeParse(component)
  expect(error?.issues.map(({ path }) => path.join('.')) ?? []).toEqual(problems)
})

test('the title of an invoice method has at least five characters', () => {
  const accepts = (title: string) => invoiceMethodSchema.safeParse({ title, adapter: 'Spreadsheet' }).success
  expect([accepts('Mail'), accepts('Mails')]).toEqual([false, true])
})
