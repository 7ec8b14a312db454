/*
 * Checks how approved hours become payouts, invoices and fees, from the request of a staff member
 * to the stored records and files. Most tests follow one path: addMethods creates the cost
 * component and the methods, addWork declares a shift, and settle runs the batch and waits until
 * it ends. After that the test compares records in the database, or reads a report from the
 * contents of the agency. The order matters, as addWork refers to records by the ids that
 * addMethods brings about.
 */
import { expect, test, vi } from 'vitest'
import type { Declaration } from '@/domain/records/shifts'
import { findInvoiceMethodId } from '../invoicing'
import { plainShift, setUpTestPlatform, shiftOn } from '../testPlatform'

// a batch takes its time between two steps, for pages that follow it
vi.mock('node:timers/promises', () => ({ setTimeout: () => new Promise((resolve) => setImmediate(resolve)) }))

/**
 * Tests refer to records by id 1 and compare whole tables, so each counts on starting from the
 * same data.
 */
const platform = setUpTestPlatform()

const find = (table: 'payouts' | 'invoiceBatches', id: number) => platform.database.find(table, id)!

/**
 * Starts a batch as a staff member and returns its id once it has ended. A refusal is thrown with
 * the message of the answer, which lets tests expect a refusal by its text.
 */
async function settle(action: 'create_payout' | 'create_invoice_batch', body: object): Promise<number> {
  const { body: answer, status } = await platform.act('sanne', action, body)
  if (status !== 200) throw new Error(answer.message)
  const table = action === 'create_payout' ? 'payouts' : 'invoiceBatches'
  // The answer arrives while the batch still runs, so its status is polled for at most 5 seconds.
  // A batch that failed ends the wait too; a test that cares has to look at the status or the
  // totals itself.
  await vi.waitFor(() => expect(find(table, answer.data.id).status).toMatch(/^(Completed|Failed)/), 5000)
  return answer.data.id
}

/** Approved work of an hour, which the worker earns and the client pays. */
function addWork(amount: number, shift: object = {}): Declaration {
  const { database } = platform
  const worked = { ...plainShift, ...shiftOn('2024-06-03'), status: 'Declared' as const, worker_id: 1 }
  // The given fields come last, so a test can replace the worker, the location or the date. The
  // worker is read back from the inserted shift, to give the declaration the same one.
  const { id: shift_id, worker_id } = database.insert('shifts', { ...worked, payout_method_id: 1, ...shift })
  // One number serves as the id of the declaration and of its line. Tests that add a second line
  // must therefore choose another id for it.
  const id = database.all('declarations').length + 1
  // The line has quantity 1, so the price of one equals the amount. The declared times stay on 3
  // June, also when the shift itself is given another date.
  return database.insert('declarations', {
    ...{ id, shift_id, worker_id: worker_id!, client_id: 1, is_correction: false, is_disputed: false },
    shift_attributes: { ...shiftOn('2024-06-03'), hours_breaktime: 0 } as never,
    approved_at: '2024-06-04 10:00:00',
    components: [
      {
        ...{ id, declaration_id: id, cost_component_id: 1, quantity: 1, amount_per_unit: amount, amount },
        ...{ vat_rate: 'High', payable_by: 'Client', invoiceable_by: 'Tenant', payable_to_worker: true },
      },
    ],
  })
}

/** A later declaration of the same shift, for another amount. */
function correct({ components: [line], created_at, updated_at, ...declared }: Declaration, amount: number) {
  // The amount is the difference and not the new total: correcting 100 by -100 leaves nothing. The
  // approval is copied along, so the correction can be settled at once, while the timestamps of
  // the original are left out.
  const { database } = platform
  const id = database.all('declarations').length + 1
  const correction = { ...line!, id, declaration_id: id, quantity: -1, amount }
  database.insert('declarations', { ...declared, id, is_correction: true, components: [correction] })
}

/**
 * Creates a cost component, an invoice method and a payout method. The tests count on these being
 * number 1 in their tables, so calling this after a test's own inserts there would shift the ids.
 */
function addMethods() {
  const { database } = platform
  database.insert('costComponents', { title: 'Loon', type: 'SalaryBase' } as never)
  // Clients get separate invoices by cost centre and by month unless preferences of their own say
  // otherwise.
  const preferences = { group_by_cost_center: true, group_by_month: true }
  database.insert('invoiceMethods', {
    ...{ title: 'Facturen', adapter: 'Dovrania', sort_order: 1 },
    default_preferences_client: preferences as never,
  })
  // A fixed 5 for every invoice to a worker, itself to be billed by invoice method 1.
  const fee = { title: 'Administratie', unit: 'Invoice', value_type: 'Amount', value: 5, vat_rate: 'High' }
  database.insert('payoutMethods', {
    ...{ title: 'Self-billing', adapter: 'SelfBilling', labor_relation: 'SelfEmployed' },
    ...{ tenant_is_cashier: true, public_adapter_settings: { allow_opt_out: true } },
    payout_fees: [{ ...fee, invoice_method_id: 1 } as never],
  })
}

test('work that waits for an own invoice is not paid, until its worker changes to self-billing', async () => {
  addMethods()
  const { database } = platform
  const { id, shift_id } = addWork(100)
  const request = { payout_method_id: 1, shift_ids: [shift_id] }
  // The worker hasn't turned on self-billing yet. The payout completes without any shift in it,
  // and the same request is refused afterwards.
  const first = await settle('create_payout', request)
  expect(find('payouts', first)).toMatchObject({ number_of_shifts: 0, total_amount: 0 })
  await expect(settle('create_payout', request)).rejects.toThrow('al betaald')

  database.update('workers', 1, { self_billing_is_enabled: true })
  // With self-billing turned on, the very same request is accepted and pays the full 100.
  const second = await settle('create_payout', request)
  expect(find('payouts', second)).toMatchObject({ number_of_shifts: 1, total_amount: 100 })
  expect(database.find('declarations', id)?.payout_id).toBe(second)

  // nothing is left of the first one but its example
  const [example] = database.all('workerInvoices')
  expect(example).toMatchObject({ total_amount: 0, vat_amount: 0 })
  // Deleting the example also removes the first payout, which had no other work, so the second
  // alone remains.
  await platform.act('sanne', 'delete_worker_invoice', { invoice_id: example?.id })
  expect(database.all('payouts').map((payout) => payout.id)).toEqual([second])
})

test('an example no longer asks for the hours of a shift that is deleted', async () => {
  addMethods()
  // Both shifts are on the example at first, together 140.
  const [kept, deleted] = [addWork(100), addWork(40)]
  await settle('create_payout', { payout_method_id: 1, shift_ids: [kept.shift_id, deleted.shift_id] })
  platform.agencies[0]!.accounts.get(1)!.isAdministrator = true
  await platform.act('sanne', 'force_delete_shift', { id: deleted.shift_id })
  // The example is made up again from the remaining shift: 100, with 21% VAT on that.
  expect(platform.database.all('workerInvoices')).toMatchObject([
    { is_pro_forma_invoice: true, total_amount: 100, vat_amount: 21 },
  ])
})

test('whoever was to pay for declared hours still pays, after the method has changed', async () => {
  addMethods()
  const { database } = platform
  database.update('workers', 1, { self_billing_is_enabled: true })
  const { shift_id } = addWork(100)
  const toClient = addWork(50)
  // These hours are for the worker to invoice, to the client, where the other shift is billed
  // through the agency.
  database.update('declarations', toClient.id, {
    components: toClient.components.map((line) => ({ ...line, invoiceable_by: 'Worker' as const })),
  })
  // Comes after the declarations, so that the method and the declared lines disagree about who
  // pays.
  database.update('payoutMethods', 1, { tenant_is_cashier: false })
  await settle('create_payout', { payout_method_id: 1, shift_ids: [shift_id, toClient.shift_id] })
  const bills = database
    .all('workerInvoices')
    .map(({ payable_by, total_amount }) => [payable_by, total_amount])
  // The lines decide: the first 100 still falls to the agency, and the 50 to the client.
  expect(bills).toEqual([
    ['Tenant', 100],
    ['Client', 50],
  ])
})

test('what a client pays its workers itself is not up to the agency, also on an invoice of their own', async () => {
  addMethods()
  const { database } = platform
  const work = [addWork(100), addWork(50), addWork(20)]
  // The first declaration keeps the agency as the one who invoices; the other two pass to the
  // worker.
  for (const { id, components } of work.slice(1)) {
    const lines = components.map((line) => ({ ...line, invoiceable_by: 'Worker' as const }))
    database.update('declarations', id, { components: lines })
  }
  const { id: file_id } = database.insert('files', { name: 'factuur.pdf' } as never)
  // Registers an uploaded invoice for the given declarations and returns the last worker invoice,
  // the one just made. The amounts are the same whatever the declarations add up to, since the
  // test is about who pays.
  const send = async (invoice_number: string, ...own: Declaration[]) => {
    const amounts = { total_amount: 100, vat_amount: 21 }
    const sent = { worker_id: 1, file_id, invoice_number, invoice_date: '2024-06-10', is_paid: false }
    const declaration_ids = own.map(({ id }) => id)
    const body = { ...sent, ...amounts, declaration_ids }
    expect((await platform.act('sanne', 'create_payout_for_uploaded_worker_invoice', body)).status).toBe(200)
    return database.all('workerInvoices').at(-1)
  }
  expect(await send('1', work[0]!)).toMatchObject({ payable_by: 'Tenant' })
  const toClient = { payable_by: 'Client', client_id: 1, location_id: 1 }
  // Two declarations for the same client and location fit on one invoice, which then names both.
  expect(await send('2', ...work.slice(1))).toMatchObject(toClient)
})

// The share is 2%. Per hour it is taken from the wages of 100 and comes to 2; per invoice the
// expense of 50 counts as well, and 2% of 150 is 3.
test.each([
  ['Hour', 2],
  ['Invoice', 3],
])('a share that is charged per %s comes to %d: expenses are no hours', async (unit, amount) => {
  addMethods()
  const { database } = platform
  database.update('workers', 1, { self_billing_is_enabled: true })
  const [fee] = database.find('payoutMethods', 1)!.payout_fees
  const share = { ...fee!, unit, value_type: 'Percentage', value: 2 }
  database.update('payoutMethods', 1, { payout_fees: [share as never] })
  const { id: cost_component_id } = database.insert('costComponents', {
    title: 'Trein',
    type: 'Expenses',
  } as never)
  const { id, shift_id, components } = addWork(100)
  // Copies the wage line with another component and amount, and with an id of its own, because
  // lines are told apart by it.
  const expense = { ...components[0]!, id: id + 1, cost_component_id, amount: 50 }
  database.update('declarations', id, { components: [...components, expense] })
  await settle('create_payout', { payout_method_id: 1, shift_ids: [shift_id] })
  expect(database.all('fees')).toMatchObject([{ amount }])
})

test('an invoice that is deleted takes its fee along, but never while it is paid', async () => {
  addMethods()
  const { database } = platform
  database.update('workers', 1, { self_billing_is_enabled: true })
  const { shift_id } = addWork(100)
  const request = { payout_method_id: 1, shift_ids: [shift_id] }
  const pay = async () => {
    await settle('create_payout', request)
    return database.all('workerInvoices').at(-1)!.id
  }
  const remove = (invoice_id: number) => platform.act('sanne', 'delete_worker_invoice', { invoice_id })
  // A sum, so a fee that is gone and a fee that is set off by its opposite both come to 0.
  const owed = () => database.all('fees').reduce((sum, { amount }) => sum + amount, 0)

  const first = await pay()
  await platform.act('sanne', 'mark_worker_invoices_as_paid', { worker_invoice_ids: [first] })
  // A paid invoice is refused with a conflict; once it is marked as unpaid again the same request
  // succeeds, and its fee goes with it.
  expect((await remove(first)).status).toBe(409)
  await platform.act('sanne', 'mark_worker_invoices_as_unpaid', { worker_invoice_ids: [first] })
  expect((await remove(first)).status).toBe(200)
  expect(owed()).toBe(0)

  const second = await pay()
  expect(owed()).toBe(5)
  // Bills the fee of 5 to the worker first, so that the deletion below meets a fee that is already
  // on an invoice.
  await settle('create_invoice_batch', {
    ...{ shift_ids: [], payable_by: 'Worker' },
    fee_ids: database.all('fees').map(({ id }) => id),
  })
  // what the worker was charged comes back
  await remove(second)
  expect(owed()).toBe(0)
  // Even a forced deletion of the worker is refused now, with a message that counts one open cost
  // item.
  const gone = await platform.act('sanne', 'delete_worker', { id: 1, force_delete: true })
  expect(gone).toMatchObject({ status: 409, body: { message: expect.stringContaining('1 kostenpost') } })

  // taking back pay costs nothing
  const credit = addWork(-40)
  // A payout of -40 adds no fee, so the sum stays at 0.
  await settle('create_payout', { payout_method_id: 1, shift_ids: [credit.shift_id] })
  expect(owed()).toBe(0)
})

test('the invoices of each worker are numbered without gaps; examples take no number', async () => {
  addMethods()
  const { database } = platform
  // A prefix for each worker shows in the numbers whose series is counted.
  for (const id of [1, 2]) database.update('workers', id, { invoice_number_prefix: `W${id}-` })
  // Adds new work for the worker and pays it. Without self-billing the result is an example, with
  // it a real invoice.
  const pay = async (worker_id: number, self_billing_is_enabled: boolean) => {
    database.update('workers', worker_id, { self_billing_is_enabled })
    await settle('create_payout', { payout_method_id: 1, shift_ids: [addWork(100, { worker_id }).shift_id] })
  }
  await pay(1, false)
  await pay(1, true)
  await pay(2, true)
  await pay(1, true)
  const last = database.all('workerInvoices').at(-1)!
  await platform.act('sanne', 'delete_worker_invoice', { invoice_id: last.id })
  await pay(1, true)
  // Reads the changes since 0 because these still hold the deleted invoice, so five rounds give
  // five numbers.
  const numbers = database.changedSince('workerInvoices', 0).map(({ invoice_number }) => invoice_number)
  // The example has a series under PF, so the first real invoice of worker 1 still gets 00001.
  // Worker 2 counts apart, and the number 00002 of the deleted invoice isn't given out again: the
  // next is 00003.
  expect(numbers).toEqual(['PF-W1-202400001', 'W1-202400001', 'W2-202400001', 'W1-202400002', 'W1-202400003'])
})

test('workers get an invoice apart for each location and month, where the method says so', async () => {
  addMethods()
  const { database } = platform
  database.update('workers', 1, { self_billing_is_enabled: true })
  // These preferences are on the payout method, so they hold for workers without any setting of
  // their own.
  database.update('payoutMethods', 1, {
    default_preferences: { group_by_location: true, group_by_month: true } as never,
  })
  const { id: location_id } = database.insert('locations', { client_id: 1, name: 'Hal' })
  // Two shifts share a place and a month, the third is elsewhere and the fourth is in May.
  const work = [{}, {}, { location_id }, shiftOn('2024-05-31')].map((shift) => addWork(50, shift))
  await settle('create_payout', { payout_method_id: 1, shift_ids: work.map(({ shift_id }) => shift_id) })
  const made = database.all('workerInvoices').map((one) => [one.location_id, one.total_amount])
  // The first two are added up to 100. The shift of 31 May is at location 1 as well, but gets its
  // own invoice for its month.
  expect(made).toEqual([
    [1, 100],
    [location_id, 50],
    [1, 50],
  ])
})

test('work that was taken back before anyone was billed or paid needs no invoice, nor a fee', async () => {
  addMethods()
  const { database } = platform
  database.update('workers', 1, { self_billing_is_enabled: true })
  const work = addWork(100, { invoice_method_id: 1 })
  // Takes back the full 100 before any batch has run, so both batches below find a total of 0.
  correct(work, -100)
  const bill = { shift_ids: [work.shift_id], fee_ids: [], payable_by: 'Client' }
  const pay = { shift_ids: [work.shift_id], payout_method_id: 1 }
  const outcomes = [
    find('invoiceBatches', await settle('create_invoice_batch', bill)),
    find('payouts', await settle('create_payout', pay)),
  ]
  // Both batches complete normally, although there is nothing to put on an invoice.
  expect(outcomes).toMatchObject([1, 2].map(() => ({ status: 'Completed', total_amount: 0 })))
  for (const table of ['invoices', 'workerInvoices', 'fees'] as const) expect(database.all(table)).toEqual([])
  // The work still counts as settled, so asking again is refused for the bill as well as for the
  // payout.
  await expect(settle('create_invoice_batch', bill)).rejects.toThrow('al gefactureerd')
  await expect(settle('create_payout', pay)).rejects.toThrow('al betaald')
})

test.each(['create_invoice_batch', 'create_payout'] as const)(
  'hours are for the cost centre of their job, and a correction for that of what it corrects (%s)',
  async (action) => {
    addMethods()
    const { database } = platform
    database.update('workers', 1, { self_billing_is_enabled: true })
    database.update('payoutMethods', 1, { default_preferences: { group_by_cost_center: true } as never })
    database.update('locations', 1, { cost_center: 'Hal' })
    const { id: job_id } = database.insert('jobs', { title: 'Feest', cost_center: 'Feest' } as never)
    // The first shift has a job with a cost centre; the second has none and falls back to that of
    // its location.
    const work = [{ job_id }, {}].map((shift) => addWork(50, { ...shift, invoice_method_id: 1 }))
    const shift_ids = work.map(({ shift_id }) => shift_id)
    const fields =
      action === 'create_payout' ? { payout_method_id: 1 } : { fee_ids: [], payable_by: 'Client' }
    await settle(action, { shift_ids, ...fields })
    // Changes both sources after the first batch. A correction that looked up its cost centre anew
    // would no longer find Feest or Hal.
    database.update('locations', 1, { cost_center: 'Kantoor' })
    database.update('jobs', job_id, { cost_center: null })
    for (const one of work) correct(one, -10)
    await settle(action, { shift_ids, ...fields })
    // Reads both tables, so the same check serves the batch and the payout.
    const made = [...database.all('invoices'), ...database.all('workerInvoices')]
    const sums = made.map((one) => `${one.cost_center} ${one.total_amount}`)
    // The corrections of -10 follow their originals to Feest and Hal, although the location now
    // says Kantoor and the job says nothing.
    expect(sums).toEqual(['Feest 50', 'Hal 50', 'Feest -10', 'Hal -10'])
  },
)

test('an invoice names its cost centre, or that of each line where they differ', async () => {
  const { agencies, database } = platform
  // A method without preferences, so shifts of different cost centres can share an invoice.
  database.insert('invoiceMethods', { title: 'Facturen', adapter: 'Dovrania', sort_order: 1 })
  database.update('locations', 1, { cost_center: 'Hal' })
  const { id: job_id } = database.insert('jobs', { title: 'Feest', cost_center: 'Feest' } as never)
  // Bills the given shifts together and returns the text of the invoice that was made last.
  const readInvoice = async (...shifts: object[]) => {
    const work = shifts.map((shift) => addWork(50, { ...shift, invoice_method_id: 1 }))
    const shift_ids = work.map(({ shift_id }) => shift_id)
    await settle('create_invoice_batch', { shift_ids, fee_ids: [], payable_by: 'Client' })
    const { id } = database.all('invoices').at(-1)!
    // The file is made apart from the batch and has a status of its own, so waiting for the batch
    // isn't enough.
    await vi.waitFor(() => expect(database.find('invoices', id)?.file_status).toBe('Completed'), 5000)
    return new TextDecoder().decode(agencies[0]!.contents.get(database.find('invoices', id)!.file_id!))
  }
  expect(await readInvoice({ job_id })).toContain('Kostenplaats Feest')
  // The second shift takes the cost centre of the location. With two on one invoice each line
  // names its own, and the heading with a single one is gone.
  const mixed = await readInvoice({ job_id }, {})
  for (const costCenter of ['Feest', 'Hal']) expect(mixed).toContain(`uur, ${costCenter})`)
  expect(mixed).not.toContain('Kostenplaats')
})

test('fees join the invoice of their own cost centre and month', async () => {
  addMethods()
  const { database } = platform
  database.update('locations', 1, { cost_center: 'A' })
  const other = database.insert('locations', { client_id: 1, name: 'Hal', cost_center: 'B' })
  // One shift for cost centre A and one for B, both in June, so there are invoices that fees can
  // join.
  const work = [{}, { location_id: other.id }].map((shift) => addWork(50, { ...shift, invoice_method_id: 1 }))
  const addFee = (fields: object) =>
    database.insert('fees', {
      ...{ payable_by_type: 'App\\Models\\Client', payable_by_id: 1, invoice_method_id: 1, title: 'Kosten' },
      ...{ category: 'Other', quantity: 1, amount_per_unit: 1, amount: 1, vat_rate: 'High' },
      ...fields,
    })
  // The first fee gets B through its location, the second names B itself but is dated in May, and
  // the third has no place, cost centre or date.
  const fees = [
    addFee({ location_id: other.id, date: '2024-06-09' }),
    addFee({ cost_center: 'B', date: '2024-05-09' }),
    addFee({}),
  ]
  await settle('create_invoice_batch', {
    shift_ids: work.map(({ shift_id }) => shift_id),
    fee_ids: fees.map(({ id }) => id),
    payable_by: 'Client',
  })
  // Goes from each fee to the invoice it ended up on, in the order in which the fees were added.
  const places = fees.map(({ id }) => {
    const { cost_center, month } = database.find('invoices', database.find('fees', id)?.invoice_id)!
    return [cost_center, month]
  })
  // No work was done in May, so the second fee gets an invoice of its own. The third goes to A in
  // June.
  expect(places).toEqual([
    ['B', '2024-06'],
    ['B', '2024-05'],
    ['A', '2024-06'],
  ])
})

test('a fee without a location joins the invoice of the only one that its client has preferences for', async () => {
  addMethods()
  const { database } = platform
  // Splits invoices by location, which would set a fee without one apart from the hours if the
  // preferences didn't name a single location.
  database.insert('clientInvoicePreferences', {
    ...{ client_id: 1, invoice_method_id: 1, location_ids: [1], sort_order: 1 },
    preferences: { group_by_location: true } as never,
  })
  const { id } = database.insert('fees', {
    ...{ payable_by_type: 'App\\Models\\Client', payable_by_id: 1, invoice_method_id: 1, title: 'Kosten' },
    ...{
      category: 'Other',
      quantity: 1,
      amount_per_unit: 1,
      amount: 1,
      vat_rate: 'High',
      date: '2024-06-09',
    },
  })
  const { shift_id } = addWork(50, { invoice_method_id: 1 })
  await settle('create_invoice_batch', { shift_ids: [shift_id], fee_ids: [id], payable_by: 'Client' })
  // One invoice holds the hours and the fee: 50 + 1 = 51.
  expect(database.all('invoices').map(({ total_amount }) => total_amount)).toEqual([51])
})

test('hours without a method that exists are invoiced by the first whose conditions they meet', async () => {
  const { database } = platform
  // A filter that holds for shifts at a location of this name.
  const at = (name: string) => ({
    q: [{ key: 'location.name', type: 'Text', operator: '=', value: name } as const],
  })
  database.update('locations', 1, { name: 'Hal' })
  // Kas comes first in the order but doesn't match the location, so the choice must fall on the
  // second method.
  const [, forHall] = ['Kas', 'Hal'].map((name, index) =>
    database.insert('invoiceMethods', {
      ...{ title: name, adapter: 'Dovrania', sort_order: index, shift_filter: at(name) },
    }),
  )
  // One shift has no method and the other refers to number 99, which doesn't exist; both are to be
  // treated alike.
  const work = [null, 99].map((invoice_method_id) => addWork(50, { invoice_method_id }))
  const request = {
    shift_ids: work.map(({ shift_id }) => shift_id),
    ...{ fee_ids: [], payable_by: 'Client' },
  }
  const batch = await settle('create_invoice_batch', request)
  expect(find('invoiceBatches', batch)).toMatchObject({
    ...{ invoice_method_id: forHall?.id, number_of_shifts: 2, total_amount: 100 },
  })
  expect(findInvoiceMethodId(database, plainShift)).toBe(forHall?.id)
  // Now neither filter matches, and the batch is refused instead of falling back to some method.
  database.update('locations', 1, { name: 'Loods' })
  const { shift_id } = addWork(50)
  await expect(settle('create_invoice_batch', { ...request, shift_ids: [shift_id] })).rejects.toThrow(
    'past geen facturatiemethode',
  )
})

test.each([
  ['invoiceBatches', 'process_invoice_batch'],
  ['payouts', 'process_payout'],
] as const)(
  'a report of %s that is made anew has other columns, and the same work',
  async (table, process) => {
    addMethods()
    const { agencies, database } = platform
    const isPayout = table === 'payouts'
    // Replaces the settings of the method with a spreadsheet of just these columns, without the
    // columns for amounts and expenses.
    const choose = (columns: string[]) =>
      database.update(isPayout ? 'payoutMethods' : 'invoiceMethods', 1, {
        adapter: 'Spreadsheet',
        private_adapter_settings: { columns, add_amount_columns: false, add_expense_columns: false },
      } as never)
    // The log is read along with the text, to show that a new report leaves it as it was.
    const read = (id: number) => {
      const { report_file_id, adapter_log } = find(table, id)
      return { log: adapter_log, text: new TextDecoder().decode(agencies[0]!.contents.get(report_file_id!)) }
    }
    choose(['date'])
    const work = addWork(50, { invoice_method_id: 1 })
    const id = await settle(isPayout ? 'create_payout' : 'create_invoice_batch', {
      shift_ids: [work.shift_id],
      ...(isPayout ? { payout_method_id: 1 } : { fee_ids: [], payable_by: 'Client' }),
    })
    const first = read(id)
    choose(['id'])
    // Adds a correction after the first run, to show that running again doesn't pull in later
    // work.
    correct(work, -10)
    // Runs the existing batch again by its id; force is given because it has already completed.
    await platform.act('sanne', process, { [isPayout ? 'payout_id' : 'invoice_batch_id']: id, force: true })
    await vi.waitFor(() => expect(find(table, id).status).toBe('Completed'), 5000)
    const second = read(id)
    expect(second.log).toBe(first.log)
    // The expected text is the first report with the heading and the value of its one column
    // replaced. An extra row for the correction of -10 would make it differ.
    expect(second.text).toBe(first.text.replace('Datum', '#').replace('03/06/2024', String(work.shift_id)))
  },
)

test('a spreadsheet has the chosen columns, and runs nothing', async () => {
  addMethods()
  const { agencies, database } = platform
  database.update('clients', 1, { name: '=1+1' })
  // Without a name of its own, the location is shown by the name of its client.
  database.update('locations', 1, { name: null })
  const columns = ['location.name', 'worker.user.last_name', 'date']
  database.insert('invoiceMethods', {
    ...{ title: 'Export', adapter: 'Spreadsheet', sort_order: 2 },
    private_adapter_settings: { columns },
  })
  // Number 2 is the spreadsheet method added above, as addMethods made number 1.
  const { shift_id } = addWork(50, { invoice_method_id: 2 })
  const id = await settle('create_invoice_batch', {
    ...{ shift_ids: [shift_id], fee_ids: [], payable_by: 'Client' },
  })
  const { report_file_id } = find('invoiceBatches', id)
  const text = new TextDecoder().decode(agencies[0]!.contents.get(report_file_id!))
  // The columns for component, quantity, price, amount and VAT follow the chosen ones without
  // being asked for. The apostrophe before "=1+1" makes a spreadsheet take it for text.
  expect(text.trim().split('\r\n')).toEqual([
    'Locatie > Naam;Kandidaat > Gebruiker > Achternaam;Datum;Kostencomponent;Aantal;Prijs;Bedrag;Btw',
    "'=1+1;Jansen;03/06/2024;Loon;1;50,00;50,00;21%",
  ])
})

test('the spreadsheet for the payroll tells wages and expenses apart', async () => {
  addMethods()
  const { agencies, database } = platform
  const expense = database.insert('costComponents', { title: 'Parkeren', type: 'Expenses' } as never)
  database.update('payoutMethods', 1, {
    adapter: 'Spreadsheet',
    private_adapter_settings: { columns: ['date'] },
  })
  const { id, shift_id, components } = addWork(50)
  // The copy keeps quantity 1 from the wage line, so counting it as time would make 2 hours.
  const paid = { ...components[0]!, id: 9, cost_component_id: expense.id, amount: 4.5 }
  database.update('declarations', id, { components: [...components, paid] })
  const payout = await settle('create_payout', { payout_method_id: 1, shift_ids: [shift_id] })
  const { report_file_id } = find('payouts', payout)
  const text = new TextDecoder().decode(agencies[0]!.contents.get(report_file_id!))
  // The expense gets a column named after its component, and the hours stay at 1.
  expect(text.trim().split('\r\n')).toEqual(['Datum;Uren;Loon;Parkeren', '03/06/2024;1;50,00;4,50'])
})

test('the spreadsheet for the payroll counts the hours at each surcharge', async () => {
  addMethods()
  const { agencies, database } = platform
  const surcharge = database.insert('costComponents', { title: 'Toeslag', type: 'SalarySurcharge' } as never)
  // Supplies the heading for the rate with the key night.
  database.insert('tenantSettings', {
    type: 'Salary',
    settings: { additional_rate_agreement_types: [{ key: 'night', label: 'Nachttarief' }] },
  } as never)
  // The percentages are deliberately out of order; the headings keep the order given here.
  database.update('payoutMethods', 1, {
    adapter: 'Spreadsheet',
    private_adapter_settings: {
      columns: ['date'],
      fixed_percentage_columns: [15, 12.5, 50],
      additional_rate_keys: ['night'],
    },
  })
  const rates = { worker_rate: 15.1, worker_additional_rates: { night: 21 } }
  const { id, shift_id, components } = addWork(15.1, rates)
  // The percentage follows from the price: 15% of 15.10 is 2.265, rounded to 2.27, and 12.5% is
  // 1.8875, rounded to 1.89. Matching has to allow for that rounding.
  const paid = [
    { quantity: 0.5, amount_per_unit: 2.27, amount: 1.14 },
    { quantity: 0.25, amount_per_unit: 2.27, amount: 0.56 },
    { quantity: 0.25, amount_per_unit: 1.89, amount: 0.47 },
  ].map((line, index) => ({ ...components[0]!, ...line, id: 9 + index, cost_component_id: surcharge.id }))
  database.update('declarations', id, { components: [...components, ...paid] })
  const payout = await settle('create_payout', { payout_method_id: 1, shift_ids: [shift_id] })
  const { report_file_id } = find('payouts', payout)
  const text = new TextDecoder().decode(agencies[0]!.contents.get(report_file_id!))
  // At 15% there are 0.5 + 0.25 = 0.75 hours, at 12.5% there is 0.25 and at 50% none. The
  // surcharges add no worked hours, so these stay at 1, but they do count as wages: 15.10 + 1.14 +
  // 0.56 + 0.47 = 17.27.
  expect(text.trim().split('\r\n')).toEqual([
    'Datum;Uren;Uren met 15% toeslag;Uren met 12,5% toeslag;Uren met 50% toeslag;Nachttarief;Loon',
    '03/06/2024;1;0,75;0,25;0;21,00;17,27',
  ])
})
