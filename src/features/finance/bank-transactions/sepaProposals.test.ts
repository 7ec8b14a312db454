/*
 * Pins down how worker invoices become transfers: which debts are set off, what is sent as
 * account, name and description, and how credits are told. The small makers below give every
 * record the same worker unless a test says otherwise, so that each case shows only its amounts or
 * the field it is about.
 */
import { expect, test } from 'vitest'
import type { Invoice, WorkerInvoice } from '@/domain/records/finance'
import { buildSepaProposals, sumOpenCredits, sumTransfers, toSepaTransaction } from './sepaProposals'

/**
 * Without VAT the totals are equal, so the cases don't depend on which one is read.
 */
const amounts = (total: number) => ({
  total_amount: total,
  vat_amount: 0,
  total_amount_including_vat: total,
})

/**
 * The account is in lower case on purpose: a proposal has to give it in capitals.
 */
const worker = { id: 5, iban: 'nl02abna0123456789', user: { first_name: 'Bram', last_name: 'Bos' } }

/**
 * The extra fields come last, so that they replace the defaults.
 */
const workerInvoice = (id: number, total: number, fields: object = {}) =>
  ({ id, invoice_number: `W-${id}`, worker_id: 5, worker, ...amounts(total), ...fields }) as WorkerInvoice

/**
 * The payer is matched by type as well as id, hence a type that can be changed while the id stays
 * 5.
 */
const invoice = (id: number, total: number, payer = 'Worker') =>
  ({
    ...{ id, invoice_number: `F-${id}`, payable_by_type: `App\\Models\\${payer}`, payable_by_id: 5 },
    ...amounts(total),
  }) as Invoice

const build = (workerInvoices: WorkerInvoice[], invoices: Invoice[] = []) =>
  buildSepaProposals({
    workerInvoices,
    invoices,
    describe: (number, discounted) => [number, discounted].filter(Boolean).join(' / '),
  })

// Debts are tried in order and one is skipped if it wouldn't leave anything to transfer. In the
// first case 100 less 60 leaves 40, 50 doesn't fit, and 30 brings it to 10. In the second, 100
// less 100 would leave nothing, so the debt stays open.
test.each<[name: string, paid: number[], owed: number[], transfers: [amount: number, invoices: number[]][]]>([
  ['a later, smaller invoice still fits', [100], [60, 50, 30], [[10, [1, 3]]]],
  ['something is left to transfer', [100], [100], [[100, []]]],
  ['cents leave no noise', [0.3], [0.1, 0.2], [[0.2, [1]]]],
  ['a credit raises the transfer', [100], [-20], [[120, [1]]]],
  [
    'the first invoice takes what it can',
    [100, 100],
    [60, 50],
    [
      [40, [1]],
      [50, [2]],
    ],
  ],
  ['nothing is no transfer', [0, -10], [5], []],
])('%s', (_, paid, owed, expected) => {
  // Ids count from 1 in the order of the amounts, which is what the expected invoice lists refer
  // to.
  const proposals = build(
    paid.map((total, index) => workerInvoice(index + 1, total)),
    owed.map((total, index) => invoice(index + 1, total)),
  )
  const transfers = proposals.map(toSepaTransaction)
  expect(transfers.map(({ amount, invoice_ids }) => [amount, invoice_ids])).toEqual(expected)
  // Rounded to cents, since adding fractions as floating point leaves noise.
  expect(sumTransfers(proposals)).toBe(
    Number(transfers.reduce((sum, { amount }) => sum + amount, 0).toFixed(2)),
  )
})

test('a transfer says where it goes and what for, in as much as a bank takes', () => {
  const [known, unknown] = build(
    [
      workerInvoice(1, 100, { invoice_number: 'W'.repeat(135) }),
      workerInvoice(2, 50, {
        worker_id: 6,
        worker: { ...worker, id: 6, iban: null, iban_account_holder: '' },
      }),
    ],
    [invoice(1, 10), invoice(2, 5, 'Client')],
  )
  expect(known).toMatchObject({ key: 'worker-invoice-1', iban: 'NL02ABNA0123456789', iban_name: 'Bram Bos' })
  // the client with the same id owes the other invoice
  expect(toSepaTransaction(known!)).toMatchObject({ worker_invoice_ids: [1], invoice_ids: [1], amount: 90 })
  // In full this would be 135 + 3 + 3 = 141 characters, one too many. The first 137 are kept and
  // three dots make it 140.
  expect(known?.description).toBe(`${'W'.repeat(135)} ${'/'}...`)
  expect(known?.description).toHaveLength(140)
  // The empty account holder gives way to the worker's name, and a missing account becomes an
  // empty string.
  expect(unknown).toMatchObject({ iban: '', iban_name: 'Bram Bos', description: 'W-2' })
})

// Spaces around a name are dropped. A blank name, a lone dash or one in Chinese characters gives
// way to the worker's own name, while Cyrillic is kept.
test.each([
  [' Zorg & Co ', 'Zorg & Co'],
  ['Іван Франко', 'Іван Франко'],
  ['  ', 'Bram Bos'],
  ['-', 'Bram Bos'],
  ['王芳', 'Bram Bos'],
  [null, 'Bram Bos'],
])('an account in the name of "%s" is paid as that of "%s"', (iban_account_holder, expected) => {
  const [proposal] = build([workerInvoice(1, 100, { worker: { ...worker, iban_account_holder } })])
  expect(proposal?.iban_name).toBe(expected)
})

test('what a worker has to pay back is told with each transfer, and changes none', () => {
  const workerInvoices = [workerInvoice(1, 100), workerInvoice(2, 50), workerInvoice(3, 20, { worker_id: 6 })]
  const credits = [workerInvoice(4, -30.1), workerInvoice(5, -0.2)]
  const describe = (number: string) => number
  const proposals = buildSepaProposals({ workerInvoices, credits, invoices: [], describe })
  // Both transfers to worker 5 carry both credits, and the one to worker 6 has none.
  expect(proposals.map(({ open_credits }) => open_credits.map(({ id }) => id))).toEqual([[4, 5], [4, 5], []])
  // 30.1 and 0.2 are counted once, although two transfers list them.
  expect(sumOpenCredits(proposals)).toBe(30.3)
  // The same invoices without credits have to give the same transactions.
  const sent = buildSepaProposals({ workerInvoices, invoices: [], describe })
  expect(proposals.map(toSepaTransaction)).toEqual(sent.map(toSepaTransaction))
})
