/*
 * Makes and looks after the invoices that the agency sends and the ones that workers have for
 * their work. What is on an invoice is not stored in it, apart from its totals: lines and fees
 * point to it by invoice_id, and declarations by worker_invoice_id. That is why creating one goes
 * in a fixed order: insert the record, link the work to it, then queue the PDF, whose text is
 * gathered through those links. PDFs are made in the background, one at a time per agency, while
 * file_status tells how far they are. The actions renew PDFs and change, delete or register the
 * invoices of workers; each change also keeps payouts, fees and pro forma invoices in step.
 */
import { setTimeout as wait } from 'node:timers/promises'
import { groupBy, uniq } from 'es-toolkit'
import { z } from 'zod'
import { toModelClass } from '@/domain/documents/modelClass'
import type { Fee, Invoice, InvoiceBatch, Payout, WorkerInvoice } from '@/domain/records/finance'
import type { Declaration, DeclarationComponent } from '@/domain/records/shifts'
import type { ApiDate, RecordId } from '@/domain/records/values'
import type { Agency } from '../agency'
import { findPeriod } from '../batchRuns'
import { addDays } from '../data/calendar'
import { type PdfLine, writePdf } from '../data/files'
import type { Database } from '../database'
import {
  findAgencyAsPayer,
  findClientAsPayer,
  findWorkerAsSender,
  nextInvoiceNumber,
  nextWorkerInvoiceNumber,
  sumAmounts,
  sumInvoice,
  titleInvoice,
  writeInvoiceLines,
} from '../invoicing'
import { storeFile } from '../server/assets/files'
import { invalidFields, refuse } from '../server/http/refusal'
import type { UserContext } from '../server/http/routing'
import { writeAs } from '../server/writing'
import type { TableRecords } from '../tables'
import { type ActionContext, type ActionTable, defineAction, requireRecord } from './action'

/**
 * The two tables share the steps for making a PDF; the name tells describeInvoice where to look.
 */
type InvoiceTable = 'invoices' | 'workerInvoices'

const isPaidToWorker = ({ payable_to_worker }: DeclarationComponent) => payable_to_worker

/** The lines that their worker earns. */
export const listPay = (declarations: readonly Declaration[]): DeclarationComponent[] =>
  declarations.flatMap(({ components }) => components.filter(isPaidToWorker))

/** Whether its worker bills the client: as declared, since the method may have changed. */
export const isBilledToClient = (declaration: Declaration): boolean =>
  listPay([declaration]).some(({ invoiceable_by }) => invoiceable_by === 'Worker')

/**
 * Gathers the text from the records as they are now, so a PDF that is made again shows a changed
 * address or setting. An invoice that no longer exists gives no lines.
 */
function describeInvoice({ database, tenant }: Agency, table: InvoiceTable, id: number): PdfLine[] {
  const declarations = database.all('declarations')
  if (table === 'workerInvoices') {
    const invoice = database.find(table, id)
    if (!invoice) return []
    // A worker's invoice doesn't name a method itself; its settings are reached through the
    // payout.
    const payout = database.find('payouts', invoice.payout_id)
    return writeInvoiceLines(database, {
      invoice,
      from: findWorkerAsSender(database, invoice.worker_id),
      settings: database.find('payoutMethods', payout?.payout_method_id)?.private_adapter_settings,
      to:
        invoice.payable_by === 'Client'
          ? findClientAsPayer(database, invoice.client_id, invoice.location_id)
          : findAgencyAsPayer(database, tenant.name),
      isForClient: invoice.payable_by === 'Client',
      components: listPay(declarations.filter(({ worker_invoice_id }) => worker_invoice_id === id)),
    })
  }
  const invoice = database.find(table, id)
  if (!invoice) return []
  const isForWorker = invoice.payable_by_type === toModelClass('Worker')
  // The method is not on the invoice either, but on the batch that it was made in.
  const batch = database.find('invoiceBatches', invoice.invoice_batch_id)
  const settings = database.find('invoiceMethods', batch?.invoice_method_id)?.private_adapter_settings
  return writeInvoiceLines(database, {
    invoice,
    from: { name: tenant.name, ...settings?.tenant_sender_information },
    settings,
    to: isForWorker
      ? findWorkerAsSender(database, invoice.payable_by_id)
      : findClientAsPayer(database, invoice.payable_by_id, invoice.location_id),
    isForClient: !isForWorker,
    components: declarations.flatMap(({ components }) =>
      components.filter(({ invoice_id }) => invoice_id === id),
    ),
    fees: database.all('fees').filter(({ invoice_id }) => invoice_id === id),
  })
}

/** Between two steps of making a file, in milliseconds. */
const stepDuration = 20

/** The files of an agency are made one after the other. */
const queues = new WeakMap<Agency, Promise<void>>()

/** Makes the PDF of an invoice after the answer; pages hear how far it is. To be called within a write. */
function queuePdf(context: UserContext, table: InvoiceTable, id: number): void {
  const { agency } = context
  const { database } = agency
  // Done at once, within the write of the caller, so the invoice shows as queued even while other
  // files go first. It also clears the error of an earlier attempt.
  database.update(table, id, { file_status: 'Queued', error_message: null })

  async function makeFile(): Promise<void> {
    // With ref set to false, a waiting timer doesn't keep the process running.
    await wait(stepDuration, undefined, { ref: false })
    // The invoice can be deleted while its file waits, which ends the job without an error.
    if (!database.find(table, id)) return
    // The write of the request is over by now, so each later change opens one of its own.
    writeAs(context, () => database.update(table, id, { file_status: 'Generating' }))
    await wait(stepDuration, undefined, { ref: false })
    // Read again after the second wait, since the invoice may have changed or gone in the
    // meantime.
    const invoice = database.find(table, id)
    if (!invoice) return
    // Storing the file and pointing to it happen in one write, together with the status.
    writeAs(context, () => {
      const number = invoice.invoice_number
      const bytes = writePdf(titleInvoice(invoice), describeInvoice(agency, table, id))
      const file = storeFile(context, { name: `${number}.pdf`, type: 'application/pdf', bytes })
      database.update(table, id, { file_id: file.id, file_status: 'Completed' })
    })
  }

  // Puts the error on the invoice where staff can see it. If the invoice is gone there is nowhere
  // to put it.
  function tellFailure(error: unknown): void {
    if (!database.find(table, id)) return
    const failure = { file_status: 'Failed', error_message: String(error) } as const
    writeAs(context, () => database.update(table, id, failure))
  }

  // Each job starts when the one before it has ended. The catch comes last, so that a failed PDF
  // leaves a promise that resolves and the next file still gets its turn.
  queues.set(agency, (queues.get(agency) ?? Promise.resolve()).then(makeFile).catch(tellFailure))
}

interface InvoiceContents
  extends Pick<
    Invoice,
    'payable_by_type' | 'payable_by_id' | 'location_id' | 'role_id' | 'cost_center' | 'month'
  > {
  /**
   * Supplies the term and number prefix through its method, and tells settleLines which kind of
   * payer was billed.
   */
  batch: InvoiceBatch
  /** Of any declarations: what this payer pays of them. */
  components: readonly DeclarationComponent[]
  /**
   * These are marked with the batch and the invoice, which takes them out of the list of fees to
   * invoice.
   */
  fees?: readonly Fee[]
}

/** Lines of any declarations that count as invoiced from now on; without an invoice where none is needed. */
export function settleLines(
  database: Database,
  payer: InvoiceBatch['payable_by'],
  lines: readonly DeclarationComponent[],
  invoice_id: RecordId | null = null,
): void {
  // One moment for all lines and for the declarations they are on.
  const invoiced_at = database.now()
  // Grouped so that each declaration is written once, with its full list of lines. The keys of the
  // groups are text, so the id is turned back into a number.
  for (const [id, ofDeclaration] of Object.entries(groupBy(lines, (line) => line.declaration_id))) {
    // Lines that weren't given stay as they are. When a client is billed, a line that the worker
    // pays remains open for a batch of its own.
    const ids = new Set(ofDeclaration.map((line) => line.id))
    database.update('declarations', Number(id), {
      [payer === 'Client' ? 'invoiced_client_at' : 'invoiced_worker_at']: invoiced_at,
      components: database
        .find('declarations', id)
        ?.components.map((line) => (ids.has(line.id) ? { ...line, invoiced_at, invoice_id } : line)),
    })
  }
}

/**
 * Makes an invoice of what is given, which counts as invoiced from then on; its PDF follows by itself.
 * To be called within a write.
 */
export function createInvoice(
  context: UserContext,
  { batch, components, fees = [], ...payer }: InvoiceContents,
): Invoice {
  const { database } = context.agency
  // The first ten characters of the moment are its date, such as 2024-06-10.
  const date = database.now().slice(0, 10)
  const isForClient = payer.payable_by_type === toModelClass('Client')
  const settings = database.find('invoiceMethods', batch.invoice_method_id)?.private_adapter_settings
  // Spreading missing settings gives an empty object, so the term is 30 days. That default
  // replaces undefined but not null.
  const { due_after_days = 30, invoice_number_prefix } = { ...settings } as Partial<{
    due_after_days: number
    invoice_number_prefix: string | null
  }>
  // Has to come first, since fees and lines need its id. The totals are fixed here from what was
  // given, so later changes to the lines don't alter them.
  const invoice = database.insert('invoices', {
    ...payer,
    invoice_batch_id: batch.id,
    invoice_number: nextInvoiceNumber(database, invoice_number_prefix, date),
    invoice_date: date,
    due_date: addDays(date, due_after_days),
    ...sumInvoice([...components, ...fees], isForClient),
    file_id: null,
    file_status: 'NotGenerated',
  })
  // Both ids are set; listInvoiceableFees skips a fee that has either.
  for (const fee of fees) {
    database.update('fees', fee.id, { invoice_batch_id: batch.id, invoice_id: invoice.id })
  }
  // Links the lines before the PDF is queued, because describeInvoice finds them by their
  // invoice_id.
  settleLines(database, batch.payable_by, components, invoice.id)
  queuePdf(context, 'invoices', invoice.id)
  return invoice
}

/** Moves declarations to an invoice, or to none; an example that they were on is for the others only. */
export function linkToWorkerInvoice(
  context: UserContext,
  declarations: readonly Declaration[],
  worker_invoice_id: RecordId | null,
): void {
  const { database } = context.agency
  // Passing null as the invoice takes the declarations off the one they were on.
  for (const { id } of declarations) database.update('declarations', id, { worker_invoice_id })
  // Relies on the given records still holding their earlier link after the updates above. Records
  // read again at this point would show the new invoice, and the example they left would not be
  // found.
  for (const id of new Set(declarations.map((one) => one.worker_invoice_id))) {
    // Only a pro forma invoice is adjusted. The new invoice itself, an empty link and ordinary
    // invoices are passed over.
    if (id === worker_invoice_id || !database.find('workerInvoices', id)?.is_pro_forma_invoice) continue
    // Counts what is still linked now. If lines of 100, 80 and 60 were on the example and the 80
    // moved, its total goes from 240 to 160. It can also end up with nothing.
    const left = database.all('declarations').filter((one) => one.worker_invoice_id === id)
    database.update('workerInvoices', id!, sumInvoice(listPay(left), false))
    queuePdf(context, 'workerInvoices', id!)
  }
}

interface WorkerInvoiceContents
  extends Pick<WorkerInvoice, 'worker_id'>,
    Partial<Pick<WorkerInvoice, 'payable_by' | 'client_id' | 'location_id' | 'cost_center'>>,
    Partial<Pick<WorkerInvoice, 'is_pro_forma_invoice'>> {
  /**
   * Gives the invoice its payout_id, and its due date through the payout method.
   */
  payout: Payout
  declarations: readonly Declaration[]
}

/**
 * Counts from the date of the invoice, which for an uploaded one is the date the worker put on it.
 * Without a setting the term is 30 days: 2024-06-10 gives 2024-07-10.
 */
const dueDateOf = (database: Database, { payout_method_id }: Payout, date: ApiDate): ApiDate => {
  const settings = database.find('payoutMethods', payout_method_id)?.private_adapter_settings
  const { due_after_days = 30 } = { ...settings } as { due_after_days?: number }
  return addDays(date, due_after_days)
}

/**
 * Draws up the invoice of a worker for these declarations, whose PDF follows by itself. Nothing is paid on
 * a pro forma one: the caller leaves the `payout_id` of its declarations empty, so that the worker's own
 * invoice can be linked to them. To be called within a write.
 */
export function createWorkerInvoice(
  context: UserContext,
  { payout, declarations, ...fields }: WorkerInvoiceContents,
): WorkerInvoice {
  const { database } = context.agency
  const date = database.now().slice(0, 10)
  // The caller's fields come after the first two defaults and can replace them, even with an
  // explicit undefined. The values below the spread can't be overruled by the caller.
  const invoice = database.insert('workerInvoices', {
    payable_by: 'Tenant',
    is_pro_forma_invoice: false,
    ...fields,
    payout_id: payout.id,
    is_manual_upload: false,
    invoice_number: nextWorkerInvoiceNumber(database, fields, date),
    invoice_date: date,
    due_date: dueDateOf(database, payout, date),
    ...sumInvoice(listPay(declarations), false),
    paid_at: null,
    file_id: null,
    file_status: 'NotGenerated',
  })
  // Also recalculates a pro forma invoice that these declarations were on before. It needs the id,
  // so the insert goes first.
  linkToWorkerInvoice(context, declarations, invoice.id)
  queuePdf(context, 'workerInvoices', invoice.id)
  return invoice
}

/** What an invoice of a self-employed worker may be for: approved work that hasn't been paid. */
export function listDeclarationsToLink(database: Database, workerId: number): Declaration[] {
  // Being self-employed is read from the payout method of the shift, not from the worker, so one
  // worker can have work of both kinds.
  const ownMethods = new Set(
    database
      .all('payoutMethods')
      .filter(({ labor_relation }) => labor_relation === 'SelfEmployed')
      .map(({ id }) => id),
  )
  // Whether the work is on an invoice already isn't tested, only whether it has a payout. That
  // lets work on a pro forma invoice move to the worker's own. A shift that is gone or has no
  // method falls out, as 0 stands for no method.
  return database
    .all('declarations')
    .filter(
      ({ worker_id, approved_at, payout_id, shift_id, components }) =>
        worker_id === workerId &&
        approved_at &&
        !payout_id &&
        components.some(isPaidToWorker) &&
        ownMethods.has(database.find('shifts', shift_id)?.payout_method_id ?? 0),
    )
}

/** What a payout says of the declarations that it pays. */
export function describePaid(database: Database, declarations: readonly Declaration[]) {
  // A shift with two declarations, such as the original and a correction, counts once. Without
  // declarations the count is zero.
  const shiftIds = new Set(declarations.map(({ shift_id }) => shift_id))
  return {
    number_of_shifts: shiftIds.size,
    ...findPeriod(database, shiftIds),
    total_amount: sumAmounts(listPay(declarations)),
  }
}

/** What was taken off the transfer that paid a worker's invoice: it is paid as long as that is. */
const listNettedInvoices = (
  database: Database,
  { id, bank_transaction_batch_id: batchId }: TableRecords['workerInvoices'],
) =>
  database
    .all('invoices')
    .filter(
      (one) =>
        batchId && one.bank_transaction_batch_id === batchId && one.netted_worker_invoice_ids?.includes(id),
    )

/**
 * Serves both directions: a moment marks the invoices as paid, null takes that back.
 */
const markPaid = (paid_at: string | null, ids: readonly number[], context: ActionContext) => {
  for (const id of ids) {
    const invoice = requireRecord(context, 'workerInvoices', id)
    if (invoice.is_pro_forma_invoice) throw refuse(409, 'Een pro-formafactuur wordt niet betaald.')
    // Acts only when the state really changes, so an invoice that was paid already keeps its first
    // payment date.
    if (Boolean(invoice.paid_at) !== Boolean(paid_at)) {
      context.database.update('workerInvoices', id, { paid_at })
      // Invoices that were set off against this one in the same transfer follow it both ways,
      // since they were settled by that one payment.
      for (const netted of listNettedInvoices(context.database, invoice)) {
        context.database.update('invoices', netted.id, { paid_at })
      }
    }
  }
  return undefined
}

/** Who pays an invoice of a worker's own: the client, where all of it is billed to one, or else the agency. */
function findPayer(database: Database, declarations: readonly Declaration[]) {
  // More than one client leaves something in others, and then the agency pays. The same goes when
  // a single declaration isn't billed to the client.
  const [client_id, ...others] = uniq(declarations.map((one) => one.client_id))
  if (others.length || !declarations.every(isBilledToClient)) return { payable_by: 'Tenant' as const }
  // A location is named only if all shifts share it: locations 4 and 4 give 4, while 4 and 9 give
  // null.
  const places = uniq(declarations.map(({ shift_id }) => database.find('shifts', shift_id)?.location_id))
  return { payable_by: 'Client' as const, client_id, location_id: places.length > 1 ? null : places[0] }
}

/** The declarations can be paid again; a payout that has none left goes too. */
function freeDeclarations(database: Database, invoice: WorkerInvoice): void {
  // Clears both links, since listDeclarationsToLink refuses work that still has a payout.
  for (const { id, worker_invoice_id } of database.all('declarations')) {
    if (worker_invoice_id !== invoice.id) continue
    database.update('declarations', id, { worker_invoice_id: null, payout_id: null })
  }
  const payout = database.find('payouts', invoice.payout_id)
  if (!payout) return
  // Looked up after the loop above, so the declarations that were just freed are no longer among
  // them.
  const left = database.all('declarations').filter(({ payout_id }) => payout_id === payout.id)
  // The declarations of a pro forma invoice have no payout_id, although the invoice itself points
  // to the payout. Looking at declarations alone would remove a payout that such an invoice still
  // refers to.
  const hasOthers = database
    .all('workerInvoices')
    .some(({ id, payout_id }) => id !== invoice.id && payout_id === payout.id)
  // A payout that stays gets its count, period and total again from what is left, which can be
  // zero.
  if (left.length || hasOthers) database.update('payouts', payout.id, describePaid(database, left))
  else database.remove('payouts', payout.id)
}

/** Nobody pays for an invoice that is no more: what was charged already is given back on the next one. */
function withdrawFees(database: Database, { id, invoice_number }: WorkerInvoice): void {
  for (const fee of database.all('fees')) {
    if (fee.worker_invoice_id !== id) continue
    // Nothing was charged yet, so removing the fee is enough and no credit is needed.
    if (!fee.invoice_batch_id) {
      database.remove('fees', fee.id)
      continue
    }
    // Leaves out the identity of the old fee and its links to a batch and invoice. With those
    // links the credit would count as invoiced already and never reach an invoice.
    const { id: _, created_at, updated_at, invoice_batch_id, invoice_id, ...charged } = fee
    // A fee with quantity 1 and amount 2.50 is answered by one with -1 and -2.50. The price per
    // unit keeps its sign, so quantity times price still gives the amount. The original stays on
    // its invoice.
    database.insert('fees', {
      ...charged,
      description: `Factuur ${invoice_number} is vervallen`,
      quantity: -fee.quantity,
      amount: -fee.amount,
      date: database.now().slice(0, 10),
    })
  }
}

const toGenerate = z.object({ invoice_id: z.number(), regenerate: z.boolean() })
const selection = z.object({ worker_invoice_ids: z.array(z.number()).min(1) })

/** The form may leave it open, but the invoice can't do without. */
const filled = <Value>(schema: z.ZodType<Value, Value>, message: string) =>
  schema.nullish().transform((value, context): Value => {
    // An empty text counts as missing, and so does one of spaces when the schema trims it first. A
    // zero is a value and is accepted.
    if (value !== null && value !== undefined && value !== '') return value
    context.addIssue(message)
    // Satisfies the return type; the issue added above is what makes the parsing fail.
    return z.NEVER
  })

/**
 * The fields that a form can leave empty accept null at first and then report their own message,
 * so the user sees all gaps together. Missing VAT is not a gap but counts as 0.
 */
const uploadedInvoice = z.object({
  worker_id: z.number(),
  declaration_ids: z.array(z.number()).min(1, 'Kies de declaraties waar de factuur over gaat.'),
  invoice_date: z.iso.date('Vul een geldige datum in.'),
  is_paid: z.boolean(),
  file_id: filled(z.number(), 'Voeg de factuur toe.'),
  invoice_number: filled(z.string().trim(), 'Vul het factuurnummer in.'),
  total_amount: filled(z.number(), 'Vul het bedrag zonder btw in.'),
  vat_amount: z
    .number()
    .nullish()
    .transform((vat) => vat ?? 0),
})

export const invoiceActions: ActionTable = {
  generate_invoice_pdf: defineAction(['Staff'], toGenerate, ({ invoice_id, regenerate }, context) => {
    const { file_id } = requireRecord(context, 'invoices', invoice_id)
    // An existing file is left alone unless a new one is asked for, so repeating the request
    // without that wish changes nothing.
    if (regenerate || !file_id) queuePdf(context, 'invoices', invoice_id)
    return undefined
  }),
  generate_worker_invoice_pdf: defineAction(['Staff'], toGenerate, ({ invoice_id, regenerate }, context) => {
    const { file_id, is_manual_upload } = requireRecord(context, 'workerInvoices', invoice_id)
    // The file is what the worker sent, and a generated one would take its place.
    if (is_manual_upload) throw refuse(409, 'Deze factuur is van de kandidaat zelf.')
    if (regenerate || !file_id) queuePdf(context, 'workerInvoices', invoice_id)
    return undefined
  }),
  mark_worker_invoices_as_paid: defineAction(['Staff'], selection, ({ worker_invoice_ids }, context) =>
    markPaid(context.now, worker_invoice_ids, context),
  ),
  mark_worker_invoices_as_unpaid: defineAction(['Staff'], selection, ({ worker_invoice_ids }, context) =>
    markPaid(null, worker_invoice_ids, context),
  ),
  delete_worker_invoice: defineAction(
    ['Staff'],
    z.object({ invoice_id: z.number() }),
    ({ invoice_id }, context) => {
      const { database } = context
      const invoice = requireRecord(context, 'workerInvoices', invoice_id)
      // Checked before anything is touched, so a paid invoice keeps its payout, work and fees.
      if (invoice.paid_at) {
        throw refuse(
          409,
          'Deze factuur is betaald en kan niet worden verwijderd. Is de betaling mislukt? Markeer de factuur dan eerst als onbetaald.',
        )
      }
      // Work and fees are found by the id of the invoice, so they are dealt with first and the
      // record itself goes last.
      freeDeclarations(database, invoice)
      withdrawFees(database, invoice)
      database.remove('workerInvoices', invoice_id)
      return undefined
    },
  ),
  create_payout_for_uploaded_worker_invoice: defineAction(
    ['Staff'],
    uploadedInvoice,
    ({ declaration_ids, is_paid, ...sent }, context) => {
      const { database, now } = context
      // Both records have to exist before anything is stored that points to them.
      requireRecord(context, 'workers', sent.worker_id)
      requireRecord(context, 'files', sent.file_id)
      // A number has to be unique per worker; two workers may well use the same one.
      const isKnown = database
        .all('workerInvoices')
        .some(
          ({ worker_id, invoice_number }) =>
            worker_id === sent.worker_id && invoice_number === sent.invoice_number,
        )
      if (isKnown) throw invalidFields({ invoice_number: 'Deze factuur is er al.' })
      // Keeps the chosen declarations that this worker can still be paid for. Those of someone
      // else, without approval or with a payout drop out, which the count below notices.
      const declarations = listDeclarationsToLink(database, sent.worker_id).filter(({ id }) =>
        declaration_ids.includes(id),
      )
      // The first declaration found supplies the payout method for the whole invoice. Without any
      // declaration there is no shift, and the test below refuses.
      const shift = database.find('shifts', declarations[0]?.shift_id)
      // Compared with the number of different ids, so a choice of [5, 5, 8] needs two declarations
      // and not three.
      if (declarations.length < new Set(declaration_ids).size || !shift?.payout_method_id) {
        throw invalidFields({
          declaration_ids: 'Een van de declaraties is al betaald of nog niet goedgekeurd.',
        })
      }
      // Goes before the invoice, which needs its id and takes its due date from its method. The
      // total is that of the declarations, while the invoice keeps the amounts the worker wrote on
      // it, so the two can differ.
      const payout = database.insert('payouts', {
        payout_method_id: shift.payout_method_id,
        status: 'Completed',
        ...describePaid(database, declarations),
      })
      // No PDF is queued: the uploaded file is the invoice, so its status is Completed from the
      // start.
      const invoice = database.insert('workerInvoices', {
        ...sent,
        ...findPayer(database, declarations),
        payout_id: payout.id,
        is_pro_forma_invoice: false,
        is_manual_upload: true,
        due_date: dueDateOf(database, payout, sent.invoice_date),
        total_amount_including_vat: sumAmounts([{ amount: sent.total_amount }, { amount: sent.vat_amount }]),
        paid_at: is_paid ? now : null,
        file_status: 'Completed',
      })
      // From here on the work counts as paid and can't be chosen for another upload.
      for (const { id } of declarations) database.update('declarations', id, { payout_id: payout.id })
      // Gets the records as they were read before the updates, which still tell which pro forma
      // invoice the work was on.
      linkToWorkerInvoice(context, declarations, invoice.id)
      return undefined
    },
  ),
}
