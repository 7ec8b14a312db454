import { groupBy, uniq } from 'es-toolkit'
import { z } from 'zod'
import { toModelClass } from '@/domain/documents/modelClass'
import { findInvoiceMethod } from '@/domain/finance/invoiceMethod'
import type { Fee, InvoiceBatch } from '@/domain/records/finance'
import type { InvoicePreferences } from '@/domain/records/paymentMethods'
import type { Declaration, DeclarationComponent, Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { type ExportColumn, excelNumberFormats } from '@/shell/dataviews/export/exportColumn'
import { type BatchOutcome, findPeriod, queueAgain, runBatch, storeReport } from '../batchRuns'
import type { Database } from '../database'
import { listInvoicePreferences, sumAmounts, sumInvoice } from '../invoicing'
import { joinShift, joinWorker } from '../pricing'
import { json } from '../server/http/answers'
import { refuse } from '../server/http/refusal'
import type { UserContext } from '../server/http/routing'
import { readField } from '../server/records/resourceNames'
import { listShiftColumns } from '../shiftColumns'
import type { TableRecords } from '../tables'
import { type ActionTable, defineAction, requireRecord } from './action'
import { createInvoice } from './invoices'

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

export const listInvoiceableFees = (database: Database): Fee[] =>
  database.all('fees').filter(({ invoice_batch_id, invoice_id }) => !invoice_batch_id && !invoice_id)

/** What one invoice is for; a field is only there when invoices are made apart for it. */
type InvoicePlace = Pick<
  Parameters<typeof createInvoice>[1],
  'payable_by_type' | 'payable_by_id' | 'location_id' | 'role_id' | 'cost_center' | 'month'
>

interface InvoiceDraft {
  place: InvoicePlace
  components: DeclarationComponent[]
  fees: Fee[]
}

function findPreferences(
  database: Database,
  { invoice_method_id, payable_by }: InvoiceBatch,
  shift: Pick<Shift, 'client_id' | 'location_id' | 'role_id'>,
): Partial<InvoicePreferences> {
  const method = database.find('invoiceMethods', invoice_method_id)
  if (payable_by === 'Worker') return method?.default_preferences_worker ?? {}
  const own = listInvoicePreferences(database, shift).find(
    (preference) => preference.invoice_method_id === invoice_method_id,
  )
  return own?.preferences ?? method?.default_preferences_client ?? {}
}

/** What a shift or a fee tells of where its amount belongs. */
type Origin = Pick<Fee, 'location_id' | 'role_id' | 'cost_center' | 'date'>

function findPlace(
  database: Database,
  batch: InvoiceBatch,
  payerId: RecordId,
  { location_id, role_id, cost_center, date }: Origin,
): InvoicePlace {
  const work = { client_id: payerId, location_id: location_id ?? 0, role_id: role_id ?? 0 }
  const preferences = findPreferences(database, batch, work)
  return {
    payable_by_type: toModelClass(batch.payable_by),
    payable_by_id: payerId,
    ...(preferences.group_by_location && { location_id }),
    ...(preferences.group_by_role && { role_id }),
    ...(preferences.group_by_month && { month: date?.slice(0, 7) }),
    ...(preferences.group_by_cost_center && {
      cost_center: cost_center || database.find('locations', location_id)?.cost_center,
    }),
  }
}

/** A fee joins an invoice that is for the same, as far as the fee says what it is for. */
function addFee(drafts: InvoiceDraft[], place: InvoicePlace, fee: Fee): void {
  const wanted = Object.entries(place).filter(([, value]) => value)
  const draft = drafts.find((one) => wanted.every(([key, value]) => readField(one.place, key) === value))
  if (draft) draft.fees.push(fee)
  else drafts.push({ place, components: [], fees: [fee] })
}

/** The lines of a batch's shifts that its payer still has to be sent, with their shifts. */
function listOpenLines(database: Database, { payable_by, shift_ids }: TableRecords['invoiceBatches']) {
  const wanted = new Set(shift_ids)
  return listInvoiceableDeclarations(database, payable_by).flatMap(({ shift_id, components }) => {
    const shift = wanted.has(shift_id) ? database.find('shifts', shift_id) : undefined
    return shift ? components.filter(isOpenFor(payable_by)).map((component) => ({ component, shift })) : []
  })
}

type OpenLine = ReturnType<typeof listOpenLines>[number]

function describeBatch(
  database: Database,
  payer: InvoiceBatch['payable_by'],
  lines: readonly OpenLine[],
  fees: readonly Fee[],
) {
  const shiftIds = new Set(lines.map(({ shift }) => shift.id))
  const amounts = [...lines.map(({ component }) => component), ...fees]
  const { total_amount, vat_amount } = sumInvoice(amounts, payer === 'Client')
  return {
    number_of_shifts: shiftIds.size,
    number_of_fees: fees.length,
    ...findPeriod(database, shiftIds),
    total_amount,
    total_vat_amount: vat_amount,
  }
}

function createInvoices(
  context: UserContext,
  batch: InvoiceBatch,
  lines: readonly OpenLine[],
  fees: readonly Fee[],
): string[] {
  const { database } = context.agency
  const drafts = new Map<string, InvoiceDraft>()
  for (const ofShift of Object.values(groupBy(lines, ({ shift }) => shift.id))) {
    const { client_id, worker_id, location_id, role_id, date } = ofShift[0]!.shift
    const payerId = (batch.payable_by === 'Client' ? client_id : worker_id) ?? 0
    const place = findPlace(database, batch, payerId, { location_id, role_id, date })
    const key = JSON.stringify(place)
    const draft = drafts.get(key) ?? { place, components: [], fees: [] }
    draft.components.push(...ofShift.map(({ component }) => component))
    drafts.set(key, draft)
  }
  const all = [...drafts.values()]
  for (const fee of fees) addFee(all, findPlace(database, batch, fee.payable_by_id, fee), fee)
  const made = all.map(({ place, ...contents }) => createInvoice(context, { batch, ...place, ...contents }))
  // each invoice rounds its own VAT
  const total_vat_amount = sumAmounts(made.map(({ vat_amount }) => ({ amount: vat_amount })))
  database.update('invoiceBatches', batch.id, { total_vat_amount })
  const ends = uniq([made[0]?.invoice_number, made.at(-1)?.invoice_number])
  return [`Gemaakte facturen: ${made.length} (${ends.join(' t/m ')}).`]
}

/** For who sends invoices from elsewhere: the lines count as invoiced once they are in the spreadsheet. */
function exportLines(context: UserContext, batch: InvoiceBatch, lines: readonly OpenLine[]): string[] {
  const { database } = context.agency
  const invoiced_at = database.now()
  for (const [id, ofDeclaration] of Object.entries(
    groupBy(lines, ({ component }) => component.declaration_id),
  )) {
    const ids = new Set(ofDeclaration.map(({ component }) => component.id))
    database.update('declarations', Number(id), {
      [batch.payable_by === 'Client' ? 'invoiced_client_at' : 'invoiced_worker_at']: invoiced_at,
      components: database
        .find('declarations', id)
        ?.components.map((component) => (ids.has(component.id) ? { ...component, invoiced_at } : component)),
    })
  }
  const settings = database.find('invoiceMethods', batch.invoice_method_id)?.private_adapter_settings
  const columns: ExportColumn<OpenLine>[] = [
    ...listShiftColumns<OpenLine>(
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
  ]
  if (settings?.add_amount_columns !== false) {
    const { Currency: excelNumberFormat } = excelNumberFormats
    columns.push(
      { header: 'Prijs', accessor: 'component.amount_per_unit', excelNumberFormat },
      { header: 'Bedrag', accessor: 'component.amount', excelNumberFormat },
    )
  }
  const report_file_id = storeReport(context, `factuurbatch-${batch.id}`, columns, lines)
  database.update('invoiceBatches', batch.id, { report_file_id })
  return [`${lines.length} regels staan in het rapport.`]
}

function processBatch(context: UserContext, id: number): BatchOutcome {
  const { database } = context.agency
  const batch = database.find('invoiceBatches', id)
  if (!batch) throw new Error('De batch is er niet meer.')
  // what was approved since then is for a next batch
  const wasDone = batch.report_file_id || database.all('invoices').some((one) => one.invoice_batch_id === id)
  const nothingLeft = ['Er was niets meer te factureren.']
  if (wasDone) return { log: nothingLeft, problems: [] }
  const lines = listOpenLines(database, batch)
  const fees = listInvoiceableFees(database).filter((fee) => batch.fee_ids?.includes(fee.id))
  if (!lines.length && !fees.length) {
    database.update('invoiceBatches', id, describeBatch(database, batch.payable_by, [], []))
    return { log: [], problems: nothingLeft }
  }
  const makesInvoices = database.find('invoiceMethods', batch.invoice_method_id)?.adapter === 'Dovrania'
  const done = describeBatch(database, batch.payable_by, lines, fees)
  database.update('invoiceBatches', id, done)
  const log = makesInvoices ? createInvoices(context, batch, lines, fees) : exportLines(context, batch, lines)
  const leftShifts = (batch.shift_ids?.length ?? 0) - done.number_of_shifts
  const leftFees = (batch.fee_ids?.length ?? 0) - done.number_of_fees
  return {
    log,
    problems: [
      ...(leftShifts ? [`Niet gefactureerd, want dat was intussen al gedaan: ${leftShifts} diensten.`] : []),
      ...(leftFees ? [`Niet gefactureerd, want dat was intussen al gedaan: ${leftFees} kostenposten.`] : []),
    ],
  }
}

/** A shift without a method that exists gets the one that fits now. */
function settleMethod(database: Database, shift: Shift): Shift {
  const worker = database.find('workers', shift.worker_id)
  const joined = { ...joinShift(database, shift), worker: worker && joinWorker(database, worker) }
  const method = findInvoiceMethod(database.all('invoiceMethods'), joined)
  if (!method) throw refuse(422, 'Bij een van de diensten past geen facturatiemethode.')
  if (method.id === shift.invoice_method_id) return shift
  return database.update('shifts', shift.id, { invoice_method_id: method.id })
}

const ids = z.array(z.number()).transform((list) => [...new Set(list)])

const newBatch = z.object({ shift_ids: ids, fee_ids: ids, payable_by: z.enum(['Client', 'Worker']) })

export const invoiceBatchActions: ActionTable = {
  create_invoice_batch: defineAction(['Staff'], newBatch, (request, context) => {
    const { database } = context
    const shifts = request.shift_ids.map((id) => settleMethod(database, requireRecord(context, 'shifts', id)))
    const fees = request.fee_ids.map((id) => requireRecord(context, 'fees', id))
    const [methodId, ...others] = new Set([...shifts, ...fees].map((one) => one.invoice_method_id))
    if (!methodId) throw refuse(422, 'Kies wat je wilt factureren.')
    if (others.length) throw refuse(422, 'Wat je kiest, moet met dezelfde facturatiemethode gaan.')
    if (fees.some(({ payable_by_type }) => payable_by_type !== toModelClass(request.payable_by))) {
      throw refuse(422, 'Deze kosten zijn voor iemand anders.')
    }
    const batch = { ...request, invoice_method_id: methodId, status: 'Created' as const }
    const { id } = database.insert('invoiceBatches', {
      ...batch,
      ...describeBatch(database, request.payable_by, [], []),
    })
    const lines = listOpenLines(database, database.find('invoiceBatches', id)!)
    const openFees = listInvoiceableFees(database).filter((fee) => request.fee_ids.includes(fee.id))
    if (!lines.length && !openFees.length) throw refuse(409, 'Dit is allemaal al gefactureerd.')
    database.update('invoiceBatches', id, describeBatch(database, request.payable_by, lines, openFees))
    void runBatch(context, 'invoiceBatches', id, () => processBatch(context, id))
    return json({ data: { id } })
  }),
  process_invoice_batch: defineAction(
    ['Staff'],
    z.object({ invoice_batch_id: z.number(), force: z.boolean() }),
    ({ invoice_batch_id: id }, context) => {
      queueAgain(context.database, 'invoiceBatches', requireRecord(context, 'invoiceBatches', id))
      void runBatch(context, 'invoiceBatches', id, () => processBatch(context, id))
      return undefined
    },
  ),
}
