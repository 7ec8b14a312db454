/*
 * Checks how the state of a batch's file follows from when, and by which batch, its invoices were
 * marked as paid, and which workers have another account than the file. The fixtures hinge on two
 * things: the minute after creation in which marking counts as the batch's own, and the batch id,
 * 7 here.
 */
import { expect, test } from 'vitest'
import type { BankTransactionBatch, Invoice, WorkerInvoice } from '@/domain/records/finance'
import { listMarkedAgain, listOtherAccounts, readFileState } from './bankFile'

/**
 * Five seconds after the batch was created, so within the minute.
 */
const byFile = { paid_at: '2026-12-01 10:00:05', bank_transaction_batch_id: 7 }
const open = { ...byFile, paid_at: null }
/**
 * Four minutes after creation with the same batch id: marked again, but not by another batch.
 */
const byHand = { ...byFile, paid_at: '2026-12-01 10:04:00' }
/**
 * The other id makes a worker invoice count as paid elsewhere, which goes before the late date.
 */
const byLaterFile = { paid_at: '2026-12-02 09:00:00', bank_transaction_batch_id: 8 }

type Payment = Pick<WorkerInvoice, 'paid_at' | 'bank_transaction_batch_id'>

/** Made for two invoices, W-0 and W-1, less what a worker had to pay. */
const batchOf = (payments: Payment[], setOff: Pick<Invoice, 'paid_at'> = byFile) =>
  ({
    ...{ id: 7, type: 'SepaBatch', file_id: 4, created_at: '2026-12-01 10:00:00' },
    number_of_worker_invoices: 2,
    worker_invoices: payments.map((payment, index) => ({ ...payment, invoice_number: `W-${index}` })),
    invoices: [{ ...setOff, invoice_number: 'F-1' }],
  }) as BankTransactionBatch

// Each batch was made for two worker invoices, so listing only one means that the other was
// deleted. In the last row the state comes from the open W-0, as the later batch id on F-1 plays
// no part in it.
test.each<[name: string, BankTransactionBatch, state: string, markedAgain: string[]]>([
  ['nothing has changed', batchOf([byFile, byFile]), 'created', []],
  ['it is still being made', { ...batchOf([byFile, byFile]), file_id: null }, 'awaited', []],
  ['one was paid by hand', batchOf([byHand, byFile]), 'repaid', ['W-0']],
  ['one is open, one was paid by hand', batchOf([byHand, open]), 'unpaid', ['W-0']],
  ['one was paid by hand, one by another file', batchOf([byHand, byLaterFile]), 'outdated', ['W-0']],
  ['one was deleted, one paid by hand', batchOf([byHand]), 'outdated', ['W-0']],
  ['another file takes off the same debt', batchOf([open, byFile], byLaterFile), 'unpaid', ['F-1']],
])('whether a file can go to the bank: %s', (_name, batch, state, markedAgain) => {
  expect(readFileState(batch)).toBe(state)
  expect(listMarkedAgain(batch).map((invoice) => invoice.invoice_number)).toEqual(markedAgain)
})

test('the file names whose account has changed since it was made', () => {
  // The first differs from the file only in spaces and case, the second isn't in it, and the third
  // worker has no account to compare.
  const ibans = ['nl13 abna 0777 9260 67', 'NL91ABNA0417164300', null]
  const worker_invoices = ibans.map((iban, index) => ({ worker: { id: index, iban } }))
  const batch = { ...batchOf([]), worker_invoices } as BankTransactionBatch
  const file = '<Id><IBAN>NL13ABNA0777926067</IBAN></Id><Id><IBAN>NL02ABNA0123456789</IBAN></Id>'
  expect(listOtherAccounts(batch, file).map(({ id }) => id)).toEqual([1])
  // no file, or one in another form
  expect(listOtherAccounts(batch, '')).toEqual([])
})
