/*
 * Tests that enum keys have a Dutch title, and that the finance schemas report the right fields.
 * The schema tests are tables: each row changes a valid base a little and names the paths of the
 * expected issues, in order. An empty list means that the input is accepted.
 */
import { expect, test } from 'vitest'
import { isEnumDefinition } from '@/core/enums/registry'
import * as planningEnums from '@/domain/planning/planningWorker'
import { ReasonForCopyingShift } from '@/domain/planning/reasonForCopyingShift'
import { HumanRelationshipStatus } from '@/domain/relationships/relationships'
import * as financeEnums from './enums'
import { costComponentSchema, invoiceMethodSchema, payoutMethodSchema } from './schemas'

/**
 * `eager` loads the file at once instead of giving a function that returns a promise. If the path
 * matches nothing, `titles` is undefined and the test below reports every key as untitled.
 */
const titles = import.meta.glob<Record<string, Record<string, string>>>('/locales/nl/enums.json', {
  import: 'default',
  eager: true,
})['/locales/nl/enums.json']

test('every key has a title', () => {
  // The namespaces hold whatever their modules export, so the filter keeps only the enums. The
  // last two are imported by name from other modules and have to be added by hand.
  const enums = [
    ...Object.values({ ...financeEnums, ...planningEnums }).filter(isEnumDefinition),
    ...[ReasonForCopyingShift, HumanRelationshipStatus],
  ]
  const untitled = enums.flatMap(({ name, keys }) => keys.filter((key) => !titles?.[name]?.[key]))
  expect(untitled).toEqual([])
})

/**
 * Rows that set `expense_settings` replace it as a whole; nothing of `Units` is left unless they
 * repeat it.
 */
const expense = { title: 'Reiskosten', type: 'TravelExpenses', expense_settings: { expense_type: 'Units' } }

// An amount of 0 counts as filled in. With a minimum of 50 and a maximum of 10 the issue lands on
// `max_value`, and a reversed period likewise on its end.
test.each([
  [{ ...expense, expense_settings: null }, ['expense_settings.expense_type']],
  [expense, ['expense_settings.unit_label', 'expense_settings.amount_per_unit']],
  [{ ...expense, expense_settings: { expense_type: 'Units', unit_label: 'km', amount_per_unit: 0 } }, []],
  [
    { ...expense, expense_settings: { expense_type: 'Amount', min_value: 50, max_value: 10 } },
    ['expense_settings.max_value'],
  ],
  [
    {
      ...expense,
      expense_settings: { expense_type: 'Amount', valid_from: '2027-05-01', valid_through: '2027-01-01' },
    },
    ['expense_settings.valid_through'],
  ],
  [{ ...expense, type: 'SalaryBase', expense_settings: {} }, []],
  [{ ...expense, title: 'R', type: 'Rent' }, ['title', 'type']],
])('the cost component %j has something wrong at %j', (component, problems) => {
  const { error } = costComponentSchema.safeParse(component)
  expect(error?.issues.map(({ path }) => path.join('.')) ?? []).toEqual(problems)
})

/**
 * Rows cover this IBAN with spaces, which passes, and with another last digit, which fails
 * although its form is the same.
 */
const sender = { name: 'Vlot', address: 'Biltstraat 101', iban: 'NL91ABNA0417164300' }
const numbers = { vat_registration_number: 'NL001234567B01', chamber_of_commerce_number: '12345678' }

test.each<[{ title: string; adapter: string; sender?: object; days?: number | null }, missing: string[]]>([
  [{ title: 'Mail', adapter: 'Spreadsheet' }, ['title']],
  [{ title: 'Mails', adapter: 'Spreadsheet' }, []],
  [{ title: 'Mails', adapter: 'Dovrania', sender: { ...sender, ...numbers } }, []],
  [
    {
      title: 'Mails',
      adapter: 'Dovrania',
      sender: { ...sender, ...numbers, iban: 'NL91 ABNA 0417 1643 00' },
    },
    [],
  ],
  [
    { title: 'Mails', adapter: 'Dovrania', sender: { ...sender, ...numbers }, days: null },
    ['due_after_days'],
  ],
  [
    { title: 'Mails', adapter: 'Dovrania', sender: { ...sender, iban: ' ' } },
    ['iban', 'vat_registration_number', 'chamber_of_commerce_number'],
  ],
  [
    { title: 'Mails', adapter: 'Dovrania', sender: { ...sender, ...numbers, iban: 'NL91ABNA0417164301' } },
    ['iban'],
  ],
  [{ title: 'Mails', adapter: 'Dovrania', sender: [] }, [...Object.keys(sender), ...Object.keys(numbers)]],
])(
  'the invoice method %j lacks %j',
  ({ sender: tenant_sender_information, days = 30, ...method }, missing) => {
    // The default of 30 days only replaces `undefined`. A row with `days: null` therefore reaches
    // the schema as null and tests the missing term.
    const settings = { private_adapter_settings: { tenant_sender_information, due_after_days: days } }
    const { error } = invoiceMethodSchema.safeParse({ ...method, ...settings })
    expect(error?.issues.map(({ path }) => path.at(-1)) ?? []).toEqual(missing)
  },
)

// Self-billing needs days to pay and the spreadsheet doesn't. A fee of 0 is valid, a fee of null
// is not.
test.each([
  ['SelfBilling', null, 2.5, false],
  ['SelfBilling', 14, 2.5, true],
  ['Spreadsheet', null, 0, true],
  ['Spreadsheet', null, null, false],
])('a payout method by %s can have %j days to pay and a fee of %j: %s', (...row) => {
  const [adapter, due_after_days, value, isValid] = row
  const { success } = payoutMethodSchema.safeParse({
    ...{ title: 'Selfbilling', labor_relation: 'SelfEmployed', adapter },
    private_adapter_settings: { due_after_days },
    payout_fees: [{ invoice_method_id: 1, value }],
  })
  expect(success).toBe(isValid)
})
