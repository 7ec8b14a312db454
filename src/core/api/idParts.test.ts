import { afterEach, expect, test, vi } from 'vitest'
import { filterFromObject } from '../filter/query'
import { apiGetInParts, mostIds } from './idParts'
import type { ApiGetOptions } from './request'
import { setTenantUrlPrefix } from './url'

afterEach(() => setTenantUrlPrefix(null))

/**
 * With `mostIds` at 250 these are 501 ids, which are read in parts of 250, 250 and 1.
 */
const ids = Array.from({ length: 2 * mostIds + 1 }, (_, index) => 1_000_000 + index)
const filter = filterFromObject({ status: 'Open', id: ids })

test.each<[string, ApiGetOptions, reads: number]>([
  ['more ids than fit in an address', { filter, pageSize: 10_000 }, 3],
  ['as many as fit', { filter: filterFromObject({ status: 'Open', id: ids.slice(0, mostIds) }) }, 1],
  ['a page of a list, which would hold others', { filter, page: 2, pageSize: 100 }, 1],
  ['one of several conditions', { filter: { ...filter, logic: 'Or' } }, 1],
])('reads %s', async (_name, options, reads) => {
  const addresses: string[] = []
  vi.stubGlobal('fetch', async (address: string) => {
    addresses.push(address)
    const { q } = JSON.parse(new URL(address).searchParams.get('filter') ?? '')
    // Each part must keep the other conditions, in their old places.
    expect(q[0]).toMatchObject({ key: 'status', value: 'Open' })
    return Response.json({ data: q[1].values.map((id: number) => ({ type: 'shifts', id, attributes: {} })) })
  })
  setTenantUrlPrefix(1)
  const { records } = await apiGetInParts('/resources/shifts', options)
  expect(addresses).toHaveLength(reads)
  const asked = options.filter?.q[1]
  expect(records.map(({ id }) => id)).toEqual(asked && 'values' in asked ? asked.values : [])
})
