import { uniqBy } from 'es-toolkit'
import { parseDate } from '@/core/dates/parse'
import { compact } from '@/core/util/lists'
import type { BankTransactionBatch, Invoice, WorkerInvoice } from '@/domain/records/finance'
import type { Worker } from '@/domain/records/people'

/** What the platform may take to mark the invoices of a new batch, in milliseconds. */
const markingTime = 60_000

/** Invoices that another batch has paid since. */
export const listPaidElsewhere = ({ id, worker_invoices = [] }: BankTransactionBatch): WorkerInvoice[] =>
  worker_invoices.filter(
    ({ paid_at, bank_transaction_batch_id: batchId }) => paid_at && batchId && batchId !== id,
  )

/** Invoices that were unpaid for a while: nobody can tell whether they were paid another way since. */
export function listMarkedAgain(batch: BankTransactionBatch): (Invoice | WorkerInvoice)[] {
  const { created_at, invoices = [], worker_invoices = [] } = batch
  if (!created_at) return []
  const marked = parseDate(created_at).getTime() + markingTime
  const paidElsewhere = listPaidElsewhere(batch)
  return [...worker_invoices.filter((one) => !paidElsewhere.includes(one)), ...invoices].filter(
    ({ paid_at }) => paid_at && parseDate(paid_at).getTime() > marked,
  )
}

type FileState = 'awaited' | 'created' | 'unpaid' | 'repaid' | 'outdated'

/** The file goes on paying what it was made for, whatever became of those invoices. */
export function readFileState(batch: BankTransactionBatch): FileState {
  if (!batch.file_id) return 'awaited'
  const { number_of_worker_invoices: count, worker_invoices = [] } = batch
  // those that were deleted aren't listed any more
  if (listPaidElsewhere(batch).length || worker_invoices.length < count) return 'outdated'
  if (worker_invoices.some(({ paid_at }) => !paid_at)) return 'unpaid'
  return listMarkedAgain(batch).length ? 'repaid' : 'created'
}

const joinIban = (text: string) => text.replace(/\s/g, '').toUpperCase()

/** Whose account has changed since: the file pays to the one of before, where the page shows the present one. */
export function listOtherAccounts({ worker_invoices = [] }: BankTransactionBatch, file: string): Worker[] {
  const accounts = new Set([...file.matchAll(/IBAN>([^<]+)</g)].map(([, iban = '']) => joinIban(iban)))
  const workers = uniqBy(compact(worker_invoices.map(({ worker }) => worker)), ({ id }) => id)
  return accounts.size ? workers.filter(({ iban }) => iban && !accounts.has(joinIban(iban))) : []
}
