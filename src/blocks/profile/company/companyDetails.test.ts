/*
 * Checks what the company form starts with, what its schema refuses, and what is sent for someone
 * who turns out to be employed.
 */
import { expect, test } from 'vitest'
import type { Worker } from '@/domain/records/people'
import { buildCompanyDetails, companyDetailsSchema, withoutUnseenCompany } from './companyDetails'

const worker = { id: 4, is_self_employed: false, self_billing_is_enabled: false } as Worker

// The last column holds is_self_employed and self_billing_is_enabled. The worker has false for
// both, so a true comes from the agency: SelfEmployed as its only relation, or self-billing
// without isOptIn. In the second row isOptIn lets the worker's own false stand.
test.each([
  ['salaried people only', ['Salaried'], { isEnabled: false }, [false, false]],
  ['self-employed people only', ['SelfEmployed'], { isEnabled: true, isOptIn: true }, [true, false]],
  ['both', ['Salaried', 'SelfEmployed'], { isEnabled: true, isOptIn: false }, [false, true]],
] as const)(
  'an agency with %s starts the form with what is certain',
  (_, relations, selfBilling, expected) => {
    const { is_self_employed, self_billing_is_enabled } = buildCompanyDetails(worker, {
      relations,
      selfBilling,
    })
    expect([is_self_employed, self_billing_is_enabled]).toEqual(expected)
  },
)

test('who works for themselves stays so when the agency goes on with employees only', () => {
  const offer = { relations: ['Salaried'], selfBilling: { isEnabled: false } } as const
  expect(buildCompanyDetails({ ...worker, is_self_employed: true }, offer).is_self_employed).toBe(true)
})

/**
 * Passes the schema as it is; with 00 as its check digits it is refused below.
 */
const iban = 'NL02ABNA0123456789'

test('an account that was stored with blanks is as right as it looks', () => {
  const freelancer = { ...worker, is_self_employed: true, iban: 'NL02 ABNA 0123 4567 89' }
  const details = buildCompanyDetails(freelancer, {
    relations: ['SelfEmployed'],
    selfBilling: { isEnabled: false },
  })
  expect(details.iban).toBe(iban)
  expect(companyDetailsSchema({ required: 'Verplicht' }).safeParse(details).success).toBe(true)
})

// The first row has a wrong IBAN that doesn't matter, as the schema for employees looks at
// is_self_employed only. A prefix of two blanks counts as missing, and 1234567890123 has 13
// characters, one more than allowed.
test.each([
  [{ is_self_employed: false, iban: 'NL00' }, []],
  [{ iban: ' ' }, ['iban']],
  [{ iban: 'NL00ABNA0123456789' }, ['iban']],
  [{ iban }, []],
  [{ iban, self_billing_is_enabled: true, invoice_number_prefix: '  ' }, ['invoice_number_prefix']],
  [{ iban, self_billing_is_enabled: true, invoice_number_prefix: '2027-' }, []],
  [
    { iban, self_billing_is_enabled: true, invoice_number_prefix: '1234567890123' },
    ['invoice_number_prefix'],
  ],
])('%j has problems in %j', (details, fields) => {
  const data = { is_self_employed: true, self_billing_is_enabled: false, ...details }
  const result = companyDetailsSchema({ required: 'Verplicht' }).safeParse(data)
  const problems = result.error?.issues.map(({ path }) => path.join('.')) ?? []
  // A field may be reported more than once, so each name is kept once.
  expect([...new Set(problems)]).toEqual(fields)
})

test('who turns out to be employed keeps the company that was stored, whatever was typed', () => {
  const stored = { worker_id: 4, is_self_employed: true, self_billing_is_enabled: true, iban }
  const typed = { ...stored, iban: 'NL00', company_name: 'Bos' }
  // The self-employed get the very same object back, with even a wrong IBAN left in for the schema
  // to judge.
  expect(withoutUnseenCompany(typed, stored)).toBe(typed)
  // Both the typed IBAN and the name Bos are gone, while the stored self-billing stays on.
  expect(withoutUnseenCompany({ ...typed, is_self_employed: false }, stored)).toEqual({
    ...stored,
    is_self_employed: false,
  })
})
