/*
 * Reads the two shift compositions as different users and checks both the rows and what comes
 * along with them. One platform serves both tests, so what the first writes is still there in the
 * second. The table is tested for order, search and names, the inspector for the changes that each
 * user may see.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import type { JsonApiResource } from '@/core/api/jsonApi'
import { startTestPlatform } from '../../testPlatform'

let platform: Awaited<ReturnType<typeof startTestPlatform>>
beforeAll(async () => {
  platform = await startTestPlatform()
})
afterAll(() => platform.close())

async function readTable(name: string, query: Record<string, string>) {
  const token = await platform.signIn(name)
  const { body } = await platform.send('GET /compositions/shifts/shift_table', { token, query })
  const rows: JsonApiResource[] = body.data
  return rows.map(({ attributes }) => [attributes?.date, attributes?.location_name, attributes?.worker_name])
}

/**
 * Each row holds the date, location and worker; a shift without a worker has undefined there.
 */
const [tenth, eleventh, twentieth] = [
  ['2024-06-12', 'Hotel Zon Utrecht', undefined],
  ['2024-06-11', 'Zorgplein Utrecht', 'Wim Jansen'],
  ['2024-06-20', 'Zorgplein Utrecht', undefined],
]

test('the table of shifts is sorted, filtered and searched by the names in it', async () => {
  // Rows without a worker come last, in the order of their times. The descending sort below has
  // two shifts at Zorgplein and again puts the earlier one first.
  expect(await readTable('sanne', { sort: 'worker_name' })).toEqual([eleventh, tenth, twentieth])
  expect(await readTable('sanne', { sort: '-location_name', 'page[size]': '1' })).toEqual([eleventh])
  expect(await readTable('sanne', { search: 'wim jan' })).toEqual([eleventh])
  // Words may come in any order, and accents don't count.
  expect(await readTable('sanne', { search: 'jan wím' })).toEqual([eleventh])
  expect(await readTable('hotel', {})).toEqual([tenth])
  // the client, whatever its location is called
  platform.databases[0]!.update('locations', 2, { name: 'Keuken' })
  // The write raises the database's revision, so listShiftRows builds its rows anew. The search
  // then matches client_name, as the location no longer contains these words.
  expect(await readTable('sanne', { search: 'hotel zon' })).toEqual([['2024-06-12', 'Keuken', undefined]])
})

test('the inspector tells everyone only what they may see of a shift', async () => {
  const database = platform.databases[0]!
  const action = 'App\\Actions\\BookShifts'
  const log = database.insert('actionLogs', {
    ...{ action_class: action, started_at: '2024-06-01 10:00:00', output: [], payload: '{}' },
    communicable_events_fired: [],
  })
  // Ties the change to shift 2, the one that the filter below asks for.
  database.insert('modelChanges', {
    ...{ method: 'Update', changes: { status: ['Open', 'Booked'] }, changed_at: '2024-06-01 10:00:00' },
    ...{ model_type: 'App\\Models\\Shift', model_id: 2, by_user_id: 1, action_log_id: log.id },
  })
  const query = {
    filter: JSON.stringify({ logic: 'And', q: [{ key: 'id', type: 'Array', operator: 'IN', values: [2] }] }),
    include: 'changes.byUser,changes.actionLog,copies,copyOfShift,declarations',
  }
  const countChanges = async (name: string) => {
    const token = await platform.signIn(name)
    const { body } = await platform.send('GET /compositions/shifts/shift_inspector', { token, query })
    // Flattening counts a list by its items, but missing data would count as 1, so a 0 proves that
    // an empty list was sent.
    return body.data.map(({ relationships }: JsonApiResource) => [relationships?.changes?.data].flat().length)
  }
  expect(await countChanges('sanne')).toEqual([1])
  // A 0 stands for a shift that is seen without its changes; an empty array further down means
  // that the shift itself is left out.
  expect(await countChanges('zorgplein')).toEqual([0])
  expect(await countChanges('wim')).toEqual([0])
  expect(await countChanges('hotel')).toEqual([])
  expect(await countChanges('wilma')).toEqual([])
})
