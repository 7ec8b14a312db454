/*
 * Checks which declared lines remain to be invoiced for a method and payer, and which shifts and
 * fees no method covers. Small builders make partial records cast to the full types, so a case
 * spells out only the fields that matter to it. The table cases compare the ids of the lines that
 * are left, in order, and the last two tests cover work without a usable method.
 */
import { expect, test } from 'vitest'
import type { Fee } from '@/domain/records/finance'
import type { Declaration, DeclarationComponent, Shift } from '@/domain/records/shifts'
import {
  countShiftsWithoutMethod,
  type InvoiceTarget,
  listFeesWithoutMethod,
  listInvoiceableShifts,
  withoutMethod,
} from './invoiceable'

const line = (id: number, fields: Partial<DeclarationComponent> = {}) =>
  ({ id, payable_by: 'Client', invoiceable_by: 'Tenant', ...fields }) as DeclarationComponent

/**
 * Method 3 is also the one that the table test asks for, so a case is left out on its method only
 * when it overrides this.
 */
const shift = (fields: Partial<Shift> = {}) =>
  ({ id: 1, status: 'Declared', invoice_method_id: 3, client_id: 7, worker_id: 5, ...fields }) as Shift

const declare = (components: DeclarationComponent[], of = shift(), is_correction = false) =>
  ({ shift_id: of.id, shift: of, components, is_correction }) as Declaration

/**
 * One shift for both declarations of a case, so that hours and their correction are grouped under
 * the same id.
 */
const cancelled = shift({ status: 'Cancelled' })
const done = { invoiced_at: '2026-03-02 09:00:00' }

test.each<[name: string, declarations: Declaration[], lines: number[], target?: Partial<InvoiceTarget>]>([
  [
    'only open lines of the payer',
    [
      declare([
        line(1),
        line(2, done),
        line(3, { payable_by: 'Worker' }),
        line(4, { invoiceable_by: 'Worker' }),
      ]),
    ],
    [1],
  ],
  [
    'lines of the worker',
    [declare([line(1), line(3, { payable_by: 'Worker' })])],
    [3],
    { payable_by: 'Worker' },
  ],
  ['nothing that was invoiced before', [declare([line(1, done)])], []],
  ['no other method', [declare([line(1)], shift({ invoice_method_id: 4 }))], []],
  [
    'only chosen clients',
    [declare([line(1)]), declare([line(2)], shift({ id: 2, client_id: 8 }))],
    [2],
    { payer_ids: [8] },
  ],
  [
    'no shift without worker for a chosen worker',
    [declare([line(1, { payable_by: 'Worker' })], shift({ worker_id: null }))],
    [],
    { payable_by: 'Worker', payer_ids: [5] },
  ],
  ['no hours of a cancelled shift', [declare([line(1)], cancelled), declare([line(2)], cancelled, true)], []],
  ['corrections of a cancelled shift', [declare([line(2)], cancelled, true)], [2]],
  [
    'the credit for a cancelled shift, also when its worker still has something to pay',
    [
      declare([line(1, done), line(3, { payable_by: 'Worker' })], cancelled),
      declare([line(2)], cancelled, true),
    ],
    [2],
  ],
])('%s', (_, declarations, expected, target) => {
  const shifts = listInvoiceableShifts(declarations, {
    invoice_method_id: 3,
    payable_by: 'Client',
    payer_ids: [],
    ...target,
  })
  // Declarations without open lines may still be in the result with an empty list; flattening
  // makes them vanish from the comparison.
  const lines = shifts.flatMap((one) => one.declarations ?? []).flatMap(({ components }) => components)
  expect(lines.map(({ id }) => id)).toEqual(expected)
})

test('only hours that still have to be invoiced count as without a method', () => {
  const without = (id: number) => shift({ id, invoice_method_id: withoutMethod })
  const declarations = [
    declare([line(1), line(2, { payable_by: 'Worker' })], without(1)),
    declare([line(3)], without(1), true),
    declare([line(4, done)], without(2)),
    declare([line(5)]),
  ]
  expect(countShiftsWithoutMethod(declarations)).toBe(1)
})

test('fees of a method that is gone, or that invoices only hours, are on no invoice', () => {
  // Nothing in the list has id 9, and method 2 is expected not to take fees, so only the first fee
  // is covered.
  const fees = [1, 2, 9].map((invoice_method_id) => ({ invoice_method_id }) as Fee)
  const methods = [
    { id: 1, adapter: 'Dovrania' },
    { id: 2, adapter: 'Spreadsheet' },
  ] as const
  expect(listFeesWithoutMethod(fees, methods)).toEqual(fees.slice(1))
})
