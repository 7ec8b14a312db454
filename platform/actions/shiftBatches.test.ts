/*
 * Runs the actions that make and edit shifts over the platform's HTTP routes, and compares both
 * the answers and the records left in the database. A fresh platform with seeded agencies starts
 * before each test and closes after it, so changes that a test makes to locations, contacts or
 * flows don't reach the next one. Requests go out through `act`, which signs in first, with bodies
 * mostly built by `request` from one valid night shift. New records are picked up from the end of
 * their table, so a test has to read them before it adds more of the same kind.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { createAgencies } from '../data/agencies'
import { demoLogins } from '../data/demoLogins'
import type { Database } from '../database'
import { startTestPlatform } from '../testPlatform'

let platform: Awaited<ReturnType<typeof startTestPlatform>>
let database: Database
beforeEach(async () => {
  platform = await startTestPlatform({ seed: ({ now }) => createAgencies({ scale: 'small', now }) })
  database = platform.databases[0]!
})
afterEach(() => platform.close())

/**
 * Signs in anew for every call, so the token matches the role that the test names: 'staff' for the
 * agency, 'klant' for a client. The name is matched against the start of a demo login's email.
 */
async function act(name: 'staff' | 'klant', action: string, body: unknown) {
  const { email, password } = demoLogins.find((login) => login.email.startsWith(name))!
  const credentials = { email, password, device_uuid: 'test' }
  const { body: signedIn } = await platform.send('POST /v1/tenant/1/auth/create_token', { body: credentials })
  return platform.send(`POST /v1/tenant/1/actions/${action}`, { token: signedIn.token, body })
}

/**
 * The end lies before the start, so the shift runs into the next day: 22:00 to 06:00 is eight
 * hours, with a break of half an hour.
 */
const night = { start_time: '22:00', end_time: '06:00', minutes_breaktime: 30 }

/**
 * Each day is laid over the defaults, so `{}` is a valid night on 2024-10-25 and `{ start_time: ''
 * }` spoils one field only. `attributes` does the same for what the batch shares, and `others`
 * adds keys beside both. An empty list of days is of use to the edit tests, which take only
 * `shift_attributes` from the result.
 */
const request = (days: object[], attributes: object = {}, others: object = {}) => ({
  shift_attributes: {
    ...{ location_id: 1, role_id: 1, link_to_job: 'None', audience: 'Everyone' },
    ...{ flow_configuration_id: 3, flow_preset: 'Default', ...attributes },
  },
  shifts: days.map((day) => ({ date: '2024-10-25', ...night, ...day })),
  ...others,
})

test('a batch makes its shifts by the clock in Amsterdam, with a new job for them', async () => {
  // The second night ends on 2024-10-27, when the clock goes back, and the third on 2025-03-30,
  // when it goes forward. The end has to stay at 06:00 in the first case, though that night lasts
  // an hour longer.
  const days = [{}, { date: '2024-10-26', number_of_workers: 3 }, { date: '2025-03-29', end_time: '02:30' }]
  const job_attributes = { title: { nl: 'Nachtwacht' }, custom_attributes: {} }
  const sent = request(days, { link_to_job: 'New' }, { job_attributes })
  const { body } = await act('staff', 'create_shift_batch', sent)
  const job = database.all('jobs').at(-1)!
  expect(job).toMatchObject({
    title: { nl: 'Nachtwacht' },
    location_id: 1,
    role_id: 1,
    can_have_shifts: true,
  })
  expect(body.data).toMatchObject({
    type: 'shift_batches',
    attributes: { shift_attributes: { job_id: job.id }, shifts: [{ date: '2024-10-25' }, {}, {}] },
  })
  const { address_id, client_id } = database.find('locations', 1)!
  // The break of 30 minutes is stored as 0.5 hours. Client and city aren't in the request; they
  // have to be copied from the location and its address.
  const shared = {
    ...{ status: 'Open', client_id, job_id: job.id, hours_breaktime: 0.5, shift_batch_id: body.data.id },
    location_city: database.find('addresses', address_id)?.city,
  }
  expect(database.all('shifts').slice(-3)).toMatchObject([
    { ...shared, starts_at: '2024-10-25 22:00:00', ends_at: '2024-10-26 06:00:00', number_of_workers: 1 },
    { ...shared, starts_at: '2024-10-26 22:00:00', ends_at: '2024-10-27 06:00:00', number_of_workers: 3 },
    // the clock skips half past two that night
    { ...shared, starts_at: '2025-03-29 22:00:00', ends_at: '2025-03-30 03:30:00' },
  ])
})

/**
 * Sleeping time from 23:00 to 05:00 fits in a night that starts at 22:00, but not in one that
 * starts at 23:30, which is how the table below uses it.
 */
const sleep = {
  on_call_shift_type: 'SleepAtLocation',
  on_call_start_time: '23:00',
  on_call_end_time: '05:00',
}

// The path shows who gave the faulty value: a missing location of the batch is reported under
// `shift_attributes`, a missing role of a row under `shifts.0`. Two rows turn on the night of
// 2025-03-30, when 02:00 becomes 03:00. From 02:15 to 02:45 becomes 03:15 to 03:45, thirty minutes
// that the break uses up. From 02:30 to 03:00 becomes a start at 03:30, after the end.
test.each<[body: object, field: string]>([
  [request([]), 'shifts'],
  [request([{}, { start_time: '' }]), 'shifts.1.start_time'],
  [request([{ start_time: '08:00', end_time: '08:20' }]), 'shifts.0.minutes_breaktime'],
  [request([{ date: '2025-03-30', start_time: '02:15', end_time: '02:45' }]), 'shifts.0.minutes_breaktime'],
  [request([{ date: '2025-03-30', start_time: '02:30', end_time: '03:00' }]), 'shifts.0.start_time'],
  [request([{ start_time: '23:30', ...sleep }]), 'shifts.0.on_call_start_time'],
  [request([{}], { location_id: 9999 }), 'shift_attributes.location_id'],
  [request([{ role_id: 9999 }]), 'shifts.0.role_id'],
  [request([{}], { flow_configuration_id: 2, flow_preset: 'Planner' }), 'shift_attributes.flow_preset'],
  [request([{}], { audience: 'Pool' }), 'shift_attributes.audience_pool_id'],
  [request([{}], { link_to_job: 'Existing', job_id: 9999 }), 'shift_attributes.job_id'],
  [request([{}], { link_to_job: 'New' }), 'job_attributes.title'],
])('a batch that cannot be is refused at its field: %j', async (body, field) => {
  const count = database.all('shifts').length
  const answer = await act('staff', 'create_shift_batch', body)
  expect(answer).toMatchObject({ status: 422 })
  expect(Object.keys(answer.body.errors)).toContain(field)
  // A refusal has to come before the first insert, so no part of the batch may be left behind.
  expect(database.all('shifts')).toHaveLength(count)
})

test('clients make and change open shifts at the locations that they look after', async () => {
  const user = database.all('users').find(({ email }) => email.startsWith('klant'))!
  const contact = database.all('clientContacts').find(({ user_id }) => user_id === user.id)!
  // Location 1 may be edited and location 2 only viewed, which gives the 200 and the 403 below.
  // The past date is tried at location 1, so that it fails on the date and not on rights.
  database.update('clientContacts', contact.id, { location_roles: { 1: ['Edit'], 2: ['View'] } })
  expect((await act('klant', 'create_shift_batch', request([{}]))).status).toBe(200)
  expect((await act('klant', 'create_shift_batch', request([{}], { location_id: 2 }))).status).toBe(403)
  expect((await act('klant', 'create_shift_batch', request([{ date: '2024-01-01' }]))).status).toBe(422)

  const { id } = database.all('shifts').at(-1)!
  // A client may send both rates, but only `client_rate` may be stored; the 99 has to vanish
  // without an error.
  const rates = { worker_rate: 99, client_rate: 30 }
  const edit = (common?: object) =>
    act('klant', 'edit_shifts', { shifts: [{ id, ...night, ...rates }], common_attributes: common })
  database.update('shifts', id, { worker_rate: 20 })
  expect((await edit()).status).toBe(200)
  expect(database.find('shifts', id)).toMatchObject({ worker_rate: 20, client_rate: 30 })
  // The shift is at a location that the client may edit, but the move is refused because the new
  // location counts as well.
  expect((await edit(request([], { location_id: 2 }).shift_attributes)).status).toBe(403)

  // the agency has to say what an employee gets in place of a freelancer
  for (const [labor_relation, worker_rate] of [
    ['SelfEmployed', 20],
    ['SelfEmployed', 20],
    ['Salaried', null],
  ] as const) {
    // The first round gives a relation to a shift that was requested without one, and the second
    // repeats it, so both keep the 20. Only the change to 'Salaried' empties the worker's rate.
    // The client's rate is sent with every edit and stays 30.
    await edit(request([], { labor_relation }).shift_attributes)
    expect(database.find('shifts', id)).toMatchObject({ labor_relation, worker_rate, client_rate: 30 })
  }

  // Rights to the location are no longer enough once a worker is booked: a client may edit open
  // shifts only.
  database.update('shifts', id, { status: 'Booked', worker_id: 1 })
  expect((await edit()).status).toBe(403)
})

test('a shift that moves is invoiced as the new place wants it', async () => {
  const { client_id } = database.find('locations', 2)!
  const { id: wishId } = database.all('clientInvoicePreferences')[0]!
  // The preference covers location 2 alone, so a shift made at location 1 still gets method 1.
  const wish = { client_id, location_ids: [2], invoice_method_id: 2, sort_order: 99 }
  database.update('clientInvoicePreferences', wishId, wish)
  await act('staff', 'create_shift_batch', request([{}]))
  const { id, invoice_method_id } = database.all('shifts').at(-1)!
  expect(invoice_method_id).toBe(1)
  // Sending null asks for the method to be looked up again, here with the new location already
  // filled in.
  const shifts = [{ id, ...night, invoice_method_id: null }]
  const common_attributes = request([], { location_id: 2 }).shift_attributes
  await act('staff', 'edit_shifts', { shifts, common_attributes })
  expect(database.find('shifts', id)?.invoice_method_id).toBe(2)
})

test('shifts may keep the flow that they had before their rules changed, and can’t get it anew', async () => {
  await act('staff', 'create_shift_batch', request([{}], { flow_preset: 'Planner' }))
  const { id } = database.all('shifts').at(-1)!
  // Narrows what the flow allows after the shift was made with 'Planner', so the shift now holds a
  // preset that a new one couldn't get.
  database.update('flowConfigurations', 3, { settings: { allowedShiftFlowPresets: ['Default'] } })
  const edit = async (flow_preset: string) => {
    const common_attributes = request([], { flow_preset }).shift_attributes
    return (await act('staff', 'edit_shifts', { shifts: [{ id, ...night }], common_attributes })).status
  }
  // The calls run one after the other, and each starts from what the last one left. 'Planner'
  // passes while the shift still has it; after the step to 'Default' it is a new choice and is
  // refused.
  expect([await edit('Planner'), await edit('Default'), await edit('Planner')]).toEqual([200, 200, 422])
})

test('edited shifts keep their date, and tell those who responded', async () => {
  await act('staff', 'create_shift_batch', request([{}, { date: '2024-10-26' }]))
  const [one, other] = database.all('shifts').slice(-2)
  const optation = database.insert('optations', { shift_id: one!.id, worker_id: 1, status: 'Active' })
  // No date is sent, so the new start of 20:00 has to land on the stored 2024-10-25.
  const shifts = [
    { id: one!.id, ...night, start_time: '20:00' },
    { id: other!.id, ...night, comments: 'Sleutel halen' },
  ]
  const common_attributes = request([], { role_id: 2 }).shift_attributes
  const { body } = await act('staff', 'edit_shifts', { shifts, common_attributes })
  expect(body.data).toMatchObject([{ id: one!.id }, { attributes: { comments: 'Sleutel halen' } }])
  expect(database.find('shifts', one!.id)).toMatchObject({
    ...{ date: '2024-10-25', starts_at: '2024-10-25 20:00:00', ends_at: '2024-10-26 06:00:00', role_id: 2 },
  })
  expect(database.find('optations', optation.id)).toMatchObject({ shift_changed_after_optation: true })

  // a booked worker can't be in two places
  for (const { id } of [one!, other!]) database.update('shifts', id, { status: 'Booked', worker_id: 1 })
  // An end before the start means the next day, so this shift runs from 2024-10-25 23:00 to
  // 2024-10-26 22:30. The other starts at 22:00 that evening, which leaves half an hour of
  // overlap.
  const late = { id: one!.id, start_time: '23:00', end_time: '22:30' }
  const refused = await act('staff', 'edit_shifts', { shifts: [late] })
  // The path is given as an array because the key itself contains dots; a plain string would be
  // read as nested properties.
  expect(refused.body.errors).toHaveProperty(['shifts.0.start_time'])
})

test('who responded to a night of work is asked again when most of it becomes sleep, not for a comment', async () => {
  await act('staff', 'create_shift_batch', request([{}]))
  const { id } = database.all('shifts').at(-1)!
  const optation = database.insert('optations', { shift_id: id, worker_id: 1, status: 'Active' })
  // Returns whether the response is marked after the edit. The mark isn't taken away between
  // calls, so the edit that should leave it alone has to come first.
  const edit = async (changes: object) => {
    await act('staff', 'edit_shifts', { shifts: [{ id, ...night, ...changes }] })
    return Boolean(database.find('optations', optation.id)?.shift_changed_after_optation)
  }
  expect(await edit({ comments: 'Sleutel halen' })).toBe(false)
  expect(await edit({ on_call_shift_type: 'SleepAtLocation', on_call_start_time: '23:00' })).toBe(true)
})
