/*
 * Checks invoices against a small agency with generated data, which is started anew for each test.
 * Some tests compare stored records or call the functions that sum and write an invoice, without a
 * request. Others send requests with the token of a demo login and then look in the database for
 * what changed. A PDF is made after its request was answered, so the test for it waits until the
 * record points to a new file.
 */
import { getDocument } from 'pdfjs-dist/legacy/build/pdf.mjs'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { formatHours } from '@/core/dates/format'
import { getWorkedHours } from '@/domain/declarations/corrections'
import type { WorkerInvoice } from '@/domain/records/finance'
import type { DeclarationComponent } from '@/domain/records/shifts'
import { formatCurrency } from '@/ui/money'
import type { Agency } from '../agency'
import { createAgencies } from '../data/agencies'
import { demoLogins } from '../data/demoLogins'
import { sumAmounts, sumInvoice, writeInvoiceLines } from '../invoicing'
import { startTestPlatform } from '../testPlatform'

/**
 * Filled again before each test, so changes that one test makes to the database don't reach the
 * next.
 */
let platform: Awaited<ReturnType<typeof startTestPlatform>>
let agency: Agency
let token: string

beforeEach(async () => {
  platform = await startTestPlatform({ seed: ({ now }) => createAgencies({ scale: 'small', now }) })
  agency = platform.agencies[0]!
  const { email, password } = demoLogins[0]!
  const body = { email, password, device_uuid: 'test' }
  // Logs in through the API itself, so the platform has to be running first.
  token = (await platform.send('POST /v1/tenant/1/auth/create_token', { body })).body.token
})
afterEach(() => platform.close())

/**
 * A refusal comes back as an answer too: tests read status 409 and 422 from it.
 */
const run = (action: string, body: object) =>
  platform.send(`POST /v1/tenant/1/actions/${action}`, { token, body })

/**
 * The link is stored on the declaration, so the work of a worker's invoice is found from that
 * side.
 */
const listPaidBy = ({ id }: Pick<WorkerInvoice, 'id'>) =>
  agency.database.all('declarations').filter(({ worker_invoice_id }) => worker_invoice_id === id)

/**
 * Reads the first page only. Pieces of text are joined with a space, so a phrase can have extra
 * white space where one piece ends and the next begins.
 */
async function readPdf(fileId: number | null | undefined): Promise<string> {
  const data = new Uint8Array(agency.contents.get(fileId ?? 0)!)
  const page = await (await getDocument({ data, verbosity: 0 }).promise).getPage(1)
  const { items } = await page.getTextContent()
  return items.map((item) => ('str' in item ? item.str : '')).join(' ')
}

test('every invoice is the sum of what is on it', () => {
  const { database } = agency
  const lines = database.all('declarations').flatMap(({ components }) => components)
  for (const { id, total_amount, invoice_number } of database.all('invoices')) {
    // Lines and fees both carry an invoice_id, so they can be summed as one list.
    const own = [...lines, ...database.all('fees')].filter(({ invoice_id }) => invoice_id === id)
    // The number is on both sides so that a failure shows which invoice is wrong.
    expect([invoice_number, total_amount]).toEqual([invoice_number, sumAmounts(own)])
  }
  for (const invoice of database.all('workerInvoices')) {
    // A declaration can also hold lines that its worker doesn't get, and those don't count towards
    // the worker's invoice.
    const paid = listPaidBy(invoice).flatMap(({ components }) =>
      components.filter(({ payable_to_worker }) => payable_to_worker),
    )
    expect([invoice.invoice_number, invoice.total_amount]).toEqual([invoice.invoice_number, sumAmounts(paid)])
  }
})

test('a fee costs its quantity times its price, to the cent', async () => {
  // 3 × 0.335 is 1.005, exactly half a cent, and 1.01 is expected: the half goes up.
  const body = { title: 'Kopieën', quantity: 3, amount_per_unit: 0.335 }
  await platform.send('POST /v1/tenant/1/resources/fees', { token, body })
  expect(agency.database.all('fees').at(-1)).toMatchObject({ title: 'Kopieën', amount: 1.01 })
})

test('a credit takes back all that was invoiced, VAT included', () => {
  // VAT of 21% over 2.50 is 0.525, which becomes 0.53 and makes 3.03. The credit has to mirror
  // that: rounding -0.525 upwards would give -0.52, leaving a cent with the agency.
  const totals = [2.5, -2.5].map((amount) => sumInvoice([{ amount, vat_rate: 'High' }], true))
  expect(totals.map((one) => one.total_amount_including_vat)).toEqual([3.03, -3.03])
  const dates = { invoice_number: 'F-1', invoice_date: '2024-06-10', due_date: '2024-07-10' }
  // The last line holds the amount asked. For a negative total its label changes and the amount is
  // shown without a minus.
  const asked = totals.map((one) =>
    writeInvoiceLines(agency.database, {
      invoice: { ...one, ...dates },
      from: { name: '' },
      to: { name: '' },
      components: [],
      isForClient: true,
    }).at(-1),
  )
  expect(asked).toEqual([
    ['Te betalen', formatCurrency(3.03)],
    ['Terug te ontvangen', formatCurrency(3.03)],
  ])
})

test('an invoice tells the VAT at each rate', () => {
  // The two fees at the high rate are taken together: 21% over 1.00 is 0.21. The low one gives
  // 0.045, so 0.05, and 1.50 plus 0.26 makes 1.76.
  const fees = (['High', 'Low', 'High'] as const).map((vat_rate) => ({
    title: 'Kosten',
    amount: 0.5,
    vat_rate,
  }))
  const dates = { invoice_number: 'F-1', invoice_date: '2024-06-10', due_date: '2024-07-10' }
  const lines = writeInvoiceLines(agency.database, {
    invoice: { ...sumInvoice(fees, true), ...dates },
    ...{ from: { name: '' }, to: { name: '' }, components: [], fees, isForClient: true },
  })
  expect(lines.slice(-3)).toEqual([
    [`Btw 21% over ${formatCurrency(1)}`, formatCurrency(0.21)],
    [`Btw 9% over ${formatCurrency(0.5)}`, formatCurrency(0.05)],
    ['Te betalen', formatCurrency(1.76)],
  ])
})

test('an invoice for the agency’s part alone tells the hours; one for an expense has none', () => {
  const { database } = agency
  const isTravel = ({ cost_component_id }: DeclarationComponent) =>
    database.find('costComponents', cost_component_id)?.type === 'TravelExpenses'
  // The generated data has to hold such a declaration; without one the test stops here.
  const declaration = database
    .all('declarations')
    .find(({ components, is_correction }) => !is_correction && components.some(isTravel))!
  const hours = formatHours(getWorkedHours(declaration.shift_attributes))
  // Writes an invoice for part of the same declaration, so that the two texts differ only by the
  // lines that were picked.
  const write = (isBilled: (line: DeclarationComponent) => boolean) => {
    const components = declaration.components.filter(isBilled)
    const dates = { invoice_number: 'F-1', invoice_date: '2024-06-10', due_date: '2024-07-10' }
    const invoice = { ...sumInvoice(components, true), ...dates, cost_center: 'KP-1' }
    const party = { name: '' }
    const text = { invoice, from: party, to: party, components, isForClient: true }
    return writeInvoiceLines(database, text).flat().join('\n')
  }
  // The line break after the hours shows that they close the description, with nothing behind
  // them.
  expect(write(({ payable_to_worker }) => !payable_to_worker)).toContain(`, ${hours} uur\n`)
  expect(write(isTravel)).toContain(', onkosten\n')
})

test('an invoice gets a new PDF, with the amounts that it asks for', async () => {
  const { database } = agency
  // Starts from an invoice that has a file, so that a changed file_id proves that a new one was
  // made.
  const invoice = database.all('invoices').find(({ file_status }) => file_status === 'Completed')!
  database.update('clients', invoice.payable_by_id, { billing_address: 'Postbus 12\n3500 AB Utrecht' })
  const { id, private_adapter_settings: settings } = database.all('invoiceMethods')[0]!
  // The term is changed after the invoice was made. The PDF still has to say 30 days: a new file
  // must not alter what was agreed on the invoice.
  database.update('invoiceMethods', id, { private_adapter_settings: { ...settings, due_after_days: 14 } })
  await run('generate_invoice_pdf', { invoice_id: invoice.id, regenerate: true })
  // The answer comes before the PDF, which goes through its queue with short waits.
  await vi.waitFor(() => expect(database.find('invoices', invoice.id)?.file_id).not.toBe(invoice.file_id))
  const { file_id, file_status } = database.find('invoices', invoice.id)!
  expect(file_status).toBe('Completed')
  const text = await readPdf(file_id)
  expect(text).toContain(invoice.invoice_number)
  expect(text).toContain('Postbus 12, 3500 AB Utrecht')
  expect(text).toMatch(/binnen 30 dagen over te maken naar rekeningnummer\s+NL91ABNA0417164300/)
  // The last six characters avoid the separator of thousands: 1234.56 becomes 234,56, which is
  // found whether or not a point is printed before it.
  expect(text).toContain(invoice.total_amount_including_vat.toFixed(2).replace('.', ',').slice(-6))
})

test('the invoice that a worker sends pays the chosen work once, until it is deleted', async () => {
  const { database } = agency
  const { id } = database.all('workerInvoices').at(-1)!
  // Turned into a pro forma invoice, because the invoice that the worker sends takes over the
  // declarations of such an example.
  const example = database.update('workerInvoices', id, { is_pro_forma_invoice: true })
  const declaration_ids = listPaidBy(example).map((one) => one.id)
  // Work with a payout counts as paid and could not be linked to the uploaded invoice.
  for (const declarationId of declaration_ids) {
    database.update('declarations', declarationId, { payout_id: null })
  }
  const file = database.all('files')[0]!
  const { worker_id, total_amount, vat_amount } = example
  const sent = {
    ...{ worker_id, declaration_ids, total_amount, vat_amount },
    ...{ invoice_date: '2024-06-10', is_paid: false, file_id: file.id, invoice_number: '2024-7' },
  }
  const upload = (changes: object = {}) =>
    run('create_payout_for_uploaded_worker_invoice', { ...sent, ...changes })

  // Both fields are reported at once, each with its own message, and the valid upload below still
  // succeeds afterwards.
  expect((await upload({ invoice_number: '', total_amount: null })).body.errors).toEqual({
    invoice_number: [expect.any(String)],
    total_amount: [expect.any(String)],
  })
  expect((await upload()).status).toBe(200)
  const invoice = database.all('workerInvoices').at(-1)!
  expect(invoice).toMatchObject({ is_manual_upload: true, paid_at: null, total_amount })
  expect(database.find('payouts', invoice.payout_id)).toMatchObject({ total_amount, status: 'Completed' })
  expect(listPaidBy(invoice).map((one) => one.id)).toEqual(declaration_ids)
  // The number is new, so this refusal is about the work, which has a payout by now.
  expect((await upload({ invoice_number: '2024-8' })).status).toBe(422)

  const selection = { worker_invoice_ids: [invoice.id] }
  await run('mark_worker_invoices_as_paid', selection)
  expect(database.find('workerInvoices', invoice.id)?.paid_at).toBeTruthy()
  // The example remains as a record, but can't be marked as paid.
  const onExample = await run('mark_worker_invoices_as_paid', { worker_invoice_ids: [example.id] })
  expect(onExample.status).toBe(409)

  // A paid invoice can't be deleted, so it is marked as unpaid first.
  await run('mark_worker_invoices_as_unpaid', selection)
  await run('delete_worker_invoice', { invoice_id: invoice.id })
  expect(database.find('payouts', invoice.payout_id)).toBeUndefined()
  // The same number and the same work are accepted again, so deleting released both.
  expect((await upload()).status).toBe(200)
})
