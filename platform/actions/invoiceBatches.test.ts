/*
 * Follows money from approved hours to invoices, payouts and a bank file, and checks that amounts
 * agree to the cent and that nothing is charged or paid twice. One platform serves the whole run,
 * so the second test works on what the first has left behind. Batches and payouts are still being
 * processed when their request is answered, which is why the tests wait for a final status before
 * reading results. Expected amounts are added up from the declarations in the database and not
 * taken from the answers.
 */
import { sumBy } from 'es-toolkit'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import type { Invoice, WorkerInvoice } from '@/domain/records/finance'
import type { DeclarationComponent } from '@/domain/records/shifts'
import {
  buildSepaProposals,
  sumTransfers,
  toSepaTransaction,
} from '@/features/finance/bank-transactions/sepaProposals'
import { createAgencies } from '../data/agencies'
import type { Database } from '../database'
import { startTestPlatform } from '../testPlatform'

let platform: Awaited<ReturnType<typeof startTestPlatform>>
let database: Database
beforeAll(async () => {
  platform = await startTestPlatform({ seed: ({ now }) => createAgencies({ scale: 1, now }) })
  database = platform.databases[0]!
})
afterAll(() => platform.close())

/**
 * Takes the method and path as one text, such as GET /files/1, and signs in again for each
 * request, so that consecutive calls can come from different people.
 */
async function send(address: string, body?: unknown, name = 'staff', query?: Record<string, string>) {
  const [method, path] = address.split(' ')
  const credentials = { email: `${name}@vlot.example`, password: 'demo1234', device_uuid: 'test' }
  const { body: signedIn } = await platform.send('POST /v1/tenant/1/auth/create_token', { body: credentials })
  return platform.send(`${method} /v1/tenant/1${path}`, { token: signedIn.token, body, query })
}

const readStatus = (table: 'invoiceBatches' | 'payouts', id: number) => database.find(table, id)?.status

/**
 * Failed ends the waiting as well, so a failed run shows up in the checks that follow and not as a
 * timeout. The pattern has no end, so CompletedWithErrors matches too.
 */
const waitUntilDone = (table: 'invoiceBatches' | 'payouts', id: number) =>
  vi.waitFor(() => expect(readStatus(table, id)).toMatch(/^(Completed|Failed)/), 5000)

/**
 * Rounds once, after adding up: 0.1 and 0.2 give 0.30000000000000004, which becomes 30 cents.
 */
const toCents = (lines: readonly { amount: number }[]) =>
  Math.round(sumBy(lines, ({ amount }) => amount) * 100)

/**
 * Looks at approved declarations only; the caller decides which of their lines count.
 */
const listLines = (counts: (line: DeclarationComponent) => boolean) =>
  database
    .all('declarations')
    .filter(({ approved_at }) => approved_at)
    .flatMap(({ components }) => components.filter(counts))

test('approved hours are invoiced to the cent, and only once', async () => {
  const path = '/compositions/declarations/invoiceable_declarations'
  expect((await send(`GET ${path}`, undefined, 'klant')).status).toBe(403)
  const { body } = await send(`GET ${path}`)
  // Has to be read before the batches run, because afterwards these lines have an invoiced_at and
  // the filter would pass them over.
  const open = listLines((line) => !line.invoiced_at && line.payable_by === 'Client')
  const shiftIds = body.data.map((one: { attributes: { shift_id: number } }) => one.attributes.shift_id)
  // The request names no invoice method, so the batch is expected to take over that of the shifts.
  const method = database.find('shifts', shiftIds[0])?.invoice_method_id
  const request = { shift_ids: shiftIds, fee_ids: [], payable_by: 'Client' }

  // two planners press the button at the same time
  const answers = [
    await send('POST /actions/create_invoice_batch', request),
    await send('POST /actions/create_invoice_batch', request),
  ]
  // Both requests are accepted, the second one before anything has waited for the first batch to
  // finish. Which batch gets the hours is settled during processing.
  const [first, second] = answers.map((answer) => answer.body.data.id)
  await waitUntilDone('invoiceBatches', first)
  await waitUntilDone('invoiceBatches', second)

  expect(database.find('invoiceBatches', first)).toMatchObject({
    status: 'Completed',
    invoice_method_id: method,
  })
  // The first batch has taken all the hours, so the second ends with nothing on it and doesn't
  // invoice them again.
  expect(database.find('invoiceBatches', second)).toMatchObject({
    status: 'CompletedWithErrors',
    number_of_shifts: 0,
    total_amount: 0,
  })
  const invoices = database.all('invoices').filter(({ invoice_batch_id }) => invoice_batch_id === first)
  // The invoices together must equal the lines that were open, and the loop below checks the same
  // for each invoice, so that a line on the wrong invoice can't go unnoticed in the total.
  expect(toCents(invoices.map(({ total_amount }) => ({ amount: total_amount })))).toBe(toCents(open))
  expect(toCents(invoices.map(({ vat_amount }) => ({ amount: vat_amount })))).toBe(
    Math.round((database.find('invoiceBatches', first)?.total_vat_amount ?? 0) * 100),
  )
  for (const invoice of invoices) {
    const lines = listLines(({ invoice_id }) => invoice_id === invoice.id)
    expect(toCents(lines)).toBe(Math.round(invoice.total_amount * 100))
  }
  // Now that the hours are known to be invoiced, the same request is refused at once, where the
  // second one above still got a batch.
  expect((await send('POST /actions/create_invoice_batch', request)).status).toBe(409)

  // hours that are corrected afterwards don't come in the place of what the batch invoiced
  const { total_amount } = database.find('invoiceBatches', first)!
  const corrected = database.all('declarations').find(({ shift_id }) => shift_id === shiftIds[0])!
  // Clearing invoiced_at makes the lines look open again. Forcing the batch to run once more must
  // still give the total that was read before the change.
  const components = corrected.components.map((line) => ({ ...line, invoiced_at: null }))
  database.update('declarations', corrected.id, { components })
  expect(
    (await send('POST /actions/process_invoice_batch', { invoice_batch_id: first, force: true })).status,
  ).toBe(200)
  await waitUntilDone('invoiceBatches', first)
  expect(database.find('invoiceBatches', first)).toMatchObject({ status: 'Completed', total_amount })
})

test('workers are paid what was declared, less what they owe, by one bank file', async () => {
  const method = database.all('payoutMethods').find(({ adapter }) => adapter === 'SelfBilling')!
  const { body } = await send('GET /compositions/declarations/payable_declarations')
  // The list may hold shifts with other payout methods, while a payout is created for one method,
  // so the others are dropped.
  const shiftIds = body.data
    .map((one: { attributes: { shift_id: number } }) => one.attributes.shift_id)
    .filter((id: number) => database.find('shifts', id)?.payout_method_id === method.id)
  const payout = await send('POST /actions/create_payout', {
    payout_method_id: method.id,
    shift_ids: shiftIds,
  })
  const payoutId = payout.body.data.id
  await waitUntilDone('payouts', payoutId)
  const paid = database.all('declarations').filter(({ payout_id }) => payout_id === payoutId)
  // Makes sure that the payout really took in declarations.
  expect(paid.length).toBeGreaterThan(0)
  const made = database.all('workerInvoices').filter(({ payout_id }) => payout_id === payoutId)
  for (const invoice of made) {
    // A declaration can also have lines that aren't for the worker; those don't belong in the
    // total of the worker's invoice.
    const lines = database
      .all('declarations')
      .filter(({ worker_invoice_id }) => worker_invoice_id === invoice.id)
      .flatMap(({ components }) => components.filter(({ payable_to_worker }) => payable_to_worker))
    expect(toCents(lines)).toBe(Math.round(invoice.total_amount * 100))
  }

  // the agency's own costs are on an invoice to the worker, which the transfer settles
  const fees = database
    .all('fees')
    .filter((fee) => !fee.invoice_batch_id && fee.payable_by_type.endsWith('Worker'))
  // A batch can consist of fees alone, without any shift.
  const batch = await send('POST /actions/create_invoice_batch', {
    shift_ids: [],
    fee_ids: fees.map(({ id }) => id),
    payable_by: 'Worker',
  })
  await waitUntilDone('invoiceBatches', batch.body.data.id)
  // Serves both kinds of invoice, those of workers and those that the agency sends, since both are
  // settled by filling paid_at.
  const open = (one: Invoice | WorkerInvoice) => !one.paid_at
  const proposals = buildSepaProposals({
    workerInvoices: database
      .all('workerInvoices')
      .filter((one) => open(one) && one.payable_by === 'Tenant' && !one.is_pro_forma_invoice)
      .map((one) => ({ ...one, worker: database.find('workers', one.worker_id) })),
    invoices: database.all('invoices').filter(open),
    // The ampersand and the accent have to be gone from the bank file: the check on Ustrd below
    // accepts only word characters, spaces and hyphens, and ends in cafe.
    describe: (number, discounted) => `Factuur ${number} ${discounted} & café`,
  })
  const transactions = proposals.map(toSepaTransaction)
  // At least one transfer must have an invoice taken off it, because the part about refused
  // transfers looks one up and can't do without it.
  expect(transactions.some(({ invoice_ids }) => invoice_ids.length)).toBe(true)

  const [transaction] = transactions
  // One cent too much is enough for a refusal. Neither this request nor the next may settle
  // anything, as the full list has to be accepted after them.
  const wrong = { transactions: [{ ...transaction, amount: transaction!.amount + 0.01 }] }
  expect((await send('POST /actions/create_sepa_batch', wrong)).status).toBe(422)
  const elsewhere = { transactions: [{ ...transaction, iban: 'NL91ABNA0417164300' }] }
  expect((await send('POST /actions/create_sepa_batch', elsewhere)).status).toBe(409)

  const answer = await send('POST /actions/create_sepa_batch', { transactions })
  const { file_id, total_amount } = answer.body.data.attributes
  const { body: xml } = await send(`GET /files/${file_id}`)
  // Gives the text of each element with this name, in the order of the file. Attributes are
  // allowed for, such as the currency on an amount.
  const readAll = (name: string) =>
    [...xml.matchAll(new RegExp(`<${name}[^>]*>([^<]*)<`, 'g'))].map(([, text]) => text)
  const total = sumTransfers(proposals).toFixed(2)
  expect(total_amount.toFixed(2)).toBe(total)
  // The total and the number of transfers each appear twice in a SEPA file, once in the header of
  // the file and once in the payment block.
  expect(readAll('CtrlSum')).toEqual([total, total])
  expect(readAll('NbOfTxs')).toEqual([String(transactions.length), String(transactions.length)])
  // The separate amounts are added up as well, since a correct total in the header says nothing
  // about the transfers beneath it.
  expect(toCents(readAll('InstdAmt').map((amount) => ({ amount: Number(amount) })))).toBe(
    Math.round(Number(total) * 100),
  )
  expect(readAll('Ustrd')[0]).toMatch(/^Factuur [\w -]+ cafe$/)
  // nobody is paid twice
  expect((await send('POST /actions/create_sepa_batch', { transactions })).status).toBe(409)

  // a transfer that the bank refuses settles nothing, neither what was taken off it
  const { worker_invoice_ids, invoice_ids } = transactions.find((one) => one.invoice_ids.length)!
  // Counts the invoices that were taken off transfers, not the worker invoices. Marking the worker
  // invoices as unpaid must therefore reopen exactly the invoice_ids of that transfer, and marking
  // them as paid must settle them again.
  const countPaid = () => database.all('invoices').filter((one) => !open(one)).length
  const paidByBatch = countPaid()
  await send('POST /actions/mark_worker_invoices_as_unpaid', { worker_invoice_ids })
  expect(countPaid()).toBe(paidByBatch - invoice_ids.length)
  await send('POST /actions/mark_worker_invoices_as_paid', { worker_invoice_ids })
  expect(countPaid()).toBe(paidByBatch)

  // when a later file pays it, it stays on the list of the first
  await send('POST /actions/mark_worker_invoices_as_unpaid', { worker_invoice_ids })
  // Compares the arrays themselves and not their contents. That works because worker_invoice_ids
  // was taken from one of these same transactions, so just that one remains.
  const again = transactions.filter((one) => one.worker_invoice_ids === worker_invoice_ids)
  expect((await send('POST /actions/create_sepa_batch', { transactions: again })).status).toBe(200)
  const { body: first } = await send(
    `GET /resources/bank_transaction_batches/${answer.body.data.id}`,
    undefined,
    'staff',
    { include: 'workerInvoices,invoices' },
  )
  // The first batch must still list one worker invoice for each transfer, including the one that
  // the later batch has paid, along with all invoices that were taken off.
  expect(first.data.relationships.worker_invoices.data).toHaveLength(transactions.length)
  expect(first.data.relationships.invoices.data).toHaveLength(
    transactions.flatMap((one) => one.invoice_ids).length,
  )
})
