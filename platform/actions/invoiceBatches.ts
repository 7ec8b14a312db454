import { groupBy } from 'es-toolkit'
import { z } from 'zod'
import { toModelClass } from '@/domain/documents/modelClass'
import type { Fee, InvoiceBatch } from '@/domain/records/finance'
import type { InvoicePreferences } from '@/domain/records/paymentMethods'
import type { Declaration, DeclarationComponent, Shift } from '@/domain/records/shifts'
import { type BatchOutcome, findPeriod, queueAgain, runBatch, storeReport } from '../batchRuns'
import type { Database } from '../database'
import { listInvoicePreferences, sumAmounts, sumInvoice } from '../invoicing'
import { json } from '../server/http/answers'
import { refuse } from '../server/http/refusal'
import type { UserContext } from '../server/http/routing'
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
  shift: Shift,
): Partial<InvoicePreferences> {
  const method = database.find('invoiceMethods', invoice_method_id)
  if (payable_by === 'Worker') return method?.default_preferences_worker ?? {}
  const own = listInvoicePreferences(database, shift).find(
    (preference) => preference.invoice_method_id === invoice_method_id,
  )
  return own?.preferences ?? method?.default_preferences_client ?? {}
}

function placeShift(database: Database, batch: InvoiceBatch, shift: Shift): InvoicePlace {
  const preferences = findPreferences(database, batch, shift)
  return {
    payable_by_type: toModelClass(batch.payable_by),
    payable_by_id: (batch.payable_by === 'Client' ? shift.client_id : shift.worker_id) ?? 0,
    ...(preferences.group_by_location && { location_id: shift.location_id }),
    ...(preferences.group_by_role && { role_id: shift.role_id }),
    ...(preferences.group_by_month && { month: shift.date.slice(0, 7) }),
    ...(preferences.group_by_cost_center && {
      cost_center: database.find('locations', shift.location_id)?.cost_center,
    }),
  }
}

/** A fee joins an invoice to the same payer, if it can one for its own location. */
function addFee(drafts: InvoiceDraft[], fee: Fee): void {
  const { payable_by_type, payable_by_id, location_id } = fee
  const ofPayer = drafts.filter(
    ({ place }) => place.payable_by_type === payable_by_type && place.payable_by_id === payable_by_id,
  )
  const draft =
    ofPayer.find(({ place }) => !place.location_id || place.location_id === location_id) ??
    (location_id ? undefined : ofPayer[0])
  if (draft) draft.fees.push(fee)
  else drafts.push({ place: { payable_by_type, payable_by_id, location_id }, components: [], fees: [fee] })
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
    const place = placeShift(database, batch, ofShift[0]!.shift)
    const key = JSON.stringify(place)
    const draft = drafts.get(key) ?? { place, components: [], fees: [] }
    draft.components.push(...ofShift.map(({ component }) => component))
    drafts.set(key, draft)
  }
  const all = [...drafts.values()]
  for (const fee of fees) addFee(all, fee)
  const made = all.map(({ place, ...contents }) => createInvoice(context, { batch, ...place, ...contents }))
  // each invoice rounds its own VAT
  const total_vat_amount = sumAmounts(made.map(({ vat_amount }) => ({ amount: vat_amount })))
  database.update('invoiceBatches', batch.id, { total_vat_amount })
  return [
    `Gemaakte facturen: ${made.length} (${made[0]?.invoice_number} t/m ${made.at(-1)?.invoice_number}).`,
  ]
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
  const rows = lines.map(({ component, shift }) => [
    shift.date,
    database.find('clients', shift.client_id)?.name ?? '',
    database.find('locations', shift.location_id)?.name ?? '',
    database.find('costComponents', component.cost_component_id)?.title ?? '',
    component.quantity,
    component.amount_per_unit,
    component.amount,
  ])
  const report_file_id = storeReport(context, `factuurbatch-${batch.id}`, [
    ['Datum', 'Klant', 'Locatie', 'Kostencomponent', 'Aantal', 'Prijs', 'Bedrag'],
    ...rows,
  ])
  database.update('invoiceBatches', batch.id, { report_file_id })
  return [`${rows.length} regels staan in het rapport.`]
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

const ids = z.array(z.number()).transform((list) => [...new Set(list)])

const newBatch = z.object({ shift_ids: ids, fee_ids: ids, payable_by: z.enum(['Client', 'Worker']) })

export const invoiceBatchActions: ActionTable = {
  create_invoice_batch: defineAction(['Staff'], newBatch, (request, context) => {
    const { database } = context
    const shifts = request.shift_ids.map((id) => requireRecord(context, 'shifts', id))
    const fees = request.fee_ids.map((id) => requireRecord(context, 'fees', id))
    const [methodId, ...others] = new Set([...shifts, ...fees].map((one) => one.invoice_method_id))
    if (!methodId) throw refuse(422, 'Kies wat je wilt factureren.')
    if (others.length) throw refuse(422, 'Wat je kiest, moet met dezelfde factuurmethode gaan.')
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
