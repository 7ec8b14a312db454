/*
 * Checks through requests to a running test platform who can read and write which records, and how
 * lists, syncs and files answer. A test signs in under a name, changes the first database directly
 * where it needs another situation, and compares the ids or attributes that come back. Many
 * expectations lean on the starting data: three shifts, of which 1 and 2 belong to the first
 * client and 3 to another, with the first worker on shift 2. Records are numbered from 1 per
 * table, so the order of inserts decides the ids expected.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { type FilterCondition, filterFromObject } from '@/core/filter/query'
import type { ClientContactLocationRole } from '@/domain/records/enumKeys'
import { plainShift, shiftOn, startTestPlatform, testNow } from '../../testPlatform'

let platform: Awaited<ReturnType<typeof startTestPlatform>>
// A new platform for each test keeps ids predictable and lets a test change records without a
// trace in the next.
beforeEach(async () => {
  platform = await startTestPlatform()
})
afterEach(() => platform.close())

/**
 * Names to sign in with: someone of staff, a contact of client 1 and worker 1.
 */
const [staff, zorgplein, wim] = ['sanne', 'zorgplein', 'wim']

interface Row {
  id: number
}

/**
 * Signs in anew at each call, so that it suits a change of user or rights between two calls. A
 * refused request has no data, and then ids is undefined while status still tells what happened.
 */
async function list(name: string, path: string, query: Record<string, string> = {}) {
  const token = await platform.signIn(name)
  const { body, status } = await platform.send(`GET ${path}`, { token, query })
  return { ...body, status, ids: body.data?.map(({ id }: Row) => id) }
}

// Shift 2 is the one with a worker, which explains the rows about worker_id. The null check goes
// by the operator alone, so it works with the type Date on a field that holds a number. The
// missing document finds shifts 1 and 3 as well: where there is no worker, nobody has the
// document.
test.each<[name: string, condition: Partial<FilterCondition> & { key: string }, ids: number[]]>([
  ['a field', { key: 'status', type: 'Text', operator: '=', value: 'Open' }, [1, 3]],
  ['a related field', { key: 'location.client.name', type: 'Text', operator: 'LIKE', value: 'hotel' }, [3]],
  ['no date', { key: 'worker_id', type: 'Date', operator: 'IS NULL' }, [1, 3]],
  ['more than 0', { key: 'worker_id', type: 'Number', operator: '>', value: 0 }, [2]],
  ['a missing document', { key: 'worker.documentType:5', type: 'Document', value: false }, [1, 2, 3]],
])('lists filter by %s', async (_, condition, ids) => {
  const filter = JSON.stringify({ q: [condition] })
  expect((await list(staff, '/resources/shifts', { filter })).ids).toEqual(ids)
})

test('messages are found by the address that they went to', async () => {
  for (const address of ['wim@vlot.example', 'wilma@vlot.example']) {
    platform.databases[0]!.insert('messages', {
      ...{ user_id: 1, recipient_type: 'App\\Models\\User', recipient_id: 1, attached_file_ids: [] },
      ...{ hide_from_inbox: false, has_priority: false, channels: [{ channel: 'Email', address }] },
    })
  }
  // The field holds a list of objects, so the filter takes them one by one and searches each as
  // JSON text. Only the second message has an address with this beginning.
  const condition = { key: 'channels', type: 'Text', operator: 'LIKE', value: 'wilma@' }
  const filter = JSON.stringify({ q: [condition] })
  expect((await list(staff, '/resources/messages', { filter })).ids).toEqual([2])
})

test('lists sort, page and include', async () => {
  // Three shifts at two per page leave one for page 2. With the newest first, that is the oldest,
  // shift 2.
  const query = { sort: '-date', 'page[size]': '2', 'page[number]': '2', include: 'location.client,changes' }
  const { data, ids, included, meta } = await list(staff, '/resources/shifts', query)
  expect(ids).toEqual([2])
  expect(meta.pagination).toMatchObject({ total: 3, current_page: 2, total_pages: 2, per_page: 2 })
  // The two includes show both shapes: a single link for the location, and an empty list for
  // changes, of which there are none.
  expect(data[0].relationships).toEqual({
    location: { data: { type: 'locations', id: 1 } },
    changes: { data: [] },
  })
  // The client hangs under the location, not under the shift, and comes after it because a record
  // is stored before its own relations are followed.
  expect(included).toMatchObject([
    { type: 'locations', id: 1, relationships: { client: { data: { type: 'clients', id: 1 } } } },
    { type: 'clients', id: 1, attributes: { $model: 'Client', name: 'Zorgplein' } },
  ])
  // An unknown relation is refused rather than skipped.
  expect((await list(staff, '/resources/shifts', { include: 'nonsense' })).status).toBe(400)
})

test('staff read what messages can be sent about', async () => {
  const { data } = await list(staff, '/communicable_events')
  expect(data).toContainEqual({
    type: 'communicable_events',
    id: 'Planning\\ShiftAlertRecipientCreated',
    attributes: expect.objectContaining({ phase: 'Planning', target_group_keys: ['Worker'] }),
  })
  expect((await list(wim, '/communicable_events')).status).toBe(403)
})

test('workers and clients only get what concerns them', async () => {
  // Worker 1 sees the open shift at client 1 and the one he works; the other worker sees just the
  // open one. Neither gets shift 3, though it is open too.
  expect((await list(wim, '/resources/shifts')).ids).toEqual([1, 2])
  expect((await list('wilma', '/resources/shifts')).ids).toEqual([1])
  // before the signup is complete, as far as the flow lets newcomers look
  const wilma = platform.databases[0]!.all('users').find(({ first_name }) => first_name === 'Wilma')!
  platform.databases[0]!.update('users', wilma.id, { signup_state: 'PendingStaffValidation' })
  expect((await list('wilma', '/resources/shifts')).ids).toEqual([1])
  // The same unfinished signup gives another result once a flow configuration closes shifts to new
  // workers.
  platform.databases[0]!.insert('flowConfigurations', { settings: { newWorkerShiftAccess: 'None' } } as never)
  expect((await list('wilma', '/resources/shifts')).ids).toEqual([])
  expect((await list(zorgplein, '/resources/shifts')).ids).toEqual([1, 2])
  expect((await list(wim, '/resources/tenant_settings')).ids).toEqual([])
  expect((await list(staff, '/resources/tenant_settings')).ids).toEqual([1])
  platform.databases[0]!.insert('clientRateAgreements', {
    client_id: 1,
    rate: { type: 'Fixed' },
    sort_order: 1,
  })
  expect((await list(wim, '/resources/client_rate_agreements')).ids).toEqual([])
  const payable = { payable_by_type: 'App\\Models\\Client', payable_by_id: 1 }
  // Makes invoices 1 to 3 for the same client: without a location, at location 1 and at a location
  // where the contact has no role.
  for (const location_id of [null, 1, 99]) {
    platform.databases[0]!.insert('invoices', { ...payable, location_id } as never)
  }
  // Being a contact of the client that pays isn't enough; the invoices appear with the financial
  // role below.
  expect((await list(zorgplein, '/resources/invoices')).ids).toEqual([])
  platform.databases[0]!.update('clientContacts', 1, { location_roles: { 1: ['View', 'FinancialContact'] } })
  // The role at location 1 opens invoice 2 and also invoice 1, which names no location. Invoice 3
  // stays out of sight.
  expect((await list(zorgplein, '/resources/invoices')).ids).toEqual([1, 2])
  const home = { type: 'Point' as const, coordinates: [5.12345, 52.09876] as [number, number] }
  platform.databases[0]!.update('workers', 1, { geo_location: home })
  const workers = await list(zorgplein, '/resources/workers')
  expect(workers.ids).toEqual([1])
  expect(workers.data[0].attributes).not.toHaveProperty('iban')
  // A client gets the worker's home rounded to two decimals: 5.12345 becomes 5.12 and 52.09876
  // becomes 52.1.
  expect(workers.data[0].attributes.geo_location.coordinates).toEqual([5.12, 52.1])
  platform.databases[0]!.insert('jobs', { client_id: 1, internal_title: 'Lastig team' } as never)
  const jobs = await list(zorgplein, '/resources/jobs')
  expect(jobs.ids).toEqual([1])
  expect(jobs.data[0].attributes).not.toHaveProperty('internal_title')
  const token = await platform.signIn(zorgplein)
  // Shift 3 exists but belongs to the other client. The answer is the same as for a number that
  // doesn't exist, so it gives nothing away.
  expect((await platform.send('GET /resources/shifts/3', { token })).status).toBe(404)
})

test('what a type of document hides from workers isn’t sent to them', async () => {
  const database = platform.databases[0]!
  // The type of document itself describes this extra field and closes it to workers; the value
  // stands on the document.
  const field = { type: 'text', name: 'custom_note', label: { nl: 'Notitie' }, policyWorker: 'None' }
  const type = database.insert('documentTypes', { model_attributes: [field], settings: {} } as never)
  const owner = { model_type: 'App\\Models\\Worker', model_id: 1 }
  const own = { ...owner, document_type_id: type.id, files: [], custom_note: 'Twijfel' }
  database.insert('documents', own as never)
  const { data } = await list(wim, '/resources/documents')
  // The worker does get the document, which shows that the field is held back and not the whole
  // record.
  expect(data).toMatchObject([{ attributes: { document_type_id: type.id } }])
  expect(data[0].attributes).not.toHaveProperty('custom_note')
  expect((await list(staff, '/resources/documents')).data[0].attributes.custom_note).toBe('Twijfel')
  // once the field is deleted, the document goes on holding its value
  database.update('documentTypes', type.id, { model_attributes: [] })
  // With its description gone, nothing says any more that the field is closed. It must stay hidden
  // then, or deleting a field would reveal its old values.
  expect((await list(wim, '/resources/documents')).data[0].attributes).not.toHaveProperty('custom_note')
})

test.each(['placements', 'bookings'] as const)(
  'of the notes at %s, each party gets its own',
  async (kind) => {
    // The spread adds offered_terms for bookings only, so this object also serves as the list of
    // fields to look for below.
    const notes = {
      ...{ notes_for_client: 'Voor de klant', notes_for_worker: 'Voor Wim' },
      // at the price for the client and for the worker
      ...(kind === 'bookings' && { offered_terms: {} }),
    }
    const ids = { client_id: 1, worker_id: 1, location_id: 1, location_ids: [1] }
    platform.databases[0]!.insert(kind, { ...ids, ...notes, mode: 'Manual' } as never)
    const read = async (name: string) => {
      const { data } = await list(name, `/resources/${kind}`)
      // Gives the names of the fields that came through, so the comparisons below fail on a field
      // too many as well as on one too few.
      return Object.keys(notes).filter((field) => field in data[0].attributes)
    }
    expect(await read('zorgplein')).toEqual(['notes_for_client'])
    expect(await read('wim')).toEqual(['notes_for_worker'])
  },
)

test('a contact gets what is for the locations of its roles, and nothing without a role', async () => {
  const database = platform.databases[0]!
  // A second location of the same client: if sight went by client alone, the contact would get the
  // records of both places.
  const elsewhere = database.insert('locations', { client_id: 1, name: 'Hal' }).id
  const placeOf = (location_id: number) => ({ client_id: 1, location_id })
  // The first round makes records at location 1 for worker 1, the second at the new location for
  // worker 2. So in the kinds compared below, id 1 belongs to the one place and id 2 to the other.
  for (const [index, location_id] of [1, elsewhere].entries()) {
    const worker_id = index + 1
    const placement = database.insert('placements', { client_id: 1, worker_id, mode: 'Automatic' } as never)
    const shift = database.insert('shifts', {
      ...{ ...plainShift, ...shiftOn('2024-06-03'), ...placeOf(location_id), status: 'Declared' },
      ...{ worker_id, placement_id: placement.id },
    })
    database.insert('declarations', { client_id: 1, worker_id, shift_id: shift.id, components: [] } as never)
    database.insert('contracts', { client_id: 1, worker_id, location_ids: [location_id] } as never)
    database.insert('pools', { pool_type: 'Favorites', client_ids: null, location_ids: [location_id] })
    database.insert('documents', {
      ...{ model_type: 'App\\Models\\Worker', model_id: worker_id, document_type_id: 1 },
    } as never)
  }
  // The documents above already name type 1, which is the number that this insert takes. Its flag
  // is what lets relations such as clients see documents of the type.
  database.insert('documentTypes', { title: 'Diploma', visible_to_relations: true } as never)

  const kinds = ['declarations', 'placements', 'contracts', 'pools', 'documents', 'workers']
  // Keeps the order of kinds, so that a whole round can be compared with one list of id lists.
  const listAll = () =>
    Promise.all(kinds.map(async (kind) => (await list(zorgplein, `/resources/${kind}`)).ids))
  const giveRoles = (location_roles: Record<string, ClientContactLocationRole[]>) =>
    database.update('clientContacts', 1, { location_roles })

  giveRoles({ 1: ['Edit'] })
  // With a role at location 1 alone, each kind shows its first record and nothing from the other
  // place.
  expect(await listAll()).toEqual(kinds.map(() => [1]))
  giveRoles({ 1: ['Edit'], [elsewhere]: ['Edit'] })
  expect(await listAll()).toEqual(kinds.map(() => [1, 2]))
  // The location is still named, but with an empty list of roles. That has to count as no role at
  // all.
  giveRoles({ 1: [] })
  expect(await listAll()).toEqual(kinds.map(() => []))
})

test('clients can offer work to the pools that are for all of them, and do not see who is in those', async () => {
  const database = platform.databases[0]!
  // One pool is for client 2 and the other names no clients, which makes it open to all of them.
  // Worker 2 is in both.
  const other = database.insert('pools', { pool_type: 'Workers', title: 'Oost', client_ids: [2] })
  const shared = database.insert('pools', { pool_type: 'Workers', title: 'Vaste kern' })
  for (const { id } of [other, shared]) database.insert('poolMembers', { pool_id: id, worker_id: 2 } as never)
  const kinds = ['pools', 'pool_members', 'workers']
  const seen = await Promise.all(kinds.map(async (kind) => (await list(zorgplein, `/resources/${kind}`)).ids))
  // The contact gets the shared pool but neither membership. Worker 2 stays unseen too: the
  // workers list holds just worker 1, who has a shift at this client.
  expect(seen).toEqual([[shared.id], [], [1]])
})

test('who wants to work somewhere is for contacts who may look at its requests', async () => {
  const database = platform.databases[0]!
  // Worker 2 has no other tie to the client, so this response alone decides whether the contact
  // gets to see that worker.
  database.insert('optations', { shift_id: 1, worker_id: 2, status: 'Active' })
  const listFor = async (role: ClientContactLocationRole) => {
    // The role replaces the earlier ones, so a call doesn't build on the call before it.
    database.update('clientContacts', 1, { location_roles: { 1: [role] } })
    const kinds = ['shifts', 'optations', 'workers']
    return Promise.all(kinds.map(async (kind) => (await list(zorgplein, `/resources/${kind}`)).ids))
  }
  // With View the contact sees the open shift 1, the response to it and therefore worker 2.
  expect(await listFor('View')).toEqual([[1, 2], [1], [1, 2]])
  // With the approval role shift 1 drops out, as nobody works it yet, and the response and worker
  // 2 go with it.
  expect(await listFor('DeclarationApproval')).toEqual([[2], [], [1]])
})

test('workers do not learn what clients pay for them', async () => {
  const database = platform.databases[0]!
  // The client pays 25, of which 17 is for the worker. The two lines of the declaration below
  // split it the same way, 17 and 8.
  database.update('shifts', 2, { worker_rate: 17, client_rate: 25, margin_formula_id: 1 })
  database.insert('marginFormulas', { title: 'Marge', sort_order: 1 } as never)
  // One amount that the worker may know and one that shows what is earned on it; the last
  // expectation keeps them apart.
  const expense_settings = { amount_per_unit: 0.23, mediation_amount: 0.1 }
  database.insert('costComponents', { title: 'Reiskosten', expense_settings } as never)
  const line = { declaration_id: 1, payable_by: 'Client' }
  database.insert('declarations', {
    ...{ shift_id: 2, worker_id: 1, client_id: 1 },
    components: [
      { ...line, id: 1, amount: 17, payable_to_worker: true },
      { ...line, id: 2, amount: 8, payable_to_worker: false },
    ],
  } as never)
  // Goes through the sync instead of a list, so that one answer covers all four kinds of record.
  const { body } = await platform.send('GET /sync', { token: await platform.signIn(wim) })
  const { costComponents, declarations, marginFormulas, shifts } = body.resources
  expect(marginFormulas).toEqual([])
  expect(shifts[1]).toMatchObject({ worker_rate: 17 })
  expect(shifts[1]).not.toHaveProperty('client_rate')
  // The line of 8 that isn't paid to the worker is left out as a whole, since its amount with the
  // other would add up to the client's price.
  expect(declarations[0].components).toMatchObject([{ id: 1, amount: 17 }])
  expect(costComponents[0].expense_settings).toEqual({ amount_per_unit: 0.23 })
})

test('records come anew when the agency shows or hides more of them', async () => {
  const database = platform.databases[0]!
  // Gives the shift a rate to hide; without it the last expectation would hold even if nothing
  // were hidden.
  database.update('shifts', 1, { client_rate: 25 })
  const token = await platform.signIn(zorgplein)
  const sync = async (since = '') => {
    const { body } = await platform.send('GET /sync', { token, query: { since } })
    return { ...body.meta, shifts: body.resources.shifts }
  }
  const { queried_at } = await sync()
  // Nothing has changed, so the moment asked for comes back as since and shifts are absent, not an
  // empty list.
  expect(await sync(queried_at)).toMatchObject({ since: queried_at, shifts: undefined })
  // This touches the contact and no shift. A sync that looked at changed shifts alone would leave
  // the old rates with the client.
  database.update('clientContacts', 1, { flags: { hide_rates: true, hide_contracts: false } })
  const hidden = await sync(queried_at)
  // A since of null marks a full sync: both shifts come again although neither was changed after
  // the first one.
  expect(hidden).toMatchObject({ since: null, shifts: [{ id: 1 }, { id: 2 }] })
  expect(hidden.shifts[0]).not.toHaveProperty('client_rate')
})

test('a worker who is not wanted at a client is offered no work there, and not told why', async () => {
  const database = platform.databases[0]!
  // The unwanted worker is number 2, in a pool that applies to client 1, where shift 1 is open.
  const pool = database.insert('pools', { pool_type: 'Blacklist', client_ids: [1] } as never)
  database.insert('poolMembers', { pool_id: pool.id, worker_id: 2 } as never)
  // to which nothing holds them any more
  database.insert('optations', { shift_id: 1, worker_id: 2, status: 'Cancelled' })
  // An alert about the shift went to this worker, which mustn't bring it back into sight either.
  const alert = database.insert('shiftAlerts', { message: {}, shift_ids: [1] })
  database.insert('shiftAlertRecipients', { shift_alert_id: alert.id, worker_id: 2 })
  // Pools and memberships are checked too, because seeing either would tell the worker about being
  // on that list.
  for (const resource of ['shifts', 'pools', 'pool_members']) {
    expect((await list('wilma', `/resources/${resource}`)).ids).toEqual([])
  }
  // The other worker isn't in the pool and keeps both shifts.
  expect((await list(wim, '/resources/shifts')).ids).toEqual([1, 2])
})

test('a worker who responded in vain learns that the shift is taken, not what it pays the other', async () => {
  const database = platform.databases[0]!
  database.update('shifts', 2, { worker_rate: 17 })
  // This response, though cancelled, is what lets worker 2 see shift 2, which worker 1 has.
  database.insert('optations', { shift_id: 2, worker_id: 2, status: 'Cancelled' })
  const rateFor = async (name: string) => {
    const { data } = await list(name, '/resources/shifts')
    // Finding no shift would throw here, so an undefined rate proves that the shift was sent
    // without it.
    return data.find(({ id }: { id: number }) => Number(id) === 2).attributes.worker_rate
  }
  expect([await rateFor('wim'), await rateFor('wilma')]).toEqual([17, undefined])
})

test('records are written by those who may, and refused by field', async () => {
  // The address holds method and path in one, so this serves creating, changing and deleting
  // alike. The status is left for the test to judge.
  const write = async (name: string, address: string, body?: unknown) =>
    platform.send(address, { token: await platform.signIn(name), body })

  expect((await write(wim, 'POST /resources/roles', { title: { nl: 'Kok' } })).status).toBe(403)
  // A title of only spaces counts as empty, and the errors are kept under the name of the field.
  expect((await write(staff, 'POST /resources/roles', { title: { nl: ' ' } })).body.errors).toHaveProperty(
    'title',
  )
  // Sends along what a client doesn't get to decide: an id, a model and a creator. The answer has
  // id 1, Role and the signed-in user instead. Of the custom attributes custom_a is taken over,
  // while the title among them doesn't replace the real one.
  const created = await write(staff, 'POST /resources/roles', {
    ...{ id: 99, $model: 'Client', title: { nl: 'Kok' }, created_by_user_id: 5 },
    custom_attributes: { custom_a: 1, title: 'other' },
  })
  expect(created.body.data).toMatchObject({
    id: 1,
    attributes: { $model: 'Role', title: { nl: 'Kok' }, custom_a: 1, created_by_user_id: 1 },
  })
  // Two shifts still have this role, and the refusal says how many. Once shifts 1 and 2 are
  // removed below, the same request goes through.
  const inUse = await write(staff, 'DELETE /resources/roles/1')
  expect(inUse).toMatchObject({ status: 409, body: { message: expect.stringContaining('2 diensten') } })
  for (const id of [1, 2]) platform.databases[0]!.remove('shifts', id)
  await write(staff, 'DELETE /resources/roles/1')
  expect((await list(staff, '/resources/roles')).ids).toEqual([])
  // Users can't be deleted along this way, not even by staff, so the method itself is refused.
  expect((await write(staff, 'DELETE /resources/users/1')).status).toBe(405)

  // Asks for a shared view on purpose: a worker's view comes out private all the same.
  const view = { title: { nl: 'Mijn' }, is_private: false, type: 'Shift', filter: { q: [] }, sort_order: 1 }
  const own = await write(wim, 'POST /resources/views', view)
  expect(own.body.data.attributes.is_private).toBe(true)
  // Being private, the view doesn't exist for another worker: 404 instead of 403.
  expect((await write('wilma', 'PATCH /resources/views/1', view)).status).toBe(404)
})

test('a sync brings what changed, what came into sight and what went out of it', async () => {
  const [database] = platform.databases
  // Without since the parameter is left out of the query altogether, as on a first visit.
  const sync = async (token: string, since?: string) =>
    (await platform.send('GET /sync', { token, query: since ? { since } : {} })).body
  const tokens = { staff: await platform.signIn(staff), wim: await platform.signIn(wim) }

  const full = { staff: await sync(tokens.staff), wim: await sync(tokens.wim) }
  // No starting moment in the answer means that everything was sent.
  expect(full.staff.meta.since).toBeNull()
  expect(full.staff.resources.shifts).toHaveLength(3)
  // A full sync names a kind of which the user may see nothing, with an empty list. A later sync
  // leaves out kinds without changes.
  expect(full.wim.resources).toMatchObject({
    shifts: [{ id: 1 }, { id: 2 }],
    salaryHouses: [],
    locations: [{ id: 1 }],
  })

  // Each user goes on from the moment that their own first sync reported.
  const since = { staff: full.staff.meta.queried_at, wim: full.wim.meta.queried_at }
  expect(await sync(tokens.staff, since.staff)).toMatchObject({ resources: {}, meta: { since: since.staff } })

  // the other client's shift takes its place: its location was there all along
  database?.remove('shifts', 1)
  // Shift 4 is at client 2 and location 2, of which the worker had seen nothing so far.
  database?.insert('shifts', { ...plainShift, ...shiftOn('2024-06-21'), client_id: 2, location_id: 2 })
  const changes = { staff: await sync(tokens.staff, since.staff), wim: await sync(tokens.wim, since.wim) }
  // Staff had both locations already, so the new shift brings them nothing but shifts.
  expect(Object.keys(changes.staff.resources)).toEqual(['shifts'])
  // The removed shift comes as an id with a deleted_at, so that the receiver can drop it.
  expect(changes.staff.resources.shifts).toMatchObject([
    { id: 1, deleted_at: '2024-06-10 10:00:00' },
    { id: 4 },
  ])
  expect(changes.wim.resources.shifts).toMatchObject([
    { id: 4 },
    { id: 1, deleted_at: '2024-06-10 10:00:00' },
  ])
  // Location 2 wasn't changed, yet it is sent because it has come into sight with shift 4.
  // Location 1 isn't reported as gone, since shift 2 keeps it in sight.
  expect(changes.wim.resources.locations).toMatchObject([{ id: 2 }])

  // A since that can't be placed leads to a full sync instead of an error.
  expect((await sync(tokens.staff, 'from another run')).meta.since).toBeNull()
})

test('staff sync the shifts of the last month and later, with what belongs to them; workers sync all', async () => {
  // The platform from beforeEach has a fixed clock. It is closed before another takes its place,
  // because afterEach closes just the one that the variable then holds.
  await platform.close()
  let now = testNow
  // The clock reads the variable at each call, so raising now further on moves the platform's
  // time.
  platform = await startTestPlatform({ now: () => now })
  const database = platform.databases[0]!
  // the fourth and the fifth
  for (const date of ['2024-05-09', '2024-05-10']) {
    const worked = { ...plainShift, ...shiftOn(date), status: 'Booked', worker_id: 1 } as const
    // Each shift gets a response of its own: response 1 belongs to shift 4 and response 2 to shift
    // 5.
    const { id: shift_id } = database.insert('shifts', worked)
    database.insert('optations', { shift_id, worker_id: 1, status: 'Active' })
  }
  const sync = async (name: string, since = '') => {
    const token = await platform.signIn(name)
    const { resources, meta } = (await platform.send('GET /sync', { token, query: { since } })).body
    const ids = ['shifts', 'optations'].map((table) => resources[table]?.map(({ id }: Row) => id))
    return { ids, resources, since: meta.queried_at }
  }
  const first = await sync(staff)
  // Today is 2024-06-10, so a month back is 2024-05-10: shift 5 of that day just belongs, shift 4
  // of the day before doesn't. Its response stays away with it.
  expect(first.ids).toEqual([[1, 2, 3, 5], [2]])
  // The worker's own past has no such limit: both old shifts and both responses come along.
  expect((await sync(wim)).ids).toEqual([
    [1, 2, 4, 5],
    [1, 2],
  ])
  // The limit is for the sync alone; an ordinary list gives staff the older shift as well.
  expect((await list(staff, '/resources/shifts')).ids).toEqual([1, 2, 3, 4, 5])

  // Changes a shift that staff don't have from the first sync. It is too old, so the change
  // mustn't bring it in.
  database.update('shifts', 4, { comments: 'Nagekeken' })
  const second = await sync(staff, first.since)
  expect(second.ids).toEqual([undefined, undefined])
  // One day on, the month begins at 2024-05-11 and shift 5 falls out of it, without being changed
  // itself.
  now += 24 * 3_600_000
  const third = await sync(staff, second.since)
  expect(third.ids).toEqual([[5], [2]])
  // Shift 5 still exists, but it is reported as deleted so that staff's copy drops it, along with
  // its response.
  expect(third.resources.shifts[0].deleted_at).toBeTruthy()
})

test('files are read with the token in the header only, by those who may see them', async () => {
  const body = new FormData()
  // The text has five characters of one byte each, which gives the size of 5 expected below.
  body.append('file', new File(['Hallo'], 'brief.txt', { type: 'text/plain' }))
  const token = await platform.signIn(wim)
  const { data } = (await platform.send('POST /actions/upload_file', { token, body })).body
  expect(data.attributes).toMatchObject({ name: 'brief.txt', size: 5, mime_type: 'text/plain' })

  // The number and the path both lead to the same content.
  expect((await platform.send(`GET /files/${data.id}`, { token })).body).toBe('Hallo')
  expect((await platform.send(`GET /files/${data.attributes.path}`, { token })).body).toBe('Hallo')
  // The same valid token in the query doesn't count as signing in, hence 401 and not 404.
  expect((await platform.send(`GET /files/${data.id}`, { query: { api_token: token } })).status).toBe(401)
  const other = await platform.signIn('wilma')
  // Another worker is properly signed in but can't see the file, and gets the answer for a file
  // that isn't there.
  expect((await platform.send(`GET /files/${data.id}`, { token: other })).status).toBe(404)
  // A list of ids may name one that doesn't exist; the filter then simply gives the files that it
  // does find.
  const query = { filter: JSON.stringify(filterFromObject({ id: [data.id, 999] })) }
  expect((await list(wim, '/resources/files', query)).ids).toEqual([data.id])
})
