/*
 * Checks how a JSON:API document turns into plain records: attributes and relations end up side by
 * side, with the relations looked up among `included`. The last test goes through
 * `handleApiResponse` to see how the paging data is renamed.
 */
import { expect, test } from 'vitest'
import { deserializeDocument } from './jsonApi'
import { handleApiResponse } from './response'

const link = (type: string, id: number) => ({ data: { type, id } })

// Relations are written after the attributes, so the `location` text gives way to the record. Role
// 2 isn't included and becomes null in its place, and of the two resources for role 3 the last one
// counts. A list of nested models stays as it is.
test('records hold their attributes, nested models and relations', () => {
  const address = { $model: 'Address', street: 'Kade', country: { $model: 'Country', code: 'nl' } }
  const list = [{ $model: 'Address' }]
  const document = {
    data: {
      type: 'shifts',
      id: 4,
      attributes: { title: 'Bar', address, list, location: 'replaced' },
      relationships: {
        location: link('locations', 7),
        client: { data: null },
        job: {},
        roles: {
          data: [
            { type: 'roles', id: 1 },
            { type: 'roles', id: 2 },
            { type: 'roles', id: 3 },
          ],
        },
      },
    },
    included: [
      { type: 'roles', id: 1, attributes: { title: 'Kok' } },
      { type: 'roles', id: 3, attributes: { title: 'old' } },
      { type: 'roles', id: 3, attributes: { title: 'Ober' } },
      { type: 'locations', id: 7, attributes: { name: 'Haven' } },
    ],
  }
  expect(deserializeDocument(document)).toEqual([
    {
      id: 4,
      title: 'Bar',
      address,
      list,
      location: { id: 7, name: 'Haven' },
      client: null,
      job: null,
      roles: [{ id: 1, title: 'Kok' }, null, { id: 3, title: 'Ober' }],
    },
  ])
})

test('records of one document share their relations, which never lead back to themselves', () => {
  const [first, second] = deserializeDocument({
    data: [
      { type: 'shifts', id: 1, relationships: { location: link('locations', 7) } },
      { type: 'shifts', id: 2, relationships: { location: link('locations', 7) } },
    ],
    included: [
      { type: 'locations', id: 7, relationships: { client: link('clients', 8), shift: link('shifts', 1) } },
      { type: 'clients', id: 8, relationships: { main_location: link('locations', 7) } },
    ],
  })
  // Location 7 stands in the cache as null while its relations are read, so the way back from
  // client 8 finds null. `shift` is null for another reason: only `included` is searched, not the
  // main data.
  expect(first?.location).toEqual({ id: 7, client: { id: 8, main_location: null }, shift: null })
  // It is the same object, so a change made through one shift shows in the other.
  expect(second?.location).toBe(first?.location)
})

// Type and id are joined to a text for the lookup, so '7' and 7 find the same resource. Only the
// finished record gets the number, and an id that isn't all digits is left alone.
test('ids that come as texts are the numbers that other records refer to; names stay', () => {
  const location = { type: 'locations', id: '7' }
  const relationships = { location: { data: location } }
  const named = { type: 'events', id: 'Planning\\ShiftCancelled' }
  expect(
    deserializeDocument({ data: [{ type: 'shifts', id: '4', relationships }, named], included: [location] }),
  ).toEqual([{ id: 4, location: { id: 7 } }, { id: named.id }])
})

test.each([{ data: null }, { data: [{ id: 1, relationships: { roles: { data: [null] } } }] }, '<html>'])(
  'a document that cannot be read fails as a whole: %j',
  (document) => {
    // The three bodies break at different depths: a missing record, a null inside a relation and a
    // text without `data`.
    expect(() => deserializeDocument(document)).toThrow(/^Error deserializing model: ./)
  },
)

test('a list tells which page it is', () => {
  const read = (data: unknown) =>
    handleApiResponse({ status: 200, headers: new Headers(), data }, {}).pageInfo
  const pagination = { current_page: 2, total_pages: 5, total: 93, per_page: 20 }
  expect(read({ data: [], meta: { pagination } })).toEqual({
    currentPage: 2,
    totalPages: 5,
    totalRecords: 93,
    perPage: 20,
  })
  expect(read({ data: [], meta: {} })).toBeUndefined()
})
