/*
 * Tests the import of worked hours from a sheet, by posting rows as staff and reading the
 * declarations that come of it. Each test starts with worker 1 having two booked shifts on 5 June
 * 2024, from 08:00 to 12:00 and from 18:00 to 22:00. The default row falls on the first and the
 * fields in later move it to the second, so tests state only what differs.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import type { Shift } from '@/domain/records/shifts'
import { createAgencies } from '../data/agencies'
import type { Database } from '../database'
import { plainShift, shiftOn, startTestPlatform } from '../testPlatform'

let platform: Awaited<ReturnType<typeof startTestPlatform>>
let database: Database
let morning: Shift
let evening: Shift

beforeEach(async () => {
  platform = await startTestPlatform({ seed: ({ now }) => createAgencies({ scale: 'small', now }) })
  database = platform.databases[0]!
  const booked = database.all('shifts').filter(({ status, worker_id }) => status === 'Booked' && worker_id)
  const worker_id = 1
  // Has to come before the planning below. With all other shifts of this worker cancelled, a row
  // can only match the two that are planned next, even if one of those was just cancelled here.
  for (const shift of database.all('shifts')) {
    if (shift.worker_id === worker_id) database.update('shifts', shift.id, { status: 'Cancelled' })
  }
  const plan = ({ id }: Shift, from: string, until: string) =>
    database.update('shifts', id, {
      ...{ worker_id, status: 'Booked', date: '2024-06-05', placement_id: null },
      ...{ starts_at: `2024-06-05 ${from}:00`, ends_at: `2024-06-05 ${until}:00` },
    })
  morning = plan(booked[0]!, '08:00', '12:00')
  evening = plan(booked[1]!, '18:00', '22:00')
})
afterEach(() => platform.close())

async function importRows(rows: object[], login = 'staff') {
  const credentials = { email: `${login}@vlot.example`, password: 'demo1234', device_uuid: 'test' }
  const { body } = await platform.send('POST /v1/tenant/1/auth/create_token', { body: credentials })
  return platform.send('POST /v1/tenant/1/actions/import_declarations', { token: body.token, body: { rows } })
}

const row = (row_number: number, fields: object = {}) => ({
  ...{ row_number, worker_id: 1, date: '2024-06-05', start_time: '08:00', end_time: '12:30' },
  ...fields,
})
const later = { start_time: '17:30', end_time: '21:00', minutes_breaktime: 30, comments: 'Druk' }

test('each row is declared on the shift of its hours', async () => {
  // The evening comes first on purpose of the check: the answer follows the order of the rows, not
  // that of the day. Its hours start half an hour before the shift and still match, as they
  // overlap.
  const { status, body } = await importRows([row(1, later), row(2)])
  expect(status).toBe(200)
  const declarations = body.data.map(({ id }: { id: string }) => database.find('declarations', Number(id)))
  expect(declarations).toMatchObject([
    { shift_id: evening.id, comments: 'Druk', shift_attributes: { hours_breaktime: 0.5 } },
    { shift_id: morning.id, shift_attributes: { ends_at: '2024-06-05 12:30:00' } },
  ])
})

test('a break that the sheet leaves out is as planned, and an empty one is none', async () => {
  database.update('shifts', morning.id, { hours_breaktime: 0.5 })
  database.update('shifts', evening.id, { hours_breaktime: 0.5 })
  // The first row has no break field at all and gets the planned half hour. The second has the
  // field with null, which counts as zero minutes.
  const { body } = await importRows([row(1), row(2, { ...later, minutes_breaktime: null })])
  const breaks = body.data.map(
    ({ id }: { id: string }) => database.find('declarations', Number(id))?.shift_attributes.hours_breaktime,
  )
  expect(breaks).toEqual([0.5, 0])
})

test.each([true, false])(
  'who began a night after midnight began on the next day (named: %s)',
  async (isNamed) => {
    // Midnight at the start of 5 June is 22 hours from the planned start, that of 6 June only 2,
    // so the latter is meant. This has to work with a named shift as well as with one found by its
    // hours.
    const night = { starts_at: '2024-06-05 22:00:00', ends_at: '2024-06-06 07:00:00' }
    database.update('shifts', evening.id, night)
    const { body } = await importRows([
      row(1, { shift_id: isNamed ? evening.id : null, start_time: '00:00', end_time: '07:00' }),
    ])
    expect(database.find('declarations', Number(body.data[0].id))?.shift_attributes).toMatchObject({
      starts_at: '2024-06-06 00:00:00',
      ends_at: '2024-06-06 07:00:00',
    })
  },
)

// the evening before the night is work, and so is the morning after it
test.each([
  { planned: [null, null], worked: ['20:00', '09:00'], onCall: ['05 22:00', '06 07:00'] },
  { planned: ['05 23:00', '06 06:30'], worked: ['23:30', '06:00'], onCall: ['05 23:30', '06 06:00'] },
])('a sleeping duty worked from $worked.0 to $worked.1 stays one as planned', async (night) => {
  // Turns '05 22:00' into '2024-06-05 22:00:00' and leaves null as it is, for a shift without
  // planned on-call times.
  const at = (time: string | null | undefined) => time && `2024-06-${time}:00`
  const [start_time, end_time] = night.worked
  database.update('shifts', evening.id, {
    ...{ starts_at: at('05 22:00')!, ends_at: at('06 07:00')!, on_call_shift_type: 'SleepAtLocation' },
    ...{ on_call_starts_at: at(night.planned[0]), on_call_ends_at: at(night.planned[1]) },
  })
  const { body } = await importRows([row(1, { shift_id: evening.id, start_time, end_time })])
  // Without planned on-call times the whole shift counts, 22:00 to 07:00, also when more was
  // worked around it. In the other case 23:00 to 06:30 is cut down to the worked 23:30 to 06:00.
  expect(database.find('declarations', Number(body.data?.[0].id))?.shift_attributes).toMatchObject({
    on_call_starts_at: at(night.onCall[0]),
    on_call_ends_at: at(night.onCall[1]),
  })
})

test('the same hours are never declared twice, and nothing is kept of a refused import', async () => {
  const count = database.all('declarations').length
  // Row 3 declares the morning, so row 5 finds it declared already. Row 8 is correct, yet it isn't
  // kept either.
  const { status, body } = await importRows([row(3), row(5), row(8, later)])
  expect(status).toBe(422)
  expect(body.error.meta.errors).toEqual([
    { message: 'Deze uren zijn al gedeclareerd.', error: { meta: { row_number: 5 } } },
  ])
  expect(database.all('declarations')).toHaveLength(count)
  // Succeeds only because the refused import left the morning shift undeclared. Naming the shift
  // in the next row doesn't get round the check.
  expect((await importRows([row(3)])).status).toBe(200)
  expect((await importRows([row(3, { shift_id: morning.id })])).status).toBe(422)
})

test('unplanned hours need a placement to be declared in', async () => {
  const placement = database
    .all('placements')
    .filter(({ worker_id }) => worker_id === 1)
    .at(-1)!
  const unplanned = {
    date: '2024-06-06',
    role_id: placement.role_id,
    location_id: placement.location_ids?.[0],
  }
  // the same work elsewhere at the client is another one
  const { id, created_at, updated_at, ...terms } = placement
  // Has the same terms apart from the location. Without a location in the row both placements
  // would fit, and the row would be refused as ambiguous.
  database.insert('placements', { ...terms, location_ids: [9999] })
  // planned elsewhere, but that wasn't worked
  const planned = { worker_id: 1, ...shiftOn('2024-06-06', '08:00') }
  const { id: missedId } = database.insert('shifts', { ...plainShift, ...planned, status: 'Declared' })
  const [declared] = database.all('declarations')
  // Makes the declared shift count as not worked, so that it doesn't block hours at another place
  // on that day.
  const shift_attributes = { ...declared!.shift_attributes, is_cancelled: true }
  database.insert('declarations', { ...declared!, shift_id: missedId, shift_attributes })
  // A row that names a shift is never declared in a placement instead. Without the name, the same
  // hours are.
  expect((await importRows([row(1, { ...unplanned, shift_id: missedId })])).status).toBe(422)
  const { body } = await importRows([row(1, unplanned)])
  const shiftId = database.find('declarations', Number(body.data[0].id))?.shift_id
  expect(database.find('shifts', shiftId)).toMatchObject({ placement_id: placement.id, status: 'Declared' })
  expect((await importRows([row(1, { ...unplanned, date: '2024-06-07', role_id: 9999 })])).status).toBe(422)
})

test('every mistake is told at its row', async () => {
  // Some rows fail while they are parsed and others only against the planning, but all are
  // reported in one answer. In row 3 the break of 5 hours exceeds the 4.5 worked. Row 6 names a
  // shift of another day. Row 7 lacks both times, and the repeated message is told once.
  const { body } = await importRows([
    row(1, { worker_id: null }),
    row(2, { end_time: null }),
    row(3, { minutes_breaktime: 300 }),
    row(4, { date: '2024-06-20' }),
    row(5, { date: null }),
    row(6, { shift_id: morning.id, date: '2024-06-04' }),
    row(7, { start_time: null, end_time: null }),
    row(8, { expenses: { component_1: 2.5 } }),
  ])
  expect(body.error.meta.errors.map(({ message }: { message: string }) => message)).toEqual([
    'Kies een kandidaat.',
    'Vul een tijd in.',
    'De pauze is langer dan de dienst.',
    'Deze uren zijn nog niet gewerkt.',
    'Kies een datum.',
    'De kandidaat heeft dan geen dienst die hierbij past.',
    'Vul een tijd in.',
    'Reiskosten per kilometer: dit gaat in stappen van 1.',
  ])
})

test('only staff import', async () => {
  expect((await importRows([row(1)], 'werker')).status).toBe(403)
})
