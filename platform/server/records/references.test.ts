/*
 * Puts a fresh Database in the state that a rule is about and checks whether requireUnused throws
 * or lets the record go. Nothing is deleted along the way, so one test can try several records
 * against the same data. Text given to toThrow only has to occur in the message, which is why a
 * count with its noun is enough.
 */
import { expect, test } from 'vitest'
import { Database } from '../../database'
import type { TableName } from '../../tables'
import { requireUnused } from './references'

// The fields of a row point at id 1. In the message the count is of records in the second table,
// not of the places where they name the id.
test.each<[used: TableName, by: TableName, fields: object, reason: string]>([
  ['payoutMethods', 'shifts', { payout_method_id: 1 }, '1 dienst'],
  ['salaryHouses', 'shifts', { client_salary_house_id: 1 }, '1 dienst'],
  ['workerRateAgreements', 'shifts', { worker_rate_agreement_id: 1 }, '1 dienst'],
  ['costComponents', 'declarations', { components: [{ id: 5, cost_component_id: 1 }] }, '1 declaratie'],
  ['invoiceMethods', 'payoutMethods', { payout_fees: [{ invoice_method_id: 1 }] }, '1 uitbetalingsmethode'],
  ['signupFlows', 'users', { signup_flow_id: 1, signup_state: 'PendingDocuments' }, '1 lopende inschrijving'],
  ['roles', 'contracts', { role_ids: [3, 1] }, '1 contract'],
  ['roles', 'pools', { role_ids: [1] }, '1 pool'],
  [
    ...(['documentTypes', 'roles'] as const),
    { worker_filter: { q: [{ key: 'documentType:1', type: 'Document', value: true }] } },
    '1 rol',
  ],
  [
    ...(['costComponents', 'placementTypes'] as const),
    {
      default_placement_settings: {
        declaration_settings: { declarable_expenses: [{ cost_component_id: 1 }] },
      },
    },
    '1 plaatsingstype',
  ],
  [
    'salaryHouses',
    'roles',
    { salary_settings: { allowed_salary_houses: [{ salary_house_id: 1 }] } },
    '1 rol',
  ],
])('%s that %s rely on stay', (used, by, fields, reason) => {
  const database = new Database(() => '2024-06-10 10:00:00')
  // Id 1 is the one that the fields refer to; id 2 shows that a reference to a neighbour doesn't
  // count.
  const [record, unused] = [1, 2].map((id) => database.insert(used, { id } as never))
  // Role 7 is neither of the two records, so in the rows about roles it may not hold anything
  // back.
  database.insert(by, { role_id: 7, ...fields } as never)
  expect(() => requireUnused(database, used, record!)).toThrow(reason)
  expect(() => requireUnused(database, used, unused!)).not.toThrow()
})

test('a set stays while shifts have one of its types', () => {
  const database = new Database(() => '2024-06-10 10:00:00')
  const [used, unused] = [1, 2].map((id) => {
    const set = database.insert('shiftTypeSets', { title: 'Zorg', sort_order: id })
    database.insert('shiftTypes', { shift_type_set_id: set.id, title: 'Nacht' } as never)
    return set
  })
  // The shift names type 1 and not its set, so the set is only found by way of its types.
  database.insert('shifts', { shift_type_id: 1 } as never)
  expect(() => requireUnused(database, 'shiftTypeSets', used!)).toThrow('1 dienst')
  expect(() => requireUnused(database, 'shiftTypeSets', unused!)).not.toThrow()
})

test('who has signed up needs the form no more', () => {
  const database = new Database(() => '2024-06-10 10:00:00')
  const flow = database.insert('signupFlows', { title: 'Inschrijven' } as never)
  // The same reference with PendingDocuments does count, in the table above: the state makes the
  // difference.
  database.insert('users', { signup_flow_id: flow.id, signup_state: 'PendingStaffValidation' } as never)
  expect(() => requireUnused(database, 'signupFlows', flow)).not.toThrow()
})

test('prices keep a component of each type that they are made with', () => {
  const database = new Database(() => '2024-06-10 10:00:00')
  // CostsAmount may go because prices don't need that type, and either SalaryBase because the
  // other one remains.
  const types = ['MediationAmount', 'CostsAmount', 'SalaryBase', 'SalaryBase'] as const
  const [mediation, ...others] = types.map((type) => database.insert('costComponents', { type } as never))
  // Without a margin formula there are no prices to protect, and the mediation component could go
  // too.
  database.insert('marginFormulas', { title: 'Zzp', configuration: {} } as never)
  expect(() => requireUnused(database, 'costComponents', mediation!)).toThrow('Alle tarieven')
  for (const other of others) expect(() => requireUnused(database, 'costComponents', other)).not.toThrow()
})
