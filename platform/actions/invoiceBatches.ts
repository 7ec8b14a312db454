/*
 * Turns chosen shifts and fees into invoices, or into a report for agencies that send their
 * invoices from elsewhere. The create action checks the choice, stores a batch with provisional
 * totals and hands the work to processBatch through runBatch. Processing looks up again what is
 * still open, stores the ids of the lines it takes in invoiced_lines, and then creates invoices or
 * settles the lines and writes the report. From then on that stored list stands in for the test of
 * what is open, so that a second run finds the same lines and settles nothing again.
 */
import { groupBy, partition, uniq } from 'es-toolkit'
import { z } from 'zod'
import { compact } from '@/core/util/lists'
import { clientVatRateOf } from '@/domain/declarations/declarationAmounts'
import { toModelClass } from '@/domain/documents/modelClass'
import { findInvoiceMethod } from '@/domain/finance/invoiceMethod'
import type { Fee, InvoiceBatch } from '@/domain/records/finance'
import type { Declaration, DeclarationComponent, Shift } from '@/domain/records/shifts'
import { type ExportColumn, excelNumberFormats } from '@/shell/dataviews/export/exportColumn'
import { VatRate } from '../../locales/nl/enums.json'
import { type BatchOutcome, findPeriod, queueAgain, runBatch, storeReport } from '../batchRuns'
import type { Database } from '../database'
import { cancelOut, countShifts, describeSettled, sumAmounts, sumInvoice } from '../invoicing'
import { joinBookedShift } from '../pricing'
import { json } from '../server/http/answers'
import { refuse } from '../server/http/refusal'
import type { UserContext } from '../server/http/routing'
import { listRateColumns, listShiftColumns } from '../shiftColumns'
import type { TableRecords } from '../tables'
import { type ActionTable, defineAction, requireRecord } from './action'
import { draftInvoices, type ShiftLine } from './invoiceDrafts'
import { createInvoice, settleLines } from './invoices'

/** That the agency still has to invoice; to one kind of payer, or to any. */
const isOpenFor =
  (payer?: InvoiceBatch['payable_by']) =>
  ({ invoiced_at, invoiceable_by, payable_by }: DeclarationComponent): boolean =>
    !invoiced_at && invoiceable_by === 'Tenant' && (!payer || payable_by === payer)

/** Approved work of which something can still be invoiced. */
export const listInvoiceableDeclarations = (
  database: Database,
  payer?: InvoiceBatch['payable_by'],
): Declaration[] =>
  database
    .all('declarations')
    .filter(({ approved_at, components }) => approved_at && components.some(isOpenFor(payer)))

/**
 * A fee leaves this list once createInvoice has put its batch and invoice on it; either of the two
 * is enough.
 */
export const listInvoiceableFees = (database: Database): Fee[] =>
  database.all('fees').filter(({ invoice_batch_id, invoice_id }) => !invoice_batch_id && !invoice_id)

/** The lines of a batch's shifts that it has invoiced, or that its payer still has to be sent. */
function listLines(
  database: Database,
  { payable_by, shift_ids, invoiced_lines }: TableRecords['invoiceBatches'],
): ShiftLine[] {
  // A batch without shift ids gives an empty set, so that no declaration matches and the result is
  // empty.
  const wanted = new Set(shift_ids)
  // Lines that were settled have an invoiced_at, so isOpenFor would refuse all of them on a second
  // run. Once the ids are stored, being in that list is what counts. An empty list also counts as
  // stored, and then gives no lines.
  const done = invoiced_lines && new Set(invoiced_lines)
  const counts = done ? ({ id }: DeclarationComponent) => done.has(id) : isOpenFor(payable_by)
  return database.all('declarations').flatMap(({ approved_at, shift_id, components }) => {
    // The approval is tested for a finished batch as well. A shift that can't be found gives no
    // lines instead of an error.
    const shift = approved_at && wanted.has(shift_id) ? database.find('shifts', shift_id) : undefined
    return shift ? components.filter(counts).map((component) => ({ component, shift })) : []
  })
}

/**
 * Takes the bare line out of its pair, for functions that don't need the shift.
 */
const toComponent = ({ component }: ShiftLine): DeclarationComponent => component

/**
 * Gives the counts, period and totals that a batch stores. With two empty lists the counts are
 * zero, which is how a batch starts and how it ends up when nothing was left to invoice.
 */
function describeBatch(
  database: Database,
  payer: InvoiceBatch['payable_by'],
  lines: readonly ShiftLine[],
  fees: readonly Fee[],
) {
  // A shift can have several lines, so its id is counted once: three lines over two shifts make
  // number_of_shifts 2.
  const shiftIds = new Set(lines.map(({ shift }) => shift.id))
  const amounts = [...lines.map(toComponent), ...fees]
  const { total_amount, vat_amount } = sumInvoice(amounts, payer === 'Client')
  return {
    number_of_shifts: shiftIds.size,
    number_of_fees: fees.length,
    ...findPeriod(database, shiftIds),
    total_amount,
    total_vat_amount: vat_amount,
  }
}

/**
 * Judges the lines shift by shift: a shift whose lines cancel out is settled, and the rest goes
 * through draftInvoices to createInvoice. Returns the sentences for the log, without the ones that
 * don't apply.
 */
function createInvoices(
  context: UserContext,
  batch: InvoiceBatch,
  lines: readonly ShiftLine[],
  fees: readonly Fee[],
): string[] {
  const { database } = context.agency
  // work that was taken back before its payer was billed
  const [settled, billed] = partition(Object.values(groupBy(lines, ({ shift }) => shift.id)), (ofShift) =>
    cancelOut(ofShift.map(toComponent), batch.payable_by === 'Client'),
  )
  // No invoice id is passed, so these lines count as invoiced while their invoice_id stays null.
  // Without this step they would turn up as open in the next batch.
  settleLines(database, batch.payable_by, settled.flat().map(toComponent))
  const drafts = draftInvoices(database, batch, billed.flat(), fees)
  // Made one by one in the order of the drafts, since each invoice asks for the next number after
  // the one before it was inserted.
  const made = drafts.map((draft) => createInvoice(context, { batch, ...draft }))
  // each invoice rounds its own VAT
  const total_vat_amount = sumAmounts(made.map(({ vat_amount }) => ({ amount: vat_amount })))
  // Replaces the VAT that describeBatch took over the whole batch. Two invoices of 2.50 at 21%
  // have 0.53 each, so 1.06 together, while 5.00 at once would give 1.05.
  database.update('invoiceBatches', batch.id, { total_vat_amount })
  // A single invoice is both first and last, and uniq then leaves one number instead of a range
  // from a number to itself. Without invoices the sentence that uses this is dropped.
  const ends = uniq([made[0]?.invoice_number, made.at(-1)?.invoice_number])
  return compact([
    made.length > 0 && `Gemaakte facturen: ${made.length} (${ends.join(' t/m ')}).`,
    settled.length > 0 && describeSettled(settled.length),
  ])
}

/** For who sends invoices from elsewhere. */
function writeReport(context: UserContext, batch: InvoiceBatch, lines: readonly ShiftLine[]): string[] {
  const { database } = context.agency
  // The same settings choose the shift columns, the rate columns and whether amounts are shown.
  const settings = database.find('invoiceMethods', batch.invoice_method_id)?.private_adapter_settings
  const columns: ExportColumn<ShiftLine>[] = [
    ...listShiftColumns<ShiftLine>(
      context,
      settings,
      ['date', 'client.name', 'location.name'],
      ({ shift }) => shift,
    ),
    {
      header: 'Kostencomponent',
      accessor: ({ component }) => database.find('costComponents', component.cost_component_id)?.title,
    },
    { header: 'Aantal', accessor: 'component.quantity' },
    ...listRateColumns<ShiftLine>(database, settings, 'client_additional_rates', ({ shift, component }) => ({
      shift,
      lines: [component],
    })),
  ]
  // Amounts are left out when the setting is exactly false; a missing method or setting keeps
  // them.
  if (settings?.add_amount_columns !== false) {
    const { Currency: excelNumberFormat } = excelNumberFormats
    columns.push(
      { header: 'Prijs', accessor: 'component.amount_per_unit', excelNumberFormat },
      { header: 'Bedrag', accessor: 'component.amount', excelNumberFormat },
      {
        header: 'Btw',
        // The rate for a client can differ from the line's own, so the column follows who pays,
        // just as the totals of the batch do.
        accessor: ({ component }) =>
          VatRate.__short[batch.payable_by === 'Client' ? clientVatRateOf(component) : component.vat_rate],
      },
    )
  }
  const report_file_id = storeReport(context, `factuurbatch-${batch.id}`, columns, lines)
  // This id is also what allows process_invoice_batch to run a finished batch again.
  database.update('invoiceBatches', batch.id, { report_file_id })
  return [`${lines.length} regels staan in het rapport.`]
}

/**
 * Does the work of a batch, on a first run or a repeat. Only a first run stores lines, settles
 * them or makes invoices; a repeat writes the report again from the stored lines.
 */
function processBatch(context: UserContext, id: number): BatchOutcome {
  const { database } = context.agency
  const batch = database.find('invoiceBatches', id)
  if (!batch) throw new Error('De batch is er niet meer.')
  // Read before the update below fills invoiced_lines, because the steps after it still have to
  // tell a first run from a repeat.
  const isDone = Boolean(batch.invoiced_lines)
  const lines = listLines(database, batch)
  const fees = listInvoiceableFees(database).filter((fee) => batch.fee_ids?.includes(fee.id))
  // All that was chosen has been invoiced since the batch was created, so its provisional totals
  // go back to zero. The list of lines stays unset, so this batch doesn't count as done.
  if (!isDone && !lines.length && !fees.length) {
    database.update('invoiceBatches', id, describeBatch(database, batch.payable_by, [], []))
    return { log: [], problems: ['Er was niets meer te factureren.'] }
  }
  // The ids are stored before anything is settled: afterwards the lines are no longer open and
  // listLines could not find them by that test. A repeat keeps the totals of the first run.
  const done = isDone
    ? batch
    : database.update('invoiceBatches', id, {
        ...describeBatch(database, batch.payable_by, lines, fees),
        invoiced_lines: lines.map(({ component }) => component.id),
      })
  const makesInvoices = database.find('invoiceMethods', batch.invoice_method_id)?.adapter === 'Dovrania'
  // Without invoices the lines still have to leave the open list. On a repeat this would give them
  // a new invoiced_at, so it is skipped.
  if (!makesInvoices && !isDone) settleLines(database, batch.payable_by, lines.map(toComponent))
  const log =
    makesInvoices && !isDone
      ? createInvoices(context, batch, lines, fees)
      : writeReport(context, batch, lines)
  // What was chosen minus what was found at the first run. With five shifts chosen and two
  // invoiced elsewhere in the meantime, number_of_shifts is 3 and the message tells of 2.
  const leftShifts = (batch.shift_ids?.length ?? 0) - done.number_of_shifts
  const leftFees = (batch.fee_ids?.length ?? 0) - done.number_of_fees
  const left = compact([
    leftShifts > 0 && countShifts(leftShifts),
    leftFees > 0 && `${leftFees} ${leftFees === 1 ? 'kostenpost' : 'kostenposten'}`,
  ])
  return {
    log,
    problems: left.map((count) => `Niet gefactureerd, want dat was intussen al gedaan: ${count}.`),
  }
}

/** A shift without a method that exists gets the one that fits now. */
function settleMethod(database: Database, shift: Shift): Shift {
  const method = findInvoiceMethod(database.all('invoiceMethods'), joinBookedShift(database, shift))
  if (!method) throw refuse(422, 'Bij een van de diensten past geen facturatiemethode.')
  // The update is skipped when the stored method already fits.
  if (method.id === shift.invoice_method_id) return shift
  return database.update('shifts', shift.id, { invoice_method_id: method.id })
}

/**
 * Repeated ids are dropped, so [4, 4, 7] becomes [4, 7]. Otherwise processBatch would compare
 * three chosen shifts with two found and report one as already invoiced.
 */
const ids = z.array(z.number()).transform((list) => [...new Set(list)])

const newBatch = z.object({ shift_ids: ids, fee_ids: ids, payable_by: z.enum(['Client', 'Worker']) })

export const invoiceBatchActions: ActionTable = {
  create_invoice_batch: defineAction(['Staff'], newBatch, (request, context) => {
    const { database } = context
    const shifts = request.shift_ids.map((id) => settleMethod(database, requireRecord(context, 'shifts', id)))
    const fees = request.fee_ids.map((id) => requireRecord(context, 'fees', id))
    // A batch has one method. An empty choice leaves methodId undefined, and a mixed one leaves
    // something in others; both are refused below.
    const [methodId, ...others] = new Set([...shifts, ...fees].map((one) => one.invoice_method_id))
    if (!methodId) throw refuse(422, 'Kies wat je wilt factureren.')
    if (others.length) throw refuse(422, 'Wat je kiest, moet met dezelfde facturatiemethode gaan.')
    // A fee stores its payer as a model class, so the requested payer is converted before they are
    // compared.
    if (fees.some(({ payable_by_type }) => payable_by_type !== toModelClass(request.payable_by))) {
      throw refuse(422, 'Deze kosten zijn voor iemand anders.')
    }
    const batch = { ...request, invoice_method_id: methodId, status: 'Created' as const }
    // Stored with zero totals first, because listLines works from a stored batch. The real totals
    // follow once the open lines are known.
    const { id } = database.insert('invoiceBatches', {
      ...batch,
      ...describeBatch(database, request.payable_by, [], []),
    })
    // This batch has no invoiced_lines yet, so the lines come back that are still open for its
    // payer.
    const lines = listLines(database, database.find('invoiceBatches', id)!)
    const openFees = listInvoiceableFees(database).filter((fee) => request.fee_ids.includes(fee.id))
    if (!lines.length && !openFees.length) throw refuse(409, 'Dit is allemaal al gefactureerd.')
    database.update('invoiceBatches', id, describeBatch(database, request.payable_by, lines, openFees))
    // Not awaited, so the answer with the id doesn't depend on how processing ends. processBatch
    // therefore looks up the open lines itself instead of taking the ones found here.
    void runBatch(context, 'invoiceBatches', id, () => processBatch(context, id))
    return json({ data: { id } })
  }),
  process_invoice_batch: defineAction(
    ['Staff'],
    z.object({ invoice_batch_id: z.number(), force: z.boolean() }),
    ({ invoice_batch_id: id }, context) => {
      // A batch that never stored its lines may run in full again.
      const batch = requireRecord(context, 'invoiceBatches', id)
      // what was approved since then is for a next batch: only a report can be made anew
      if (batch.invoiced_lines && !batch.report_file_id) return undefined
      queueAgain(context.database, 'invoiceBatches', batch)
      void runBatch(context, 'invoiceBatches', id, () => processBatch(context, id))
      return undefined
    },
  ),
}
