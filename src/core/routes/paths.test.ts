/*
 * Checks the text forms that paths carry: id ranges, nested path tables, queries and compressed
 * booking selections. Most cases fix the edges, such as duplicates, overlong runs and unreadable
 * parts, because addresses may be typed or cut short.
 */
import { expect, test } from 'vitest'
import { buildPath, matchPath } from '../router/patterns'
import { compressText } from '../text/lzutf8'
import { decodeBookingSelection, encodeBookingSelection } from './bookingSelection'
import { encodeIdRanges, parseIdList, prefixRoutes, routeWithQuery } from './paths'

const upTo = (count: number) => Array.from({ length: count }, (_, index) => index + 1)

// A second 3 doesn't follow the first, so it opens a run of its own, which 4 then joins: "3+3-4".
// A run stops at 300 ids, so 601 ids need three runs.
test.each([
  [[7, '4', 3, { id: 5 }, 10], '3-5+7+10'],
  [[], ''],
  [[11, 9, 10], '9-11'],
  [[3, 3, 4], '3+3-4'],
  [upTo(601), '1-300+301-600+601'],
])('writes ids as ranges (%#)', (ids, text) => {
  expect(encodeIdRanges(ids)).toBe(text)
})

// "7-8-9" is read up to its second number. "5-1000" stops after 300 ids, at 304. "5-" has an empty
// end, which parses to NaN and makes the whole run one NaN.
test.each([
  ['10-11+9', [10, 11, 9]],
  ['7-8-9', [7, 8]],
  ['5-1000', upTo(304).slice(4)],
  ['5-+7', [Number.NaN, 7]],
  [encodeIdRanges(upTo(601)), upTo(601)],
])('reads the id list %s', (text, ids) => {
  expect(parseIdList(text)).toEqual(ids)
})

test('a path table gets its base at every level', () => {
  const table = prefixRoutes('/klanten/5/', {
    overview: '/',
    edit: '/wijzigen',
    worker: (id: number) => `/kandidaten/${id}`,
    locations: { index: '/locaties' },
  })
  expect(table).toMatchObject({
    $: '/klanten/5/',
    overview: '/klanten/5/',
    edit: '/klanten/5/wijzigen',
    locations: { $: '/klanten/5/', index: '/klanten/5/locaties' },
  })
  expect(table.worker(3)).toBe('/klanten/5/kandidaten/3')
})

test('a query is written only when there are parameters', () => {
  const create = routeWithQuery('/diensten/aanmaken')
  expect(create()).toBe('/diensten/aanmaken')
  // An empty object still counts as parameters, so the "?" stays.
  expect(create({})).toBe('/diensten/aanmaken?')
  expect(create({ rol: 3, vacature: undefined, dag: ['a&b', 'c'] })).toBe(
    '/diensten/aanmaken?rol=3&dag=a%26b&dag=c',
  )
})

test('a booking selection survives a route parameter', () => {
  const pattern = '/diensten/boeken/:selection(.+)'
  // Many ids give many different compressed texts, each tried both raw and through buildPath.
  // Worker 12 comes back first although 40 was put in first, as entries are ordered by worker id.
  for (const shiftId of upTo(200)) {
    const selection = encodeBookingSelection({
      [shiftId]: [
        { workerId: 40, shiftId },
        { workerId: 12, shiftId },
      ],
      [shiftId + 1]: [{ workerId: 40, shiftId: shiftId + 1 }],
    })
    for (const path of [`/diensten/boeken/${selection}`, buildPath(pattern, { selection }) ?? '']) {
      const { pathname } = new URL(path, 'http://app')
      expect(decodeBookingSelection(matchPath(pattern, pathname)?.params.selection ?? '')).toEqual([
        { workerId: 12, shiftIds: [shiftId] },
        { workerId: 40, shiftIds: [shiftId, shiftId + 1] },
      ])
    }
  }
})

test('reads the booking entries that it knows and skips the rest', () => {
  // The "S" before a shift is optional, so "S1,2" gives 1 and 2; "X" doesn't fit the form of an
  // entry and drops out alone.
  expect(decodeBookingSelection(compressText('W12[S1,2]&X&W3[S9]'))).toEqual([
    { workerId: 12, shiftIds: [1, 2] },
    { workerId: 3, shiftIds: [9] },
  ])
  expect(decodeBookingSelection('geen selectie')).toEqual([])
})
