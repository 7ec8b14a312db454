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

const [tenth, eleventh, twentieth] = [
  ['2024-06-12', 'Hotel Zon Utrecht', undefined],
  ['2024-06-11', 'Zorgplein Utrecht', 'Wim Jansen'],
  ['2024-06-20', 'Zorgplein Utrecht', undefined],
]

test('the table of shifts is sorted, filtered and searched by the names in it', async () => {
  expect(await readTable('sanne', { sort: 'worker_name' })).toEqual([eleventh, tenth, twentieth])
  expect(await readTable('sanne', { sort: '-location_name', 'page[size]': '1' })).toEqual([eleventh])
  expect(await readTable('sanne', { search: 'wim jan' })).toEqual([eleventh])
  expect(await readTable('hotel', {})).toEqual([tenth])
})
