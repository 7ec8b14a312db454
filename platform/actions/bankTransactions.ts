/*
 * Turns chosen worker invoices into one batch of bank transfers: it records the batch, marks the
 * invoices as paid, writes the SEPA file and links that file to the batch. Invoices that the
 * worker has to pay may be netted against what the worker is owed. The batch is inserted first
 * because its id goes onto the invoices, into the reference and into the file name. The amounts
 * that were sent are not taken over until they match the stored invoices.
 */
import { z } from 'zod'
import type { SepaTransaction } from '@/domain/actions/bankTransactions'
import { toModelClass } from '@/domain/documents/modelClass'
import type { Invoice, WorkerInvoice } from '@/domain/records/finance'
import { isValidIban } from '@/ui/validators/iban'
import { sumAmounts } from '../invoicing'
import { toBankText, writeSepaFile } from '../sepaFile'
import { storeFile } from '../server/assets/files'
import { refuse } from '../server/http/refusal'
import { answerRecord } from '../server/records/documents'
import { sourceOf } from '../server/records/resources'
import { settingsOf } from '../tenantSettings'
import { type ActionContext, type ActionTable, defineAction, requireRecord } from './action'

const ids = z.array(z.number())

const newBatch = z.object({
  transactions: z
    .array(
      z.object({
        iban: z.string().refine(isValidIban, 'Dit is geen geldig IBAN.'),
        iban_name: z.string(),
        description: z.string().min(1).max(140),
        invoice_ids: ids,
        worker_invoice_ids: ids.min(1),
        amount: z.number().positive(),
      }),
    )
    .min(1, 'Kies wat je wilt betalen.'),
})

/**
 * Counts in whole cents, so that amounts can be compared exactly: 19.99 * 100 gives
 * 1998.9999999999998 in floating point, which rounds to 1999.
 */
const sumInCents = (invoices: readonly (Invoice | WorkerInvoice)[]): number =>
  Math.round(sumAmounts(invoices.map((one) => ({ amount: one.total_amount_including_vat }))) * 100)

/** Marks each invoice once: one that is there twice, or was paid meanwhile, stops the whole batch. */
function settleInvoices(context: ActionContext, batchId: number, transaction: SepaTransaction): void {
  const { database, now } = context
  const paid = { paid_at: now, bank_transaction_batch_id: batchId }
  // The update has to stay inside this loop. An id that comes back later in the batch then finds
  // the paid_at of its first turn and is refused; checking the whole list first and updating
  // afterwards would let it through.
  const workerInvoices = transaction.worker_invoice_ids.map((id) => {
    const invoice = requireRecord(context, 'workerInvoices', id)
    if (invoice.paid_at) throw refuse(409, `Factuur ${invoice.invoice_number} is al betaald.`)
    const worker = database.find('workers', invoice.worker_id)
    if (invoice.payable_by !== 'Tenant' || invoice.is_pro_forma_invoice) {
      throw refuse(422, `Factuur ${invoice.invoice_number} betaal je niet.`)
    }
    // Just the stored number is put in capitals, so the transaction must bring its IBAN in
    // capitals already. A worker without a number is refused here too.
    if (worker?.iban?.toUpperCase() !== transaction.iban) {
      throw refuse(
        409,
        `De rekening voor factuur ${invoice.invoice_number} is intussen gewijzigd. Kijk de betaling na en probeer het opnieuw.`,
      )
    }
    return database.update('workerInvoices', id, paid)
  })
  const invoices = transaction.invoice_ids.map((id) => {
    const invoice = requireRecord(context, 'invoices', id)
    // An invoice can be netted if the same worker has to pay it as the one who sent the worker
    // invoices of this transfer. The schema asks for at least one worker invoice, so this
    // comparison never runs on an empty list.
    const isOfPayee =
      invoice.payable_by_type === toModelClass('Worker') &&
      workerInvoices.every(({ worker_id }) => worker_id === invoice.payable_by_id)
    if (invoice.paid_at || !isOfPayee) {
      throw refuse(409, `Factuur ${invoice.invoice_number} kan niet (meer) worden verrekend.`)
    }
    return database.update('invoices', id, {
      ...paid,
      netted_worker_invoice_ids: transaction.worker_invoice_ids,
    })
  })
  // With worker invoices of 500.00 and a netted invoice of 80.00, 50000 - 8000 = 42000 cents, so
  // the transfer has to be 420.00.
  if (sumInCents(workerInvoices) - sumInCents(invoices) !== Math.round(transaction.amount * 100)) {
    throw refuse(422, 'Een van de bedragen klopt niet met de facturen.')
  }
}

export const bankTransactionActions: ActionTable = {
  create_sepa_batch: defineAction(['Staff'], newBatch, ({ transactions }, context) => {
    const { agency, database, now, user } = context
    const { debtor_iban, debtor_iban_account_holder } = settingsOf(database, 'Salary')
    if (!debtor_iban) throw refuse(422, 'Vul eerst het rekeningnummer in waarvan je betaalt.')
    const worker_invoice_ids = transactions.flatMap((one) => one.worker_invoice_ids)
    const invoice_ids = transactions.flatMap((one) => one.invoice_ids)
    const { id } = database.insert('bankTransactionBatches', {
      type: 'SepaBatch',
      created_by_user_id: user.id,
      ...{ worker_invoice_ids, invoice_ids },
      number_of_worker_invoices: worker_invoice_ids.length,
      number_of_invoices: invoice_ids.length,
      total_amount: sumAmounts(transactions),
    })
    // one transfer without a name, and the bank takes none of them
    const nameless = transactions.find(({ iban_name }) => !toBankText(iban_name, 70))
    if (nameless) {
      throw refuse(422, `Vul bij ${nameless.iban} in Latijnse letters in op wiens naam de rekening staat.`)
    }
    // Settling goes before the file is written, so a transfer that doesn't match its invoices
    // never gets into a file.
    for (const transaction of transactions) settleInvoices(context, id, transaction)
    const file = writeSepaFile({
      reference: `BATCH-${agency.tenant.id}-${id}`,
      createdAt: now,
      debtor: { name: debtor_iban_account_holder || agency.tenant.name, iban: debtor_iban },
      transactions,
    })
    const file_id = storeFile(context, {
      name: `betaalbatch-${id}.xml`,
      type: 'application/xml',
      bytes: Buffer.from(file),
    }).id
    // The file is named after the batch and therefore made later than it, which is why file_id is
    // filled in by a second write.
    const batch = database.update('bankTransactionBatches', id, { file_id })
    return answerRecord(sourceOf(context), 'bankTransactionBatches', batch)
  }),
}
