/*
 * Tests how workers and staff declare days in a placement for which no shifts were planned,
 * through the same requests that the apps send. Each test starts a platform of its own with small
 * seeded data, signs in, posts days and then looks in the database for the shifts and declarations
 * that came of it. The agency's flow settings and the placement are changed directly in the
 * database where a test needs other rules. The last test covers which finished shifts a worker is
 * still asked to declare.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { getDeclaredFigures } from '@/domain/declarations/declaredFigures'
import type { Placement } from '@/domain/records/shifts'
import { createAgencies } from '../data/agencies'
import { demoLogins } from '../data/demoLogins'
import type { Database } from '../database'
import { startTestPlatform } from '../testPlatform'

let platform: Awaited<ReturnType<typeof startTestPlatform>>
let database: Database
let placement: Placement

// A new platform for each test means that changed settings, rates and shifts don't carry over to
// the next one.
beforeEach(async () => {
  platform = await startTestPlatform({ seed: ({ now }) => createAgencies({ scale: 'small', now }) })
  database = platform.databases[0]!
  // of the worker who can sign in; the last one is theirs to fill in
  placement = database
    .all('placements')
    .filter(({ worker_id }) => worker_id === 1)
    .at(-1)!
  // nothing else is in the way
  for (const shift of database.all('shifts')) {
    // Cancelled shifts don't stand in the way of a declaration for the same hours, so the days
    // below can be declared whatever was seeded.
    if (shift.worker_id === placement.worker_id) database.update('shifts', shift.id, { status: 'Cancelled' })
  }
})
afterEach(() => platform.close())

/**
 * The name is the part of the demo login's address before the @, such as "werker", "klant" or
 * "staff".
 */
async function signIn(name: string): Promise<string> {
  const { email, password } = demoLogins.find((login) => login.email.startsWith(`${name}@`))!
  const body = { email, password, device_uuid: 'test' }
  return (await platform.send('POST /v1/tenant/1/auth/create_token', { body })).body.token
}

/**
 * A day from 16:00 to 22:00 with half an hour of break, so 5.5 hours. The given fields come last
 * and replace the standard ones, expenses included.
 */
const day = (date: string, fields: object = {}) => ({
  ...{ date, starts_at: `${date} 16:00:00`, ends_at: `${date} 22:00:00`, hours_breaktime: 0.5 },
  expenses: [{ cost_component_id: 1, value: 20 }],
  ...fields,
})

/**
 * Signs in anew for each request and gives back the whole answer, so a test can look at the status
 * as well as the message.
 */
const declare = async (days: object[], name = 'werker') =>
  platform.send('POST /v1/tenant/1/actions/declare_shifts_in_placement', {
    token: await signIn(name),
    body: { placement_id: placement.id, shifts: days },
  })

const listShifts = () => database.all('shifts').filter(({ placement_id }) => placement_id === placement.id)

test('days in a placement become declared shifts, with their pay and expenses', async () => {
  // The later day is sent first: the shifts are expected in the order of the request, not in that
  // of their dates.
  expect((await declare([day('2024-06-07'), day('2024-06-05', { comments: 'Druk' })])).status).toBe(200)
  const shifts = listShifts()
  expect(shifts).toMatchObject([
    { date: '2024-06-07', status: 'Declared', location_id: placement.location_ids?.[0] },
    { date: '2024-06-05', status: 'Declared' },
  ])
  const declaration = database.all('declarations').find(({ shift_id }) => shift_id === shifts[1]?.id)!
  expect(declaration).toMatchObject({ comments: 'Druk', is_correction: false })
  const components = declaration.components.map((component) => ({
    ...component,
    cost_component: database.find('costComponents', component.cost_component_id),
  }))
  // Six hours less the break make 5.5. The expense is declared as a quantity, and 20 of them at
  // 0.23 come to 4.60.
  expect(getDeclaredFigures([{ components }])).toMatchObject({ worked_hours: 5.5, expenses_amount: 4.6 })
})

test.each<[name: string, days: object[], status: number, who?: string]>([
  ['a day after today', [day('2024-06-11')], 422],
  ['a shift that is still to come today', [day('2024-06-10')], 422],
  ['a day before the placement', [day('2024-04-20')], 422],
  ['the same hours twice', [day('2024-06-07'), day('2024-06-07')], 422],
  ['another location', [day('2024-06-07', { location_id: 9999 })], 422],
  [
    'an expense that the placement has not',
    [day('2024-06-07', { expenses: [{ cost_component_id: 3, value: 1 }] })],
    422,
  ],
  ['a client', [day('2024-06-07')], 403, 'klant'],
])('%s is refused, and nothing is declared', async (_, days, status, who) => {
  // Cases without a fourth value pass undefined here, so the request is made as the standard
  // worker.
  expect((await declare(days, who)).status).toBe(status)
  // The status alone isn't enough: a refused request must not leave a shift behind either.
  expect(listShifts()).toEqual([])
})

test('who was planned elsewhere but didn’t work there can declare the day', async () => {
  const worked = day('2024-06-07')
  await declare([worked])
  // The shift made by the first declaration now plays the part of the planned one. It is sent to
  // declare_shifts by its id, with the same hours unless the fields say otherwise.
  const planned = { ...worked, shift_id: listShifts()[0]!.id }
  const declarePlanned = async (fields: object) =>
    platform.send('POST /v1/tenant/1/actions/declare_shifts', {
      token: await signIn('werker'),
      body: { shifts: [{ ...planned, ...fields }] },
    })
  // Calling in sick frees the hours, so the same day can be declared once more. The attempt after
  // that clashes with the shift that was just made.
  await declarePlanned({ is_cancelled: true, cancellation_reason: 'Sick' })
  expect((await declare([worked])).status).toBe(200)
  expect((await declare([worked])).status).toBe(422)
  // nor are the hours paid twice when the first place takes them back
  expect((await declarePlanned({})).body.errors).toHaveProperty(['shifts.0.starts_at'])
  // This starts at 22:00, exactly when the other shift ends. Hours that only touch don't overlap,
  // so it is accepted.
  const evening = { starts_at: '2024-06-07 22:00:00', ends_at: '2024-06-07 23:00:00', hours_breaktime: 0 }
  expect((await declarePlanned(evening)).status).toBe(200)
  // The evening hour is taken back again, so that only the second declaration should still count.
  await declarePlanned({ is_cancelled: true, cancellation_reason: 'Sick' })
  const { location_id } = listShifts()[0]!
  const relationship = database
    .all('relationships')
    .find((one) => one.worker_id === placement.worker_id && one.location_id === location_id)
  // One shift of 5.5 hours remains, which shows that cancelled hours are also taken off the totals
  // of the relationship.
  expect(relationship).toMatchObject({ number_of_worked_shifts: 1, number_of_worked_hours: 5.5 })
})

test('nobody declares in a placement that shifts are planned for', async () => {
  // The mode is the only thing that changes; the same day is accepted in the first test.
  database.update('placements', placement.id, { mode: 'Automatic' })
  expect((await declare([day('2024-06-07')])).status).toBe(422)
})

test('nor do workers where the agency declares their hours', async () => {
  // The setting goes on every configuration, so the test doesn't depend on which one the placement
  // uses. The other settings are kept.
  for (const { id, settings } of database.all('flowConfigurations')) {
    const own = { ...settings, workersCannotAccessDeclarations: true }
    database.update('flowConfigurations', id, { settings: own })
  }
  expect((await declare([day('2024-06-07')])).status).toBe(403)
  // The same day is accepted from staff, so the refusal comes from who asks and not from the day
  // itself.
  expect((await declare([day('2024-06-07')], 'staff')).status).toBe(200)
})

test('hours that nobody planned are never as planned: someone approves them, also when they come again', async () => {
  for (const { id, settings } of database.all('flowConfigurations')) {
    const own = { ...settings, declarationApprovalRequiredWhen: 'WhenModified' as const }
    database.update('flowConfigurations', id, { settings: own })
  }
  await declare([day('2024-06-07')])
  const [shift] = listShifts()
  // Gives the moment of approval, so null means that the declaration is still open. Without a
  // declaration it would be undefined, which toBeNull doesn't accept, so the checks also prove
  // that there is one.
  const isOpen = () =>
    database.all('declarations').find(({ shift_id }) => shift_id === shift?.id)?.approved_at
  expect(isOpen()).toBeNull()
  const { starts_at, ends_at, hours_breaktime } = shift!
  // The hours go back exactly as they were stored. Nothing was modified, yet approval must still
  // be needed, as the shift itself came from a declaration.
  await platform.send('POST /v1/tenant/1/actions/declare_shifts', {
    token: await signIn('werker'),
    body: { shifts: [{ shift_id: shift!.id, starts_at, ends_at, hours_breaktime }] },
  })
  expect(isOpen()).toBeNull()
})

test('a day has the agreed rates where shifts are made with theirs, and that of the closest shift type', async () => {
  for (const { id, settings } of database.all('flowConfigurations')) {
    const own = { ...settings, momentOfRateCalculation: 'ShiftCreation' as const }
    database.update('flowConfigurations', id, { settings: own })
  }
  const [set] = database.all('shiftTypeSets')
  const types = database.all('shiftTypes').filter(({ shift_type_set_id }) => shift_type_set_id === set?.id)
  const late = types.find(({ title }) => title === 'Late dienst')!
  // Only the late type gets 31 and the others get 20, so the rate on the shift shows which type
  // was chosen for 16:00 to 22:00.
  const rates = types.map((type) => [type.key, { rate: type === late ? 31 : 20 }])
  const rate_agreement_for_worker = {
    type: 'ShiftTypeSet' as const,
    ...{ shift_type_set_id: set!.id, shift_type_rates: Object.fromEntries(rates) },
  }
  database.update('placements', placement.id, {
    settings: { ...placement.settings, rate_agreement_for_worker },
  })
  expect((await declare([day('2024-06-07')])).status).toBe(200)
  expect(listShifts()).toMatchObject([{ worker_rate: 31, shift_type_id: late.id }])
})

test('who is employed and self-employed is paid as the type of the placement says', async () => {
  // Finds the payout method or placement type for self-employed work, so that both sides of the
  // test point to the same labor relation.
  const idOf = (table: 'payoutMethods' | 'placementTypes') =>
    database.all(table).find(({ labor_relation }) => labor_relation === 'SelfEmployed')!.id
  const rate = { type: 'Fixed' as const, fixed_rate: 33 }
  database.insert('workerRateAgreements', {
    ...{ worker_id: 1, payout_method_id: idOf('payoutMethods'), sort_order: 9, rate },
  })
  // Without a payout method on the placement, the labor relation has to come from its type. The
  // rate of 33 then comes from the agreement added above, and the 50 from the placement.
  database.update('placements', placement.id, {
    ...{ payout_method_id: null, placement_type_id: idOf('placementTypes') },
    settings: { ...placement.settings, rate_agreement_for_client: { type: 'Fixed', fixed_rate: 50 } },
  })
  await declare([day('2024-06-07')])
  expect(listShifts()).toMatchObject([{ labor_relation: 'SelfEmployed', worker_rate: 33, client_rate: 50 }])
})

test('with all rates agreed, staff hear that it is the agreement with the worker that lacks', async () => {
  // With the worker's agreements gone, the rates in the placement are all that is left.
  for (const { id } of database.all('workerRateAgreements')) database.remove('workerRateAgreements', id)
  const rate = { type: 'Fixed' as const, fixed_rate: 30 }
  const settings = { rate_agreement_for_worker: rate, rate_agreement_for_client: rate }
  // The settings are replaced as a whole here and not merged, so nothing else from the seeded
  // placement plays a part.
  database.update('placements', placement.id, { settings })
  // Staff make this request, as the test is about the message that they get to see. The day has no
  // expenses, so these can't be the reason for a refusal.
  const { body } = await declare([day('2024-06-07', { expenses: [] })], 'staff')
  expect(body.message).toContain('tariefafspraak met de kandidaat')
})

test('a worker is asked for the hours of their own shifts that are over', async () => {
  // Both shifts are booked for the same worker and differ only in their times, so the end of the
  // shift has to make the difference.
  const worked = { worker_id: 1, status: 'Booked' as const }
  const [first, second] = database.all('shifts')
  database.update('shifts', first!.id, {
    ...worked,
    ...{ starts_at: '2024-06-06 08:00:00', ends_at: '2024-06-06 16:00:00' },
  })
  // This one ends at 16:00 on 2024-06-10, the day that counts as today in these tests, and isn't
  // over yet.
  database.update('shifts', second!.id, {
    ...worked,
    ...{ starts_at: '2024-06-10 08:00:00', ends_at: '2024-06-10 16:00:00' },
  })
  // Seeded declarations of the two shifts go, or a shift could be left out because its hours were
  // already declared.
  for (const { id, shift_id } of database.all('declarations')) {
    if (shift_id === first!.id || shift_id === second!.id) database.remove('declarations', id)
  }
  const read = async (workerId: number) => {
    const path = `GET /v1/tenant/1/compositions/shifts/declarable_shifts_for_worker/${workerId}`
    const { body } = await platform.send(path, { token: await signIn('werker') })
    return body.data.map(({ id }: { id: number }) => id)
  }
  expect(await read(1)).toEqual([first!.id])
  // The token is still that of worker 1, so asking for another worker's shifts gives an empty
  // list.
  expect(await read(2)).toEqual([])
})
