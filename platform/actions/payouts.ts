/*
 * Pays workers for approved declarations, either through invoices that are drawn up for them or by
 * handing their hours to a payroll method, with a report where that applies. Creating a payout
 * checks the shifts, stores the record and starts a batch; the batch then collects the open work,
 * settles it and writes the final totals. The payout_id on a declaration is what ties it to a
 * payout and keeps it out of later ones. Work of workers who send their own invoices only gets a
 * pro forma invoice and stays without that id.
 */
import { groupBy, partition, sumBy } from 'es-toolkit'
import { z } from 'zod'
import { formatPersonName } from '@/core/titles/personName'
import { toModelClass } from '@/domain/documents/modelClass'
import { isExpenseComponent } from '@/domain/enums/costs'
import { roundToCents } from '@/domain/rates/money'
import type { Payout, WorkerInvoice } from '@/domain/records/finance'
import type { PayoutFee, PayoutMethod } from '@/domain/records/paymentMethods'
import type { Declaration, DeclarationComponent } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { type ExportColumn, excelNumberFormats } from '@/shell/dataviews/export/exportColumn'
import { type BatchOutcome, queueAgain, runBatch, storeReport } from '../batchRuns'
import type { Database } from '../database'
import { cancelOut, countShifts, describeSettled, findCostCenter, sumAmounts } from '../invoicing'
import { json } from '../server/http/answers'
import { invalidFields, refuse } from '../server/http/refusal'
import type { UserContext } from '../server/http/routing'
import { listRateColumns, listShiftColumns } from '../shiftColumns'
import type { TableRecords } from '../tables'
import { type ActionTable, defineAction, requireRecord } from './action'
import { createWorkerInvoice, describePaid, isBilledToClient, linkToWorkerInvoice, listPay } from './invoices'

/** Whether a worker is paid on invoices of their own instead of those that are drawn up here. */
const sendsOwnInvoices = (database: Database, method: PayoutMethod | undefined, workerId: number): boolean =>
  Boolean(method?.public_adapter_settings?.allow_opt_out) &&
  !database.find('workers', workerId)?.self_billing_is_enabled

/** Whether it waits for an invoice of the worker's own; not for ever, as workers can change their minds. */
function awaitsOwnInvoice(database: Database, declaration: Declaration): boolean {
  // Work that was never put on an invoice has nothing to wait for.
  if (!declaration.worker_invoice_id) return false
  const invoice = database.find('workerInvoices', declaration.worker_invoice_id)
  // A linked invoice that isn't pro forma, or that can't be found, also keeps the work out of the
  // payable list.
  if (!invoice?.is_pro_forma_invoice) return true
  // For a pro forma invoice the present choice of the worker decides. Once they no longer bill for
  // themselves, or the method no longer allows it, the work becomes payable again.
  const shift = database.find('shifts', declaration.shift_id)
  const method = database.find('payoutMethods', shift?.payout_method_id)
  return sendsOwnInvoices(database, method, declaration.worker_id)
}

/** Approved work that no payout holds; nor does it wait for an invoice of the worker's own. */
export const listPayableDeclarations = (database: Database): Declaration[] =>
  database
    .all('declarations')
    .filter(
      (declaration) =>
        declaration.approved_at &&
        !declaration.payout_id &&
        listPay([declaration]).length > 0 &&
        !awaitsOwnInvoice(database, declaration),
    )

/**
 * Looks the work up anew each time, from the payable declarations of the chosen shifts. The method
 * is compared again, as a shift can have got another one since the payout was made.
 */
function listOpenWork(database: Database, { payout_method_id, shift_ids }: TableRecords['payouts']) {
  const wanted = new Set(shift_ids)
  return listPayableDeclarations(database).filter(
    ({ shift_id }) =>
      wanted.has(shift_id) && database.find('shifts', shift_id)?.payout_method_id === payout_method_id,
  )
}

const nameOf = (database: Database, workerId: number): string =>
  formatPersonName(database.find('users', database.find('workers', workerId)?.user_id))

/** Surcharges come on top of the same hours. */
const sumHours = (database: Database, declarations: readonly Declaration[]): number =>
  sumBy(
    declarations.flatMap(({ components }) =>
      components.filter(
        (component) => database.find('costComponents', component.cost_component_id)?.type === 'SalaryBase',
      ),
    ),
    ({ quantity }) => quantity,
  )

const listWages = (database: Database, declaration: Declaration): DeclarationComponent[] =>
  listPay([declaration]).filter(({ cost_component_id }) => {
    // A line whose cost component can't be found counts as wages, so that its amount doesn't drop
    // out of the sums.
    const cost = database.find('costComponents', cost_component_id)
    return !cost || !isExpenseComponent(cost)
  })

/**
 * What the agency charges a worker for drawing up an invoice; it goes on the next invoice to the worker. On a
 * credit nothing is charged, but a share of what was earned is given back.
 */
function chargeFee(
  database: Database,
  invoice: WorkerInvoice,
  declarations: readonly Declaration[],
  { title, unit, value_type, value, invoice_method_id, vat_rate, fee_category }: PayoutFee,
): void {
  // Without an invoice method the fee has nowhere to be charged, so it is skipped.
  if (!invoice_method_id) return
  const isShare = value_type === 'Percentage'
  // A share, or a fee for each invoice, is counted once. A fixed fee of 0.25 for each hour over 8
  // hours gives a quantity of 8 and an amount of 2.00.
  const quantity = isShare || unit === 'Invoice' ? 1 : sumHours(database, declarations)
  // what is charged for hours leaves the expenses out
  const earned =
    unit === 'Hour'
      ? sumAmounts(declarations.flatMap((one) => listWages(database, one)))
      : invoice.total_amount
  // A share of 2.5 percent of 200 earned becomes one unit of 5.00. Rounding happens here and again
  // on the product, so both stored amounts are in whole cents.
  const amount_per_unit = isShare ? roundToCents((earned * value) / 100) : value
  const amount = roundToCents(quantity * amount_per_unit)
  // Nothing is stored for a fee of zero, nor for a positive fee on an invoice of zero or less. On
  // a credit of 100 a share of 2 percent comes to -2.00, which does pass and so gives the worker
  // money back.
  if (!amount || (amount > 0 && invoice.total_amount <= 0)) return
  database.insert('fees', {
    payable_by_type: toModelClass('Worker'),
    payable_by_id: invoice.worker_id,
    category: fee_category ?? 'Other',
    invoice_method_id,
    title,
    description: `Factuur ${invoice.invoice_number}`,
    quantity,
    amount_per_unit,
    amount,
    vat_rate,
    date: invoice.invoice_date,
    worker_invoice_id: invoice.id,
  })
}

/** A correction goes with what it corrects, wherever new work belongs. */
function findCostCenterOf(database: Database, { is_correction, shift_id }: Declaration) {
  // The last declaration of the same shift that has an invoice is taken as the one being
  // corrected.
  const earlier = is_correction
    ? database.all('declarations').findLast((one) => one.shift_id === shift_id && one.worker_invoice_id)
    : undefined
  // The shift decides when there is no earlier invoice, or when that invoice has an empty cost
  // center.
  const shift = database.find('shifts', shift_id)
  return (
    database.find('workerInvoices', earlier?.worker_invoice_id)?.cost_center ||
    (shift && findCostCenter(database, shift))
  )
}

/** What an invoice of a worker is for; a field is only there when invoices are made apart for it. */
function findInvoicePlace(database: Database, method: PayoutMethod, declaration: Declaration) {
  const { client_id, shift_id } = declaration
  const { default_preferences: preferences } = method
  const { location_id, role_id, date } = database.find('shifts', shift_id) ?? {}
  // Work billed to the client is always split by client and location. For work billed to the
  // agency the location only counts when the preferences ask for it.
  const isForClient = isBilledToClient(declaration)
  return {
    payable_by: isForClient ? ('Client' as const) : ('Tenant' as const),
    // each location pays its own
    ...(isForClient && { client_id }),
    ...((isForClient || preferences?.group_by_location) && { location_id }),
    ...(preferences?.group_by_role && { role_id }),
    ...(preferences?.group_by_month && { month: date?.slice(0, 7) }),
    ...(preferences?.group_by_cost_center && { cost_center: findCostCenterOf(database, declaration) }),
  }
}

/** Draws up the workers' invoices; who sends one of their own gets an example, and is paid once that is there. */
function billForWorkers(
  context: UserContext,
  payout: Payout,
  method: PayoutMethod,
  declarations: readonly Declaration[],
): string[] {
  const { database } = context.agency
  // From here on the payable list no longer includes these declarations.
  const markPaid = (paid: readonly Declaration[]) => {
    for (const { id } of paid) database.update('declarations', id, { payout_id: payout.id })
  }
  // work that was taken back before its worker was paid
  const [settled, earned] = partition(
    Object.values(groupBy(declarations, ({ shift_id }) => shift_id)),
    (ofShift) => cancelOut(listPay(ofShift), false),
  )
  // Work that cancels out gets no invoice, but the payout still has to hold it, or it would remain
  // open.
  markPaid(settled.flat())
  linkToWorkerInvoice(context, settled.flat(), null)
  const placeOf = (declaration: Declaration) => findInvoicePlace(database, method, declaration)
  // The worker and the place together form the key, written as text so that equal places compare
  // as equal. When invoices are split by month, shifts of one worker on 2024-05-31 and 2024-06-01
  // get the months 2024-05 and 2024-06, and so two invoices.
  const byInvoice = groupBy(earned.flat(), (one) => JSON.stringify([one.worker_id, placeOf(one)]))
  const log = Object.values(byInvoice).map((own) => {
    // A group has at least one declaration, and all of them share worker and place, so the first
    // can speak for the rest.
    const first = own[0]!
    const isOwnBiller = sendsOwnInvoices(database, method, first.worker_id)
    const { payable_by, client_id, location_id, cost_center } = placeOf(first)
    const invoice = createWorkerInvoice(context, {
      ...{ payout, declarations: own, worker_id: first.worker_id, client_id, location_id, cost_center },
      payable_by,
      is_pro_forma_invoice: isOwnBiller,
    })
    const name = nameOf(database, first.worker_id)
    // Returning before markPaid leaves this work without a payout, and no fee is charged for a pro
    // forma invoice.
    if (isOwnBiller) return `Pro-formafactuur voor ${name}: wordt betaald na een eigen factuur.`
    markPaid(own)
    // The fees need the finished invoice, as they use its total, number and date.
    for (const fee of method.payout_fees) chargeFee(database, invoice, own, fee)
    return `Factuur ${invoice.invoice_number} van ${name} is gemaakt.`
  })
  return settled.length ? [...log, describeSettled(settled.length)] : log
}

/** Wages are taxed, and expenses aren't: each kind that was declared has a column of its own. */
function listExpenseColumns(
  database: Database,
  declarations: readonly Declaration[],
): ExportColumn<Declaration>[] {
  const amountOf = (declaration: Declaration, id: RecordId) =>
    sumAmounts(listPay([declaration]).filter(({ cost_component_id }) => cost_component_id === id))
  // A column only appears when at least one declaration has an amount for that expense, so the
  // report shows no empty kinds.
  return database
    .all('costComponents')
    .filter((cost) => isExpenseComponent(cost) && declarations.some((one) => amountOf(one, cost.id)))
    .map(({ id, title }) => ({
      header: title,
      accessor: (declaration) => amountOf(declaration, id),
      excelNumberFormat: excelNumberFormats.Currency,
    }))
}

/** Hands the hours over to whoever pays the wages. */
function exportPay(
  context: UserContext,
  payout: Payout,
  method: PayoutMethod,
  declarations: readonly Declaration[],
): string[] {
  const { database } = context.agency
  // When a report is made again, the declarations already carry this id and the update changes
  // nothing.
  for (const { id } of declarations) database.update('declarations', id, { payout_id: payout.id })
  // Other methods than a spreadsheet stop here, unless the payout already has a report: that one
  // is made again whatever the method is.
  if (method.adapter !== 'Spreadsheet' && !payout.report_file_id)
    return [`${declarations.length} declaraties zijn verstuurd.`]
  const settings = method.private_adapter_settings
  const shiftOf = ({ shift_id }: Declaration) => database.find('shifts', shift_id)
  const columns: ExportColumn<Declaration>[] = [
    ...listShiftColumns<Declaration>(context, settings, ['date', 'worker.full_name'], shiftOf),
    { header: 'Uren', accessor: (declaration) => sumHours(database, [declaration]) },
    ...listRateColumns<Declaration>(database, settings, 'worker_additional_rates', (declaration) => ({
      shift: shiftOf(declaration),
      lines: listWages(database, declaration),
    })),
  ]
  // Only an explicit false turns these columns off; a missing setting counts as on.
  const showsExpenses = settings?.add_expense_columns !== false
  // With 100.00 in wages and 4.60 in expenses, the wage column shows 100.00 and the expense has
  // its own 4.60. Without expense columns there is a single amount of 104.60.
  if (settings?.add_amount_columns !== false) {
    const { Currency: excelNumberFormat } = excelNumberFormats
    // who adds up the columns pays no expense twice
    columns.push(
      showsExpenses
        ? { header: 'Loon', accessor: (one) => sumAmounts(listWages(database, one)), excelNumberFormat }
        : { header: 'Bedrag', accessor: (one) => sumAmounts(listPay([one])), excelNumberFormat },
    )
  }
  if (showsExpenses) columns.push(...listExpenseColumns(database, declarations))
  const report_file_id = storeReport(context, `uitbetaling-${payout.id}`, columns, declarations)
  // The stored file id is also what allows process_payout to run again for a payout that is done.
  database.update('payouts', payout.id, { report_file_id })
  return [`${declarations.length} declaraties staan in het rapport.`]
}

/**
 * A payout doesn't keep a list of its declarations; it is found through the payout_id on each of
 * them.
 */
const listPaid = (database: Database, payoutId: number): Declaration[] =>
  database.all('declarations').filter(({ payout_id }) => payout_id === payoutId)

/**
 * Does the work of a batch, both the first time and when it is queued again. It reads the payout
 * and its method afresh, as either can have changed or gone since the request.
 */
function processPayout(context: UserContext, id: number): BatchOutcome {
  const { database } = context.agency
  const payout = database.find('payouts', id)
  const method = database.find('payoutMethods', payout?.payout_method_id)
  if (!payout || !method) throw new Error('De uitbetaling of de methode is er niet meer.')
  // Declarations that this payout already holds go first. A second run then reports on the same
  // work, and doesn't pick up what was approved in the meantime.
  const done = listPaid(database, id)
  const work = done.length ? done : listOpenWork(database, payout)
  // Another payout can have taken all the work while this one was waiting; the totals then go back
  // to those of an empty payout.
  if (!work.length) {
    database.update('payouts', id, describePaid(database, []))
    return { log: [], problems: ['Er was niets meer te betalen.'] }
  }
  // Invoices are only drawn up while the payout holds no work yet, so a second run can't bill the
  // same declarations twice.
  const settle = method.adapter === 'SelfBilling' && !done.length ? billForWorkers : exportPay
  const log = settle(context, payout, method, work)
  // without the work for which only an example was made
  database.update('payouts', id, describePaid(database, listPaid(database, id)))
  // Counts shifts and not declarations, as a shift can have several. With 5 shifts chosen and work
  // found for 3 of them, 2 are reported as not paid.
  const left = (payout.shift_ids?.length ?? 0) - new Set(work.map(({ shift_id }) => shift_id)).size
  return {
    log,
    problems: left ? [`Niet betaald, want dat was intussen al gedaan: ${countShifts(left)}.`] : [],
  }
}

const newPayout = z.object({
  payout_method_id: z.number('Kies een methode.'),
  shift_ids: z.array(z.number()).transform((ids) => [...new Set(ids)]),
})

export const payoutActions: ActionTable = {
  create_payout: defineAction(['Staff'], newPayout, (request, context) => {
    const { database } = context
    const method = requireRecord(context, 'payoutMethods', request.payout_method_id)
    const shifts = request.shift_ids.map((id) => requireRecord(context, 'shifts', id))
    // A payout has one method, so a single shift with another one refuses the request before
    // anything is stored.
    if (shifts.some(({ payout_method_id }) => payout_method_id !== method.id)) {
      throw invalidFields({ payout_method_id: 'Een van de diensten wordt anders betaald.' })
    }
    const payout = database.insert('payouts', {
      ...request,
      status: 'Created',
      ...describePaid(database, []),
    })
    // The record has to exist first, as the open work is looked up from its shifts and method.
    const work = listOpenWork(database, payout)
    if (!work.length) throw refuse(409, 'Dit is allemaal al betaald.')
    // These totals are provisional: the batch replaces them with what it really paid.
    database.update('payouts', payout.id, describePaid(database, work))
    // The batch isn't waited for, so the answer only tells which payout was made, not how it went.
    void runBatch(context, 'payouts', payout.id, () => processPayout(context, payout.id))
    return json({ data: { id: payout.id } })
  }),
  process_payout: defineAction(
    ['Staff'],
    z.object({ payout_id: z.number(), force: z.boolean() }),
    ({ payout_id: id }, context) => {
      const { database } = context
      const payout = requireRecord(context, 'payouts', id)
      // A payout for workers who all bill for themselves holds no declarations, as none of them
      // was marked as paid. Its invoices are therefore looked at too, or they would be made a
      // second time.
      const isDone =
        listPaid(database, id).length > 0 ||
        database.all('workerInvoices').some((one) => one.payout_id === id)
      // what was approved since then is for a next payout: only a report can be made anew
      if (isDone && !payout.report_file_id) return undefined
      queueAgain(database, 'payouts', payout)
      void runBatch(context, 'payouts', id, () => processPayout(context, id))
      return undefined
    },
  ),
}
