/*
 * Turns approved declarations into the financial records of the demo, one week at a time, and ends
 * with a bank batch and two open fees. addFinance groups the declarations by the Monday of their
 * shift and hands each group to processWeek. There addInvoices and addPayouts each return a map
 * keyed by the declaration object itself, and the ids found in those maps are written back to the
 * declarations. Parents are inserted before their children, because an invoice needs the id of its
 * batch and a worker's invoice that of its payout. The bank batch looks up worker invoices in the
 * database, so it has to follow the weeks.
 */
import { groupBy } from 'es-toolkit'
import type { Invoice, Payout, WorkerInvoice } from '@/domain/records/finance'
import type { DeclarationComponent } from '@/domain/records/shifts'
import type { ApiDate, ApiDateTime } from '@/domain/records/values'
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
} from '../../invoicing'
import { writeSepaFile } from '../../sepaFile'
import { modelClassOf } from '../../tables'
import { settingsOf } from '../../tenantSettings'
import { addDays, atTime, weekday } from '../calendar'
import { type Demo, rewrite } from '../demo'
import { addFile, addPdf } from '../files'
import type { DemoStaff } from '../people/staff'
import type { DemoMethods } from './costs'
import type { DemoDeclaration } from './declarations'

interface FinanceSetup {
  methods: DemoMethods
  staff: DemoStaff
}

interface Week {
  monday: ApiDate
  /** When its hours were invoiced and paid: the Tuesday after. */
  processedAt: ApiDateTime
  /**
   * At least one, since groupBy makes a group only for an entry it has seen. addInvoice relies on
   * this when it reads the first.
   */
  declarations: DemoDeclaration[]
}

/**
 * Has the fields of an invoice line, so that it can be summed beside the components, and is spread
 * into the fee record as well. That keeps the invoice and the fee at the same amount.
 */
const weeklyFee = { title: 'Administratiekosten', amount: 15, vat_rate: 'High' } as const
type WeeklyFee = typeof weeklyFee

const listLines = (
  declarations: readonly DemoDeclaration[],
  counts: (component: DeclarationComponent) => boolean,
): DeclarationComponent[] => declarations.flatMap(({ record }) => record.components.filter(counts))

/**
 * Runs from Monday through Sunday, both included, hence 6 days and not 7. The invoice batch and
 * the payouts of a week share it.
 */
const periodOf = (week: Week) => ({
  created_at: week.processedAt,
  updated_at: week.processedAt,
  from_date: week.monday,
  through_date: addDays(week.monday, 6),
})

/**
 * This test and the next read different fields, so one component can be both billed to the client
 * and paid to the worker.
 */
const isForClient = ({ payable_by }: DeclarationComponent) => payable_by === 'Client'
const isForWorker = ({ payable_to_worker }: DeclarationComponent) => payable_to_worker

/**
 * Expects declarations of one location and at least one of them. The fees count in the totals and
 * are printed, but their own records are left to addFee, which needs the id of this invoice.
 */
function addInvoice(
  demo: Demo,
  { methods }: FinanceSetup,
  week: Week,
  batchId: number,
  declarations: readonly DemoDeclaration[],
  fees: readonly WeeklyFee[],
): Invoice {
  const { database, name, random, today } = demo
  // The first declaration speaks for all, as the caller has grouped them by location.
  const { location } = declarations[0]!.shift
  const { client } = location
  const date = week.processedAt.slice(0, 10)
  const components = listLines(declarations, isForClient)
  const settings = methods.invoices.private_adapter_settings
  // Built before the insert because the title, the PDF and the record all take their number, dates
  // and amounts from it.
  const invoice = {
    invoice_number: nextInvoiceNumber(database, settings?.invoice_number_prefix, date),
    invoice_date: date,
    due_date: addDays(date, 30),
    ...sumInvoice([...components, ...fees], true),
    location_id: location.id,
    cost_center: location.record.cost_center,
  }
  // Dates written year first sort correctly as text. Past its due date an invoice has a chance of
  // 85% to be paid, otherwise 30%; one that is due today still counts among the latter.
  const isPaid = random.chance(invoice.due_date < today ? 0.85 : 0.3)
  const hasFailed = random.chance(0.03)
  const from = { name, ...settings?.tenant_sender_information }
  const to = findClientAsPayer(database, client.id, location.id)
  const text = { invoice, from, to, settings, components, fees, isForClient: true }
  const number = invoice.invoice_number
  // A failure concerns the PDF alone: the invoice keeps its number and amounts and is still
  // inserted, with an error message and no file.
  const file = hasFailed
    ? null
    : addPdf(demo, number, titleInvoice(invoice), writeInvoiceLines(database, text))
  return database.insert('invoices', {
    created_at: week.processedAt,
    updated_at: week.processedAt,
    ...invoice,
    payable_by_type: modelClassOf('clients'),
    payable_by_id: client.id,
    invoice_batch_id: batchId,
    file_id: file?.id ?? null,
    file_status: hasFailed ? 'Failed' : 'Completed',
    error_message: hasFailed ? 'Het logo kon niet worden gelezen' : null,
    paid_at: isPaid ? atTime(addDays(date, 1), '12:00') : null,
  })
}

/** An invoice for each location; the first of them also has the fee for administration. */
function addInvoices(demo: Demo, setup: FinanceSetup, week: Week): Map<DemoDeclaration, Invoice> {
  const { database } = demo
  const { methods } = setup
  // Sums the whole week as if it were one invoice. The VAT found this way is provisional and is
  // replaced once the separate invoices exist.
  const total = sumInvoice([...listLines(week.declarations, isForClient), weeklyFee], true)
  // Declarations can share a shift, so the Set counts each shift once.
  const batch = database.insert('invoiceBatches', {
    ...periodOf(week),
    invoice_method_id: methods.invoices.id,
    payable_by: 'Client',
    status: 'Completed',
    number_of_shifts: new Set(week.declarations.map(({ record }) => record.shift_id)).size,
    number_of_fees: 1,
    total_amount: total.total_amount,
    total_vat_amount: total.vat_amount,
    adapter_log: 'Alle facturen zijn gemaakt.',
    invoiced_lines: listLines(week.declarations, isForClient).map(({ id }) => id),
  })
  // Holds an entry for each declaration, so an invoice for several declarations occurs several
  // times among the values.
  const invoices = new Map<DemoDeclaration, Invoice>()
  const byLocation = groupBy(week.declarations, ({ shift }) => shift.location.id)
  for (const declarations of Object.values(byLocation)) {
    // The map is empty in the first round alone, as each round adds at least one declaration. So
    // the week's fee is charged once, in line with the single fee in the batch.
    const fees = invoices.size === 0 ? [weeklyFee] : []
    const invoice = addInvoice(demo, setup, week, batch.id, declarations, fees)
    for (const declaration of declarations) invoices.set(declaration, invoice)
    if (fees.length) addFee(demo, methods, invoice)
  }
  // each invoice rounds its own VAT
  const vat = [...new Set(invoices.values())].map(({ vat_amount }) => ({ amount: vat_amount }))
  // Two invoices with 0.004 of VAT each round to 0.00, while their sum of 0.008 would round to
  // 0.01, so the batch adds up the rounded amounts. The Set keeps an invoice with three
  // declarations from being counted three times.
  rewrite(demo, 'invoiceBatches', batch, { total_vat_amount: sumAmounts(vat) })
  return invoices
}

/**
 * Copies client, location, date and batch from the invoice, so that the fee can't disagree with
 * it. The quantity is 1, which makes the price per unit equal to the amount.
 */
function addFee({ database }: Demo, methods: DemoMethods, invoice: Invoice): void {
  database.insert('fees', {
    created_at: invoice.created_at,
    updated_at: invoice.updated_at,
    payable_by_type: invoice.payable_by_type,
    payable_by_id: invoice.payable_by_id,
    category: 'AdministrationCosts',
    invoice_method_id: methods.invoices.id,
    ...weeklyFee,
    quantity: 1,
    amount_per_unit: weeklyFee.amount,
    location_id: invoice.location_id,
    date: invoice.invoice_date,
    invoice_batch_id: invoice.invoice_batch_id,
    invoice_id: invoice.id,
  })
}

/** Who sends invoices of their own gets an example, and is paid once theirs is there. */
function addWorkerInvoice(
  demo: Demo,
  week: Week,
  payout: Payout,
  declarations: readonly DemoDeclaration[],
): WorkerInvoice {
  const { database, name } = demo
  // The caller groups by worker, so the first declaration identifies the sender of the invoice.
  const { worker } = declarations[0]!
  const date = week.processedAt.slice(0, 10)
  const components = listLines(declarations, isForWorker)
  // The invoice is pro forma exactly when self-billing is off for the worker. The same object goes
  // to the numbering and into the record, so both see the same choice.
  const payee = { worker_id: worker.id, is_pro_forma_invoice: !worker.record.self_billing_is_enabled }
  const invoice = {
    ...payee,
    invoice_number: nextWorkerInvoiceNumber(database, payee, date),
    invoice_date: date,
    due_date: addDays(date, 14),
    ...sumInvoice(components, false),
  }
  const settings = database.find('payoutMethods', payout.payout_method_id)?.private_adapter_settings
  const from = findWorkerAsSender(database, worker.id)
  const to = findAgencyAsPayer(database, name)
  const text = { invoice, from, to, settings, components, isForClient: false }
  const number = invoice.invoice_number
  // Starts unpaid. addBankBatch fills in the payment later for the invoices that its bank file
  // covers.
  return database.insert('workerInvoices', {
    created_at: week.processedAt,
    updated_at: week.processedAt,
    payout_id: payout.id,
    ...invoice,
    payable_by: 'Tenant',
    is_manual_upload: false,
    paid_at: null,
    file_id: addPdf(demo, number, titleInvoice(invoice), writeInvoiceLines(database, text)).id,
    file_status: 'Completed',
  })
}

/**
 * Without a worker invoice for employees. With one, its pro forma flag decides in processWeek
 * whether the declaration is linked to the payout.
 */
interface Payment {
  payout: Payout
  workerInvoice?: WorkerInvoice
}

/** A payout for employees and one for the self-employed, who also get an invoice drawn up. */
function addPayouts(demo: Demo, { methods }: FinanceSetup, week: Week): Map<DemoDeclaration, Payment> {
  const payments = new Map<DemoDeclaration, Payment>()
  // Declarations with another payout method get no entry in the map, and processWeek then writes
  // null for both ids. A method without declarations in this week gets no payout.
  for (const method of [methods.salaried, methods.selfEmployed]) {
    const paid = week.declarations.filter(({ shift }) => shift.record.payout_method_id === method.id)
    if (!paid.length) continue
    // who sends invoices of their own is paid on those
    const settled = paid.filter(
      ({ worker }) => method !== methods.selfEmployed || worker.record.self_billing_is_enabled,
    )
    // Counts and sums the settled declarations only. If one of three self-employed workers has
    // self-billing off, the payout covers the other two. If it is off for all three, the payout is
    // still made, over an empty list, because their invoices refer to it.
    const payout = demo.database.insert('payouts', {
      ...periodOf(week),
      payout_method_id: method.id,
      status: 'Completed',
      number_of_shifts: new Set(settled.map(({ record }) => record.shift_id)).size,
      total_amount: sumAmounts(listLines(settled, isForWorker)),
    })
    // Goes through all declarations of the method and not just the settled ones, so that workers
    // with a pro forma invoice get their document and their entry too.
    for (const declarations of Object.values(groupBy(paid, ({ worker }) => worker.id))) {
      const workerInvoice =
        method === methods.selfEmployed ? addWorkerInvoice(demo, week, payout, declarations) : undefined
      for (const declaration of declarations) payments.set(declaration, { payout, workerInvoice })
    }
  }
  return payments
}

/**
 * Both maps must be complete before the declarations are rewritten, since each declaration takes
 * ids from the two of them.
 */
function processWeek(demo: Demo, setup: FinanceSetup, week: Week): void {
  const invoices = addInvoices(demo, setup, week)
  const payments = addPayouts(demo, setup, week)
  for (const declaration of week.declarations) {
    const { record } = declaration
    const payment = payments.get(declaration)
    // An employee's declaration gets a payout and no worker invoice. With self-billing it gets
    // both, and with a pro forma invoice it gets the invoice while the payout stays null.
    rewrite(demo, 'declarations', record, {
      updated_at: week.processedAt,
      invoiced_client_at: week.processedAt,
      payout_id: payment?.workerInvoice?.is_pro_forma_invoice ? null : (payment?.payout.id ?? null),
      worker_invoice_id: payment?.workerInvoice?.id ?? null,
      components: record.components.map((component) => ({
        ...component,
        invoiced_at: week.processedAt,
        invoice_id: invoices.get(declaration)?.id ?? null,
      })),
    })
  }
}

/**
 * Makes one transaction for each invoice, with the amount including VAT. The list of client
 * invoices stays empty because the money goes to workers.
 */
function drawUpBankFile(
  { database, name }: Demo,
  invoices: readonly WorkerInvoice[],
  createdAt: ApiDateTime,
): Uint8Array {
  // The default in the destructuring covers undefined but not null, which is why the IBAN gets
  // another fallback below.
  const { debtor_iban = '' } = settingsOf(database, 'Salary')
  const file = writeSepaFile({
    reference: 'BATCH-1',
    createdAt,
    debtor: { name, iban: debtor_iban ?? '' },
    transactions: invoices.map((invoice) => {
      // A worker who is not found, or has no bank details, yields empty texts here instead of an
      // exception.
      const worker = database.find('workers', invoice.worker_id)
      return {
        iban: worker?.iban ?? '',
        iban_name: worker?.iban_account_holder ?? '',
        description: `Factuur ${invoice.invoice_number}`,
        invoice_ids: [],
        worker_invoice_ids: [invoice.id],
        amount: invoice.total_amount_including_vat,
      }
    }),
  })
  return Buffer.from(file)
}

/** Pays the invoices of the first processed week with one bank file. */
function addBankBatch(demo: Demo, { staff }: FinanceSetup): void {
  const { database } = demo
  // The first worker invoice serves only to find the payout. Without self-employed work in the
  // processed weeks there is none, and no batch is made.
  const [first] = database.all('workerInvoices')
  if (!first) return
  // A shared payout means the same week and the same payout method. Pro forma invoices are left
  // out and stay unpaid.
  const paid = database
    .all('workerInvoices')
    .filter(({ is_pro_forma_invoice, payout_id }) => payout_id === first.payout_id && !is_pro_forma_invoice)
  // The morning after the invoice date; the batch, its bank file and the paid invoices all carry
  // this moment.
  const at = atTime(addDays(first.invoice_date, 1), '09:30')
  const batch = database.insert('bankTransactionBatches', {
    created_at: at,
    updated_at: at,
    type: 'SepaBatch',
    file_id: addFile(demo, 'betaalbatch-1.xml', 'application/xml', drawUpBankFile(demo, paid, at)).id,
    created_by_user_id: staff.planner.id,
    worker_invoice_ids: paid.map(({ id }) => id),
    number_of_worker_invoices: paid.length,
    number_of_invoices: 0,
    total_amount: sumAmounts(paid.map((invoice) => ({ amount: invoice.total_amount_including_vat }))),
  })
  // Comes after the insert because each invoice refers to the id of the batch.
  for (const invoice of paid) {
    rewrite(demo, 'workerInvoices', invoice, { paid_at: at, bank_transaction_batch_id: batch.id })
  }
}

/** What staff have noted for the next invoices. */
function addOpenFees(
  { database, today }: Demo,
  methods: DemoMethods,
  { shift, worker }: DemoDeclaration,
): void {
  // Shared by both fees. Neither gets an invoice or a batch, and that is what sets them apart from
  // the weekly fee.
  const fee = { invoice_method_id: methods.invoices.id, quantity: 1, vat_rate: 'High', date: today } as const
  const { client } = shift.location
  database.insert('fees', {
    ...fee,
    payable_by_type: modelClassOf('clients'),
    payable_by_id: client.id,
    location_id: shift.location.id,
    category: 'Mediation',
    title: 'Werving vaste medewerker',
    description: 'Afgesproken met de locatiemanager',
    amount_per_unit: 950,
    amount: 950,
  })
  // Replaces the shared quantity of 1: 2 pieces at 17.50 make 35. The amount is written out, not
  // computed, so change the three together.
  database.insert('fees', {
    ...fee,
    payable_by_type: modelClassOf('workers'),
    payable_by_id: worker.id,
    category: 'Other',
    title: 'Bedrijfskleding',
    quantity: 2,
    amount_per_unit: 17.5,
    amount: 35,
  })
}

/** Invoices and pays the approved hours of all weeks but the last two. */
export function addFinance(demo: Demo, setup: FinanceSetup, declarations: readonly DemoDeclaration[]): void {
  const { today } = demo
  // Counts back to day 1 of the week: a Wednesday is day 3 and goes back 1 - 3 = -2 days, a Monday
  // stays where it is.
  const mondayOf = ({ shift }: DemoDeclaration) => addDays(shift.record.date, 1 - weekday(shift.record.date))
  // Processing falls 8 days after the Monday, so a Monday at least 15 days back puts it at least 7
  // days in the past. The payment dates, one day later, are then past as well. Declarations
  // without approval are skipped whatever their age.
  const settled = declarations.filter(
    (declaration) => declaration.record.approved_at && mondayOf(declaration) <= addDays(today, -15),
  )
  // Keys that are dates keep the order in which they were added, so the weeks are processed in the
  // order in which the declarations first mention them.
  for (const [monday, ofWeek] of Object.entries(groupBy(settled, mondayOf))) {
    processWeek(demo, setup, {
      monday,
      processedAt: atTime(addDays(monday, 8), '07:00'),
      declarations: ofWeek,
    })
  }
  addBankBatch(demo, setup)
  // Borrows a client, location and worker from the first settled declaration. Without one there
  // are no open fees.
  if (settled[0]) addOpenFees(demo, setup.methods, settled[0])
}
