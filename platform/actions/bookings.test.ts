/*
 * Books shifts through the platform's actions, as staff and as a client, and checks both the
 * answers and what the database holds afterwards. Before each test a new platform is seeded with
 * an open shift for two and two workers who responded to it. The helpers read the shared variables
 * when they are called, so a test can point shiftId at another shift and go on using them. What
 * clients may not see, set or do is tested next to what staff may.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import type { FilterCondition } from '@/core/filter/query'
import { formatPersonName } from '@/core/titles/personName'
import { createAgencies } from '../data/agencies'
import { richText } from '../data/demo'
import { demoLogins } from '../data/demoLogins'
import type { Database } from '../database'
import { sumAmounts } from '../invoicing'
import { startTestPlatform } from '../testPlatform'

let platform: Awaited<ReturnType<typeof startTestPlatform>>
let database: Database

/** An open shift for two at the first client, and two workers who are free to work it. */
let shiftId: number
let workerIds: [number, number]

beforeEach(async () => {
  platform = await startTestPlatform({ seed: ({ now }) => createAgencies({ scale: 'small', now }) })
  database = platform.databases[0]!
  // An existing shift serves as the model, so that the client, location and role of the new one
  // belong together.
  const booked = database
    .all('shifts')
    .find(({ client_id, worker_id }) => client_id === 1 && worker_id === 1)!
  // Both workers need the role of the shift and a completed sign-up. Without these, the checks on
  // roles and accounts would refuse them before a test gets to its own subject.
  const able = database.all('workers').filter(({ role_ids }) => role_ids.includes(booked.role_id))
  const isActive = (userId: number) => database.find('users', userId)?.signup_state === 'Complete'
  const [one, other] = able.filter(({ user_id }) => isActive(user_id)).map(({ id }) => id)
  workerIds = [one!, other!]
  // The id and timestamps are taken off, so that the copy is stored as a record of its own.
  const { id, created_at, updated_at, ...fields } = booked
  // What the model had from its own booking is emptied: worker, placement, rates and payout
  // method. The new shift has two places, so a first booking leaves one open and a second one
  // fills it.
  shiftId = database.insert('shifts', {
    ...fields,
    ...{ status: 'Open', worker_id: null, booking_id: null, placement_id: null, number_of_workers: 2 },
    ...{ worker_rate: null, client_rate: null, payout_method_id: null, labor_relation: null },
    ...{ date: '2024-09-02', starts_at: '2024-09-02 07:00:00', ends_at: '2024-09-02 15:30:00' },
    ...{ flow_preset: 'ClientCanBook', worker_ids_in_concept: [one!, other!] },
  }).id
  // Clients can book just those with an active response. The function is a const further down,
  // which works because this hook runs after the whole module has loaded.
  for (const worker_id of workerIds) respond(worker_id)
})
afterEach(() => platform.close())

const respond = (worker_id: number) =>
  database.insert('optations', { shift_id: shiftId, worker_id, status: 'Active' })

/**
 * Signs in again for each action, with the demo account whose address starts with the given name.
 * Tests can therefore switch between staff and client from one call to the next.
 */
async function act(name: 'staff' | 'klant', action: string, body: unknown) {
  const { email, password } = demoLogins.find((login) => login.email.startsWith(name))!
  const credentials = { email, password, device_uuid: 'test' }
  const { body: signedIn } = await platform.send('POST /v1/tenant/1/auth/create_token', { body: credentials })
  return platform.send(`POST /v1/tenant/1/actions/${action}`, { token: signedIn.token, body })
}

/**
 * Makes one line for the shift and one for the booking per worker, at the location that the shift
 * has at that moment. The rates are added to the shift lines; without them the platform has to
 * find the price itself. An id that is given twice yields two lines, which a later test uses.
 */
const requestFor = (ids: number[], rates: object = {}) => ({
  shifts: ids.map((worker_id) => ({ shift_id: shiftId, worker_id, ...rates })),
  bookings: ids.map((worker_id) => ({
    ...{ worker_id, location_id: database.find('shifts', shiftId)!.location_id },
    ...{ client_contact_user_ids: [], notes_for_worker: 'Tot dan!' },
  })),
})

test('shifts are priced by the rate rules; clients do not learn what workers earn', async () => {
  // A copy of the first worker under a new id and user id, for whom no worker rate can be found.
  const stranger = database.insert('workers', { ...database.find('workers', 1)!, id: 999, user_id: 999 }).id
  const body = { shift_ids: [shiftId], worker_ids: [workerIds[0], stranger] }
  const { body: rates } = await act('staff', 'calculate_shift_rates', body)
  // A pair without a rate gets an error entry of its own, and the other pair is still priced. The
  // answer keeps the order of the workers that were asked for.
  expect(rates).toMatchObject([
    { shiftId, workerId: workerIds[0], state: 'Success', workerRate: { withoutVat: expect.any(Number) } },
    { shiftId, workerId: stranger, state: 'Error', errorCode: expect.stringMatching(/^WorkerRate:/) },
  ])
  const { clientRate, workerRate } = rates[0]
  expect(clientRate.withoutVat).toBeGreaterThan(workerRate.withoutVat)

  const forClient = await act('klant', 'calculate_shift_rates', { ...body, worker_ids: [workerIds[0]] })
  expect(forClient.body).toMatchObject([{ clientRate, mediationIsVisibleForClient: false }])
  // The match above ignores extra fields, so the absence of the worker's rate has to be checked
  // separately.
  expect(forClient.body[0]).not.toHaveProperty('workerRate')
})

test('a booking brings the contract that it still needs, offered for signing', async () => {
  const [worker_id] = workerIds
  const listContracts = () => database.all('contracts').filter((contract) => contract.worker_id === worker_id)
  // With a contract from the seed still there, the booking might not need a new one. Removing them
  // makes sure that the contract found below came from this booking.
  for (const { id } of listContracts()) database.remove('contracts', id)
  const agreed = { worker_rate: 21, client_rate: 30, payout_method_id: 1 }
  expect((await act('staff', 'book_shifts', requestFor([worker_id], agreed))).status).toBe(200)
  const contracts = listContracts()
  expect(contracts).toMatchObject([{ valid_from: '2024-09-02', signing_status: 'Unsigned' }])
  const invitations = database.allWith('contractInvitations', 'contract_id', contracts[0]!.id)
  // Both sides have to sign: the new contract has one invitation for the agency and one for the
  // worker.
  expect(invitations.map(({ party }) => party)).toEqual(['Tenant', 'Worker'])
})

test('a client books a worker at the price of the agency; the other place stays open', async () => {
  // The client sends prices of 0, and further down a placement with a fixed rate of 1. Neither may
  // have an effect: the booked rate has to come out above 10.
  const zero = { worker_rate: 0, worker_vat_rate: 'High', client_rate: 0, client_rate_includes_vat: false }
  const request = requestFor([workerIds[0]], zero)
  const ownRate = { rate_agreement_for_worker: { type: 'Fixed', fixed_rate: 1 } }
  const terms = { placement_type_id: 1, valid_from: '2024-09-02', settings: ownRate, shift_ids: [shiftId] }
  const bookings = request.bookings.map((line) => ({ ...line, placements: [terms] }))
  // Known placements of the worker go, so that this booking has to start one and its settings can
  // be judged.
  for (const { id, worker_id } of database.all('placements')) {
    if (worker_id === workerIds[0]) database.remove('placements', id)
  }
  const { body } = await act('klant', 'book_shifts', { ...request, bookings })
  expect(body.data).toMatchObject([{ type: 'bookings', attributes: { worker_id: workerIds[0] } }])

  // A shift with several places isn't booked itself. The booked place becomes a copy with one
  // worker, and the original goes from 2 places to 1 and keeps the other worker in concept.
  const copy = database.all('shifts').find(({ copy_of_shift_id }) => copy_of_shift_id === shiftId)!
  expect(copy).toMatchObject({
    ...{ status: 'Booked', worker_id: workerIds[0], booking_id: body.data[0].id, number_of_workers: 1 },
    ...{ reason_for_copy: 'MultipleWorkersRequired', worker_ids_in_concept: null },
  })
  expect(copy.worker_rate).toBeGreaterThan(10)
  expect(copy.client_rate).toBeGreaterThan(copy.worker_rate ?? 0)
  expect(database.find('placements', copy.placement_id)).toMatchObject({
    worker_id: workerIds[0],
    client_id: 1,
  })
  // The placement was made by the rules with empty settings, so the fixed rate that the client
  // sent was left out.
  expect(database.find('placements', copy.placement_id)?.settings).toEqual({})
  expect(database.find('shifts', shiftId)).toMatchObject({
    ...{ status: 'Open', number_of_workers: 1, worker_ids_in_concept: [workerIds[1]] },
  })

  // One place is left now, so this time the shift itself is booked and no copy is needed. The
  // rates given by staff are taken over as they are.
  const agreed = { worker_rate: 21, client_rate: 30, payout_method_id: 1 }
  expect((await act('staff', 'book_shifts', requestFor([workerIds[1]], agreed))).status).toBe(200)
  expect(database.find('shifts', shiftId)).toMatchObject({
    status: 'Booked',
    worker_rate: 21,
    client_rate: 30,
  })
  // Both responses point to the original shift, also that of the worker who was booked on the
  // copy. Both are closed for the same reason.
  expect(
    database.all('optations').flatMap((one) => (one.shift_id === shiftId ? one.cancel_reason : [])),
  ).toEqual(['WorkerBooked', 'WorkerBooked'])
})

test('a worker whose later day is chosen first gets one placement, from the first day on', async () => {
  const [worker_id] = workerIds
  // Without placements to continue, the first shift that is handled decides on which day the new
  // one starts.
  for (const placement of database.all('placements')) {
    if (placement.worker_id === worker_id) database.remove('placements', placement.id)
  }
  const { id, ...later } = database.find('shifts', shiftId)!
  const day = { date: '2024-09-01', starts_at: '2024-09-01 07:00:00', ends_at: '2024-09-01 15:30:00' }
  const first = database.insert('shifts', { ...later, ...day })
  database.insert('optations', { shift_id: first.id, worker_id, status: 'Active' })
  const { shifts, bookings } = requestFor([worker_id])
  // The shift of 2 September is put before that of 1 September. A new placement starts on the day
  // of the shift it is made for, so handling them in this order would start it a day too late for
  // the other shift.
  const chosen = [...shifts, { shift_id: first.id, worker_id }]
  expect((await act('klant', 'book_shifts', { shifts: chosen, bookings })).status).toBe(200)
  const placements = database.all('placements').filter((placement) => placement.worker_id === worker_id)
  // A single placement from 1 September shows that the earlier day was handled first and the later
  // one went on with it.
  expect(placements).toMatchObject([{ valid_from: day.date }])
})

test("a worker's next shift at a client is priced by the placement", async () => {
  await act('klant', 'book_shifts', requestFor([workerIds[0]]))
  // The first booking was made on a copy, since the shift had two places. That copy holds the
  // placement that the next shift should continue.
  const { id, created_at, updated_at, ...first } = database
    .all('shifts')
    .find(({ copy_of_shift_id }) => copy_of_shift_id === shiftId)!
  const settings = { rate_agreement_for_worker: { type: 'Fixed', fixed_rate: 33 } } as const
  // A rate of 33 is agreed in the placement after the first booking, so the 33 found below can't
  // have come from the shift that was copied.
  database.update('placements', first.placement_id!, { settings })
  // From here on the helpers work with the new shift. It inherits a single place from the copy, so
  // it will be booked itself and can be found under its own id.
  shiftId = database.insert('shifts', {
    ...first,
    ...{ status: 'Open', worker_id: null, placement_id: null, date: '2024-09-03' },
    ...{ starts_at: '2024-09-03 07:00:00', ends_at: '2024-09-03 15:30:00' },
  }).id
  respond(workerIds[0])
  await act('klant', 'book_shifts', requestFor([workerIds[0]]))
  expect(database.find('shifts', shiftId)).toMatchObject({
    placement_id: first.placement_id,
    worker_rate: 33,
  })
})

test.each([
  ['withdrew', { status: 'Cancelled' }],
  ['responded to other times', { shift_changed_after_optation: true }],
  ['lost the role since', null],
] as const)('a client books nobody who %s; staff may ask anyone', async (_, fields) => {
  // The hook lets the workers respond in order, so the first response is that of the first worker.
  // In the case without fields, the worker loses the roles and the response stays as it was.
  const [first] = database.all('optations').filter(({ shift_id }) => shift_id === shiftId)
  if (fields) database.update('optations', first!.id, fields)
  else database.update('workers', workerIds[0], { role_ids: [] })
  // Both workers are asked for and the second one still qualifies, yet nobody is booked: one
  // lapsed candidate stops the whole request.
  const refused = await act('klant', 'book_shifts', requestFor(workerIds))
  expect(refused).toMatchObject({ status: 422, body: { message: expect.stringContaining('2 september') } })
  expect(database.find('shifts', shiftId)?.status).toBe('Open')
  // The same request passes for staff, for whom the checks on responses and roles are skipped.
  expect((await act('staff', 'book_shifts', requestFor(workerIds, { payout_method_id: 1 }))).status).toBe(200)
})

// The conditions are functions because this table is built when the module loads, while workerIds
// gets its value later, in the hook.
test.each<[what: string, describeCondition: () => FilterCondition]>([
  ['labour relation', () => ({ key: 'labor_relation', type: 'Array', operator: 'IN', values: ['Salaried'] })],
  ['worker', () => ({ key: 'worker.id', type: 'Array', operator: 'IN', values: [workerIds[0]] })],
  ['worker’s papers', () => ({ key: 'worker.documentType:1', type: 'Document', value: true })],
])('how a shift is invoiced may depend on its %s', async (_, describeCondition) => {
  // The sort order of -1 is meant to put this method ahead of the seeded ones, so that it is
  // chosen as soon as its filter matches.
  const { id } = database.insert('invoiceMethods', {
    ...{ title: 'Eerste in de lijst', adapter: 'Dovrania', sort_order: -1 },
    shift_filter: { q: [describeCondition()] },
  })
  // A preference of the client could settle the method without a look at the filters, so these are
  // removed.
  for (const one of database.all('clientInvoicePreferences'))
    database.remove('clientInvoicePreferences', one.id)
  const agreed = { worker_rate: 21, client_rate: 30, payout_method_id: 1 }
  await act('staff', 'book_shifts', requestFor([workerIds[0]], agreed))
  const booked = database.all('shifts').find(({ copy_of_shift_id }) => copy_of_shift_id === shiftId)
  // The open shift had neither a worker nor a labour relation. A match on them means that the
  // filter was applied to the shift as it is after booking.
  expect(booked).toMatchObject({ labor_relation: 'Salaried', invoice_method_id: id })
})

test('nobody is booked when one booking is not possible', async () => {
  const { id, created_at, updated_at, ...fields } = database.find('shifts', shiftId)!
  // The second worker already has a booked shift at exactly the same time.
  const other = database.insert('shifts', { ...fields, status: 'Booked', worker_id: workerIds[1] })
  const user = database.find('users', database.find('workers', workerIds[1])?.user_id)
  // The first worker is free, but the conflict of the second refuses both. The details point to
  // the other shift, and the shift that was asked for is still open below.
  expect(await act('staff', 'book_shifts', requestFor(workerIds, { payout_method_id: 1 }))).toMatchObject({
    status: 409,
    body: {
      message: expect.stringContaining(formatPersonName(user)),
      error: { type: 'BookShifts_ConflictingBooking', meta: { conflicting_shift_ids: [other.id] } },
    },
  })
  expect(database.find('shifts', shiftId)?.status).toBe('Open')

  // Two lines fit in the two places, so the count is in order; it is the repeated worker that
  // makes checkPlaces refuse. The message names the shift with its day and times, because the
  // request may hold many.
  const twice = requestFor([workerIds[0], workerIds[0]], { payout_method_id: 1 })
  const message = expect.stringContaining('2 september, 07:00 - 15:30 bij')
  expect(await act('staff', 'book_shifts', twice)).toMatchObject({ status: 422, body: { message } })
  // Under another preset than ClientCanBook, the client is turned away by the check on rights,
  // although the worker did respond.
  database.update('shifts', shiftId, { flow_preset: 'Default' })
  expect((await act('klant', 'book_shifts', requestFor([workerIds[0]]))).status).toBe(403)

  // whoever comes too late hears so, and nothing of a price that a booked shift doesn't have for others
  const ofOther = { status: 'Booked', worker_id: workerIds[1], payout_method_id: 2 } as const
  database.update('shifts', shiftId, { ...ofOther, flow_preset: 'ClientCanBook' })
  expect(await act('klant', 'book_shifts', requestFor([workerIds[0]]))).toMatchObject({
    body: { message: expect.stringContaining('net geboekt') },
  })
})

test('two bookings of a worker at one location keep to their own shifts', async () => {
  const { id, created_at, updated_at, ...fields } = database.find('shifts', shiftId)!
  const times = { date: '2024-09-09', starts_at: '2024-09-09 07:00:00', ends_at: '2024-09-09 15:30:00' }
  // The second shift is a week later and belongs to job 1. Its job is what tells the two bookings
  // apart in the answer.
  const ids = [shiftId, database.insert('shifts', { ...fields, ...times, job_id: 1 }).id]
  const terms = { placement_type_id: 1, valid_from: '2024-09-02', settings: {} }
  // Both booking lines have the same worker and location, so just the shift_ids of the placements
  // tell which shift belongs to which. Matching on worker and location alone would put both shifts
  // under one line.
  const { body } = await act('staff', 'book_shifts', {
    shifts: ids.map((shift_id) => ({ shift_id, worker_id: workerIds[0], payout_method_id: 1 })),
    bookings: ids.map((each) => ({
      ...{ worker_id: workerIds[0], location_id: fields.location_id },
      placements: [{ ...terms, shift_ids: [each] }],
    })),
  })
  // Each booking has the job of its own shift, in the order in which the lines were sent.
  expect(body.data).toMatchObject([
    { attributes: { job_id: fields.job_id ?? null } },
    { attributes: { job_id: 1 } },
  ])
})

test('shifts are made with their bookings, or not at all', async () => {
  const { location_id, role_id, flow_configuration_id } = database.find('shifts', shiftId)!
  const base = 1_000_000_000_000
  const count = database.all('shifts').length
  // The shifts don't exist yet when the bookings are described. A shift_id of base + index stands
  // for the shift at that index of the batch: base + 1 is the second date. The rate of 20 + index
  // makes it visible later which line ended up at which shift.
  const request = (dates: string[], booked: number[]) => ({
    batch: {
      shift_attributes: {
        ...{ location_id, role_id, flow_configuration_id, flow_preset: 'Default', link_to_job: 'None' },
      },
      shifts: dates.map((date) => ({ date, start_time: '08:00', end_time: '12:00' })),
    },
    booking: {
      shifts: booked.map((index) => ({
        ...{ shift_id: base + index, worker_id: workerIds[0], worker_rate: 20 + index, payout_method_id: 1 },
      })),
      bookings: [{ location_id, worker_id: workerIds[0] }],
    },
  })
  // Two shifts at the same time for one worker conflict with each other, although neither was
  // stored before the request.
  const busy = request(['2024-09-10', '2024-09-10'], [0, 1])
  expect((await act('staff', 'create_and_book_shifts', busy)).status).toBe(409)
  // The batch has one shift, at index 0, so index 3 points at nothing.
  const unknown = request(['2024-09-10'], [3])
  expect((await act('staff', 'create_and_book_shifts', unknown)).status).toBe(422)
  // The number of shifts is the same as before both requests, so a refused booking leaves none of
  // its new shifts behind.
  expect(database.all('shifts')).toHaveLength(count)

  // The later date comes first on purpose. Index 0 is 11 September with a rate of 20 and index 1
  // is 10 September with 21, so sorting by date before pairing would swap the rates.
  const { body } = await act('staff', 'create_and_book_shifts', request(['2024-09-11', '2024-09-10'], [0, 1]))
  expect(body.data).toHaveLength(1)
  const booked = database.all('shifts').filter(({ booking_id }) => booking_id === Number(body.data[0].id))
  expect(booked).toMatchObject([
    { date: '2024-09-11', worker_rate: 20, status: 'Booked', worker_id: workerIds[0] },
    { date: '2024-09-10', worker_rate: 21, status: 'Booked', worker_id: workerIds[0] },
  ])
})

test('a client is shown the price that it will be billed, surcharges included', async () => {
  // 9 June 2024 is a Sunday, a day that carries a surcharge here.
  const sunday = { date: '2024-06-09', starts_at: '2024-06-09 07:00:00', ends_at: '2024-06-09 15:30:00' }
  // With one place, the booking stays on this shift and its rate can be read from it afterwards.
  database.update('shifts', shiftId, { ...sunday, number_of_workers: 1 })
  const [worker] = workerIds
  const { body: rates } = await act('klant', 'calculate_shift_rates', {
    shift_ids: [shiftId],
    worker_ids: [worker],
  })
  await act('klant', 'book_shifts', requestFor([worker]))
  const { client_rate, hours_breaktime } = database.find('shifts', shiftId)!
  // The stored rate is the bare one, so the price that the client was shown has to be higher on
  // this day.
  expect(rates[0].clientRate.withoutVat).toBeGreaterThan(client_rate ?? 0)

  const { starts_at, ends_at } = sunday
  // The declared times equal the planned ones, so that the bill covers the same hours as the price
  // that was shown.
  const worked = { shift_id: shiftId, starts_at, ends_at, hours_breaktime, expenses: [] }
  await act('staff', 'declare_shifts', { shifts: [worked], auto_approve: true })
  const { components } = database.all('declarations').find(({ shift_id }) => shift_id === shiftId)!
  // From 07:00 to 15:30 is 8.5 hours; with a break of half an hour, 8 would be left to divide the
  // billed amount by.
  const hours = 8.5 - hours_breaktime
  // The comparison is to one decimal, which leaves room for rounding in the separate components.
  expect(sumAmounts(components) / hours).toBeCloseTo(rates[0].clientRate.withoutVat, 1)
})

// In the first case the open shift has no rates yet; in the second it was offered at 20 and 30.
// What the reopened shift shows has to follow that, whatever was agreed with the worker who left.
test.each([
  ['Booking', {}],
  ['ShiftCreation', { worker_rate: 20, client_rate: 30 }],
] as const)(
  'a shift priced at %s that opens again asks for the workers that it asked for, not for who left',
  async (momentOfRateCalculation, prices) => {
    const { id: flow } = database.insert('flowConfigurations', {
      ...database.all('flowConfigurations')[0]!,
      settings: { momentOfRateCalculation },
    })
    // The prices are spread last, so they replace the empty rates in the case of ShiftCreation and
    // leave them empty in the other.
    const asked = {
      ...{ payout_method_id: null, labor_relation: 'SelfEmployed' as const, worker_vat_rate: null },
      ...{ worker_rate: null, client_rate: null, salary_house_id: null },
      ...prices,
    } as const
    database.update('shifts', shiftId, { ...asked, flow_configuration_id: flow, number_of_workers: 1 })
    // These values differ from those in asked, so a field that is taken over from the booked
    // worker shows up as a mismatch at the end.
    const paid = {
      ...{ payout_method_id: 1, worker_vat_rate: 'None' },
      ...{ worker_rate: 25, client_rate: 37, salary_house_id: 1 },
    }
    await act('staff', 'book_shifts', requestFor([workerIds[0]], paid))
    // Booking overwrites what was asked: the labour relation goes from SelfEmployed to Salaried
    // along with the payout method.
    expect(database.find('shifts', shiftId)).toMatchObject({ ...paid, labor_relation: 'Salaried' })

    const cancellation = { by_user_type: 'Worker', reason: 'Sick', copy_shifts: true }
    await act('staff', 'cancel_shifts', { shift_ids: [shiftId], ...cancellation })
    // The reopened shift is the last one inserted. In the second case it has to show 20 and 30
    // again, not 25 and 37, and SelfEmployed in both.
    expect(database.all('shifts').at(-1)).toMatchObject({
      copy_of_shift_id: shiftId,
      status: 'Open',
      ...asked,
    })
  },
)

test('the worker and the contacts of the client hear of a booking, with the notes for them', async () => {
  const [worker] = workerIds
  const request = requestFor([worker], { payout_method_id: 1 })
  const contact = database.all('clientContacts').find(({ client_id }) => client_id === 1)!
  // A contact of another client is put on the booking as well, and must not hear of it.
  const stranger = database.all('clientContacts').find(({ client_id }) => client_id !== 1)!
  const client_contact_user_ids = [contact.user_id, stranger.user_id]
  const notes = { notes_for_worker: 'Neem <witte> schoenen mee', notes_for_client: 'Ze is nieuw' }
  // The seed may hold messages already; counting them first makes it possible to look at just the
  // new ones.
  const before = database.all('messages').length
  await act('staff', 'book_shifts', {
    ...request,
    bookings: request.bookings.map((line) => ({ ...line, ...notes, client_contact_user_ids })),
  })
  const sent = database.all('messages').slice(before)
  // Two messages, to the worker first and then to the contact of the client.
  expect(sent.map(({ user_id }) => user_id)).toEqual([
    database.find('workers', worker)?.user_id,
    contact.user_id,
  ])
  // Each gets the notes that are meant for them. The short text is plain and keeps the angle
  // brackets as typed, while the HTML below has them escaped; otherwise a note could add tags to
  // the message.
  expect(sent.map(({ short_message }) => short_message)).toEqual([
    expect.stringContaining('<witte> schoenen'),
    expect.stringContaining('Ze is nieuw'),
  ])
  expect(sent[0]?.full_message_html).toContain('&#60;witte&#62; schoenen')

  // a text of the agency's own may have no place for them
  const configuration = database.find('messageConfigurations', sent[1]!.message_configuration_id)!
  // This text replaces the one used for the contact and has no spot for the notes.
  const text = richText('Er komt iemand.')
  database.update('messageConfigurations', configuration.id, {
    ...{ short_message_templates: text, full_message_templates: text },
  })
  // The second worker takes the place that is left, because the first one is already booked at
  // that time.
  const next = requestFor([workerIds[1]], { payout_method_id: 1 })
  await act('staff', 'book_shifts', {
    ...next,
    bookings: next.bookings.map((line) => ({ ...line, ...notes, client_contact_user_ids })),
  })
  // Notes without a spot in the text are added at the end: on a new line in the short message, and
  // as a paragraph of their own in the HTML. The contact is told after the worker, so the last
  // message is the one to look at.
  expect(database.all('messages').at(-1)).toMatchObject({
    short_message: 'Er komt iemand.\nZe is nieuw',
    full_message_html: '<p>Er komt iemand.</p><p>Ze is nieuw</p>',
  })
})
