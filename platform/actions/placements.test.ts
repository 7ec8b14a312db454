/*
 * Tests how staff create, edit and delete manual placements through requests to a test platform. A
 * fresh platform with two placement types is started for each test and closed afterwards, so no
 * records carry over. The requests build on one valid placement, which the refusals change in a
 * single field.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import type { Database } from '../database'
import { plainShift, shiftOn, startTestPlatform } from '../testPlatform'

let platform: Awaited<ReturnType<typeof startTestPlatform>>
let database: Database
beforeEach(async () => {
  platform = await startTestPlatform()
  database = platform.databases[0]!
  // The order counts: the type that allows placement by hand comes first and is the number 1 that
  // `placement` uses; number 2 has to be refused.
  for (const allow_manual_placement of [true, false]) {
    database.insert('placementTypes', {
      ...{ title: 'Los werk', labor_relation: 'Salaried', shift_filter: { q: [] }, sort_order: 1 },
      ...{ allow_manual_placement, allow_automatic_placement: true, default_placement_settings: {} },
    })
  }
})
afterEach(() => platform.close())

const act = async (action: string, body: unknown, name = 'sanne') =>
  platform.send(`POST /actions/${action}`, { token: await platform.signIn(name), body })

const placement = {
  ...{ worker_id: 1, client_id: 1, location_ids: [1], role_id: 1, placement_type_id: 1 },
  ...{ valid_from: '2024-06-10', valid_through: null, settings: { max_hours_per_week: 20 } },
}

// One change per row keeps the rest valid, so the errors must hold that field and no other. The
// last row ends on 9 June, a day before the start on 10 June.
test.each([
  ['role_id', { role_id: 2 }],
  ['placement_type_id', { placement_type_id: 2 }],
  ['location_ids', { location_ids: [2] }],
  ['client_contact_user_ids', { client_contact_user_ids: [1] }],
  ['valid_through', { valid_through: '2024-06-09' }],
])('a placement is refused for its %s', async (field, changes) => {
  const { status, body } = await act('create_manual_placement', { ...placement, ...changes })
  expect([status, Object.keys(body.errors)]).toEqual([422, [field]])
})

test('staff make, change and delete a placement; with shifts only an administrator deletes it', async () => {
  expect((await act('create_manual_placement', placement, 'wim')).status).toBe(403)
  const id = Number((await act('create_manual_placement', placement)).body.data.id)
  expect(database.find('placements', id)).toMatchObject({ ...placement, mode: 'Manual' })

  const changes = { placement_id: id, valid_from: '2024-07-01', location_ids: [], settings: {} }
  await act('edit_manual_placement', changes)
  expect(database.find('placements', id)).toMatchObject({
    worker_id: 1,
    valid_from: '2024-07-01',
    settings: {},
  })
  // Written straight to the database, because create_manual_placement stores no other mode than
  // Manual.
  database.update('placements', id, { mode: 'Automatic' })
  expect((await act('edit_manual_placement', changes)).status).toBe(422)

  const shift = database.insert('shifts', { ...plainShift, ...shiftOn('2024-06-20'), placement_id: id })
  expect((await act('delete_placement', { id, force_delete: true })).status).toBe(403)
  // Once the shift is gone the same user may delete the placement, even without force.
  database.remove('shifts', shift.id)
  await act('delete_placement', { id, force_delete: false })
  expect(database.find('placements', id)).toBeUndefined()
})
