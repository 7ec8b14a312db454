/*
 * Tests how declared hours are judged by client, worker and staff, with requests to a test
 * platform and direct reads of its database. Before each test one shift is inserted and declared
 * by the worker, so a test starts with one declaration that waits for the client. The helpers act
 * on that shift through the shared shiftId, and look up its newest declaration at the moment they
 * are called. Amounts are summed over all declarations of the shift, since a correction holds only
 * the difference.
 */
import { sumBy } from 'es-toolkit'
import { afterEach, beforeEach, expect, test } from 'vitest'
import { deserializeDocument, type JsonApiResource } from '@/core/api/jsonApi'
import { joinApprovableShifts, type LoadedApprovableShift } from '@/domain/declarations/approvableShifts'
import { listCorrectedExpenses } from '@/domain/declarations/expenseAmounts'
import type { Declaration } from '@/domain/records/shifts'
import { createAgencies } from '../data/agencies'
import { demoLogins } from '../data/demoLogins'
import type { Database } from '../database'
import { startTestPlatform } from '../testPlatform'

type Name = 'staff' | 'klant' | 'werker'

let platform: Awaited<ReturnType<typeof startTestPlatform>>
let database: Database
let shiftId: number

const userOf = (name: Name) => {
  const { email } = demoLogins.find((login) => login.email.startsWith(`${name}@`))!
  return database.all('users').find((user) => user.email === email)!
}

/**
 * Signs in anew for each request, so tests can switch between users freely. The address is a
 * method and a path: 'GET /x' is sent as 'GET /v1/tenant/1/x'.
 */
async function send(name: Name, address: string, body?: object, query?: Record<string, string>) {
  const { email, password } = demoLogins.find((login) => login.email.startsWith(`${name}@`))!
  const credentials = { email, password, device_uuid: 'test' }
  const { body: session } = await platform.send('POST /v1/tenant/1/auth/create_token', { body: credentials })
  const [method, path] = address.split(' ')
  return platform.send(`${method} /v1/tenant/1${path}`, { token: session.token, body, query })
}

const listDeclared = (): Declaration[] =>
  database.all('declarations').filter(({ shift_id }) => shift_id === shiftId)

/**
 * Counts on the table listing declarations in the order in which they were added.
 */
const newest = () => listDeclared().at(-1)!

/** What the worker earns by all declarations together. */
const earned = () =>
  Number(
    sumBy(
      listDeclared().flatMap(({ components }) => components.filter((one) => one.payable_to_worker)),
      ({ amount }) => amount,
    ).toFixed(2),
  )

/** A day of eight hours at 20 an hour, at a location where the client who can sign in may approve. */
beforeEach(async () => {
  platform = await startTestPlatform({ seed: ({ now }) => createAgencies({ scale: 'small', now }) })
  database = platform.databases[0]!
  const contact = database.all('clientContacts').find(({ user_id }) => user_id === userOf('klant').id)!
  const [location_id] = Object.keys(contact.location_roles ?? {}).map(Number)
  // Leaves the client one location with one role, so that approving depends on this role alone. A
  // test below takes it away again.
  database.update('clientContacts', contact.id, {
    location_roles: { [location_id!]: ['DeclarationApproval'] },
  })
  const worker = database.all('workers').find(({ user_id }) => user_id === userOf('werker').id)!
  // Serves as a template. The id and timestamps are taken off because the new shift gets its own,
  // and on-call shifts are passed over so that pay is simply hours times rate.
  const { id, created_at, updated_at, ...fields } = database
    .all('shifts')
    .find((shift) => shift.worker_id === worker.id && shift.worker_rate && !shift.on_call_shift_type)!
  // The order of the spreads matters: the fixed client, hours and rate have to come after the
  // copied fields to replace them. From 09:00 to 17:30 less half an hour of break is 8 hours,
  // which earns 160.
  shiftId = database.insert('shifts', {
    ...fields,
    ...{ client_id: contact.client_id, location_id: location_id!, placement_id: null },
    ...{ status: 'Booked', worker_rate: 20, date: '2024-06-04', hours_breaktime: 0.5 },
    ...{ starts_at: '2024-06-04 09:00:00', ends_at: '2024-06-04 17:30:00' },
    shift_was_modified_by_declaration: false,
  }).id
  await send('werker', 'POST /actions/declare_shifts', {
    shifts: [{ shift_id: shiftId, ...times('17:30'), expenses: [] }],
  })
})
afterEach(() => platform.close())

const times = (end: string) => ({
  ...{ starts_at: '2024-06-04 09:00:00', ends_at: `2024-06-04 ${end}:00`, hours_breaktime: 0.5 },
})

/**
 * Without an end time no correction is sent. The timestamp defaults to that of the newest
 * declaration, as if the user had just loaded it; a test passes an older one to act on stale
 * hours.
 */
const audit = async (name: Name, action: string, end?: string, updatedAt = newest().updated_at) => {
  const correction = end && { shift_id: shiftId, ...times(end), comments: 'Eerder klaar' }
  const entry = { declaration_id: newest().id, declaration_updated_at: updatedAt, action, correction }
  return (await send(name, 'POST /actions/audit_declarations', { shifts: [entry] })).status
}

const answer = async (name: Name, action: string) => {
  const body = { action, shift_id: shiftId, declaration_updated_at: newest().updated_at }
  return (await send(name, 'POST /actions/audit_declaration_as_worker', body)).status
}

const isWaitingFor = async (name: Name, user_type: string) => {
  const path = 'GET /compositions/declarations/shifts_with_approvable_declarations'
  const { body } = await send(name, path, undefined, { user_type, include: 'declarations.components' })
  // Ids are text in the raw JSON:API answer, so they are made numbers before comparing.
  return body.data.some(({ id }: JsonApiResource) => Number(id) === shiftId)
}

test('a client corrects hours, the worker objects, and the staff decide: everyone is paid to the cent', async () => {
  expect([earned(), await isWaitingFor('klant', 'Client')]).toEqual([160, true])
  // Until 16:15 is 7.25 hours, less the break 6.75, which at 20 an hour makes 135. The correction
  // therefore adds a difference of -25 to the 160.
  expect(await audit('klant', 'Reject', '16:15')).toBe(200)
  expect(newest()).toMatchObject({
    ...{ is_correction: true, approval_required_from_user_type: 'Worker', comments: 'Eerder klaar' },
  })
  expect([earned(), await isWaitingFor('klant', 'Client')]).toEqual([135, false])
  expect(await isWaitingFor('werker', 'Worker')).toBe(true)
  // The client is refused because the newest declaration now waits for the worker, even though the
  // client may approve at this location.
  expect(await audit('klant', 'Approve')).toBe(422)

  // An objection adds no declaration: it marks the newest one as disputed and passes it on to the
  // staff.
  expect(await answer('werker', 'Reject')).toBe(200)
  expect(newest()).toMatchObject({ is_disputed: true, approval_required_from_user_type: 'Staff' })
  expect(await audit('klant', 'Approve')).toBe(422)
  // Until 17:00 is 7.5 paid hours, so 150. As the hours were waiting for the staff, this
  // correction needs no further approval.
  expect(await audit('staff', 'Reject', '17:00')).toBe(200)
  expect(earned()).toBe(150)
  // The three are the worker's own declaration, the client's correction and that of the staff. The
  // client was the auditor of the first until the final decision approved all that was open and
  // put the staff there.
  expect(
    listDeclared().map(({ approved_at, audited_by_user_id }) => [!!approved_at, audited_by_user_id]),
  ).toEqual(Array(3).fill([true, userOf('staff').id]))
})

test('staff agree in the place of the worker; what is skipped stays as it is', async () => {
  expect(await audit('klant', 'Ignore')).toBe(200)
  expect(newest().approval_required_from_user_type).toBe('Client')
  await audit('klant', 'Reject', '16:30')
  // Staff use the worker's own action here. Only a worker has to be the one who is on the shift.
  expect(await answer('staff', 'Approve')).toBe(200)
  expect(listDeclared().every(({ approved_at }) => approved_at)).toBe(true)
  // From 09:00 to 16:30 less the break is 7 hours at 20.
  expect(earned()).toBe(140)
})

test('nobody judges what has changed since, or what isn’t theirs', async () => {
  // The timestamp isn't that of the newest declaration, so the request conflicts with what is
  // stored.
  expect(await audit('klant', 'Approve', undefined, '2024-06-01 10:00:00')).toBe(409)
  expect(await audit('werker', 'Approve')).toBe(403)
  // The worker may use this action, but the hours still wait for the client, hence 422 and not
  // 403.
  expect(await answer('werker', 'Approve')).toBe(422)
  const contact = database.all('clientContacts').find(({ user_id }) => user_id === userOf('klant').id)!
  const location_roles = Object.fromEntries(
    Object.keys(contact.location_roles ?? {}).map((id) => [id, ['View' as const]]),
  )
  // With only the role to view, the client is forbidden to approve and no longer gets the shift in
  // the list either.
  database.update('clientContacts', contact.id, { location_roles })
  expect([await audit('klant', 'Approve'), await isWaitingFor('klant', 'Client')]).toEqual([403, false])
})

test('an approver reads what the client pays for expenses, whatever the agency adds to them by now', async () => {
  const titles = ['Reiskosten per kilometer', 'Parkeerkosten', 'Reistijd']
  const ids = titles.map((title) => database.all('costComponents').find((one) => one.title === title)!.id)
  const setMargin = (mediation_percentage: number) => {
    const declarable_expenses = ids.map((id) => ({
      cost_component_id: id,
      settings: { mediation_percentage },
    }))
    database.update('shifts', shiftId, { client_rate_agreement_id: null })
    for (const { id, configuration } of database.all('marginFormulas')) {
      const declaration_settings = { declarable_expenses }
      database.update('marginFormulas', id, { configuration: { ...configuration, declaration_settings } })
    }
  }
  const declare = (values: number[]) => ({
    ...{ shift_id: shiftId, ...times('17:30') },
    expenses: ids.map((cost_component_id, index) => ({ cost_component_id, value: values[index]! })),
  })
  const read = async (name: Name, values: number[]) => {
    const path = 'GET /compositions/declarations/shifts_with_approvable_declarations'
    const query = { user_type: 'Client', include: 'declarations.components' }
    const { body } = await send(name, path, undefined, query)
    const loaded = deserializeDocument(body).filter(({ id }) => id === shiftId) as LoadedApprovableShift[]
    // Runs the domain code on the loaded answer, so what is compared is what an approver would
    // read and not a stored amount.
    const [shift] = joinApprovableShifts(loaded, {
      ...{ workers: database.all('workers'), locations: database.all('locations') },
      ...{ roles: [], costComponents: database.all('costComponents') },
    })
    return listCorrectedExpenses(declare(values).expenses, shift!).map(({ amount }) => amount)
  }
  const billed = () => {
    const lines = listDeclared().flatMap(({ components }) => components)
    return ids.map((id) => {
      const own = lines.filter((line) => line.cost_component_id === id)
      // What the agency adds is a line of its own that points to the expense line it is for. The
      // client pays both, so they are summed per expense.
      const isOnOwn = (line: (typeof lines)[number]) =>
        own.some((one) => one.id === line.mediation_for_declaration_component_id)
      return Number(sumBy([...own, ...lines.filter(isOnOwn)], ({ amount }) => amount).toFixed(2))
    })
  }

  setMargin(10)
  await send('werker', 'POST /actions/declare_shifts', { shifts: [declare([20, 12.5, 30])] })
  // Raised after declaring, so that any amount worked out with the present margin would differ:
  // 13.75 for parking would become 17.50.
  setMargin(40)
  // These are 4.60, 12.50 and 10 with 10 percent on top.
  expect(billed()).toEqual([5.06, 13.75, 11])
  for (const name of ['klant', 'staff'] as const) expect(await read(name, [20, 12.5, 30])).toEqual(billed())

  // Has to be read before the correction is sent: the test compares what was foretold with what is
  // billed afterwards, the original lines and the correction taken together.
  const seen = [await read('klant', [30, 10, 45]), await read('staff', [30, 10, 45])]
  const { id, updated_at } = newest()
  const correction = declare([30, 10, 45])
  const entry = { declaration_id: id, declaration_updated_at: updated_at, action: 'Reject', correction }
  await send('klant', 'POST /actions/audit_declarations', { shifts: [entry] })
  expect(seen).toEqual([billed(), billed()])
})
