/*
 * Checks how lists of records are sorted, searched and filtered, on small literal data whose
 * expected order is spelt out in full. Sorting and searching are compared by id, position or
 * identity. The filter tests combine conditions and prune filters of what no longer makes sense,
 * and some of them then run records through the result. One list of records serves both sorting
 * and filtering, so nothing may change it in place.
 */
import { expect, test } from 'vitest'
import { matchFilterQuery } from '@/core/filter/evaluate'
import type { FilterCondition, FilterQuery } from '@/core/filter/query'
import type { Locale } from '@/core/i18n/translationValue'
import type { SortBy } from './dataContext'
import { mergeFilters, requireAll } from './mergeFilters'
import { createRecordSearch } from './quickSearch'
import { filterRecords, sortRecords } from './sortRecords'
import { dropGoneFields } from './validFilter'

const records = [
  { id: 1, hours: 3, client: { name: 'de Linde' } },
  { id: 2, hours: null, client: null },
  { id: 3, hours: -2, client: { name: ' Oost' } },
  { id: 4, client: { name: 'Zuid' } },
  { id: 5, hours: 3, client: { name: 'Noord' } },
  { id: 6, hours: 0 },
]

// Equal values swap places with the direction: 1 and 5 both have 3 hours, and "desc" puts 5 first.
// Names compare by character: the leading space of " Oost" comes before the capitals, and "de
// Linde" after them.
test.each<[SortBy | undefined, number[]]>([
  [undefined, [1, 2, 3, 4, 5, 6]],
  [{ attribute: 'hours', direction: 'asc' }, [3, 6, 1, 5, 2, 4]],
  [{ attribute: 'hours', direction: 'desc' }, [5, 1, 6, 3, 4, 2]],
  [{ attribute: 'client.name', direction: 'asc' }, [3, 5, 4, 1, 2, 6]],
  [{ attribute: 'client.name', direction: 'desc' }, [1, 4, 5, 3, 6, 2]],
])('sorted by %j, records without a value come last', (sortBy, expected) => {
  // Sorted from a copy, so that the check against the untouched list below shows a sort in place.
  const given = [...records]
  expect(sortRecords(given, sortBy).map(({ id }) => id)).toEqual(expected)
  expect(given).toEqual(records)
})

test('titles in several languages are sorted as they show', () => {
  const types = [{ title: { nl: 'Diploma', de: 'Zeugnis' } }, { title: {} }, { title: { nl: 'Pas' } }]
  const sort = (locale: Locale) =>
    sortRecords(types, { attribute: 'title', direction: 'desc' }, undefined, locale).map((type) =>
      types.indexOf(type),
    )
  // "Pas" comes before "Diploma" in descending order, but after "Zeugnis" once German is asked
  // for. The empty title stays last in both.
  expect(sort('nl')).toEqual([2, 0, 1])
  expect(sort('de')).toEqual([0, 2, 1])
})

test('a search finds what is nearly right anywhere in a field, but no single character', () => {
  const people: object[] = [
    { id: 12, user: { name: 'Fleur van den Berg' } },
    { id: 345, user: { name: 'Sanne Bergsma' } },
    { id: 6, user: null },
  ]
  const search = createRecordSearch(people, ['id', 'user.name'])
  // Looking up by identity works because a search returns the given objects themselves, not
  // copies.
  const find = (text: string) => search.find(text).map((record) => people.indexOf(record))
  // a word of a shorter name says more
  expect(find('Berg')).toEqual([1, 0])
  // Seven characters allow floor(7 * 0.2) = 1 error, here the "n" for "m". The next text has two
  // and finds nothing.
  expect(find('bergsna')).toEqual([1])
  expect(find('bargsna')).toEqual([])
  // Thirteen characters allow 2 errors, enough for the two swapped letters.
  expect(find('fluer van den')).toEqual([0])
  expect(find('345')).toEqual([1])
  // Refused for its length before any record is looked at, though both names hold a "b".
  expect(find('b')).toEqual([])
})

test('a search finds a name whose parts stand in several fields', () => {
  const people = [
    { first: 'Yara', last: 'Prins' },
    { first: 'Yara', last: 'Bos' },
    { first: 'Prins', last: 'Berg' },
  ]
  const search = createRecordSearch(people, ['first', 'last'])
  expect(search.find('yara prins')).toEqual([people[0]])
  // The comma goes when the text is split, which leaves "bos" and "yara" to be found in any order.
  expect(search.find('Bos, Yara')).toEqual([people[1]])
  // The least length counts for the whole text only, so the single letter "y" may still match as
  // one of several words.
  expect(search.find('Y. Bos')).toEqual([people[1]])
  // Both words occur, but no single record has them both, and one missing word rules a record out.
  expect(search.find('yara berg')).toEqual([])
})

test('whoever has the typed name comes before whoever has nearly that e-mail address', () => {
  const people = ['Smits', 'Smit'].map((last) => ({
    first: 'Hanna',
    last,
    email: `hanna.${last}@vlot.example`,
  }))
  const search = createRecordSearch(people, ['first', 'last', 'email'])
  // As a word, "smit" equals the second last name and scores log(Number.EPSILON), about -36. In
  // "Smits" it is only a part and scores log(0.001), about -6.9. The lowest total comes first,
  // against the order given.
  expect(search.find('hanna smit')).toEqual([people[1], people[0]])
})

test('a search finds a title in every language, also with another one on the screen', () => {
  // Each language becomes a searched field of its own; the null one yields no field.
  const roles = [{ title: { nl: 'Verpleegkundige', en: 'Nurse' } }, { title: { nl: 'Kok', en: null } }]
  const search = createRecordSearch(roles, ['title'])
  expect(['nurse', 'verpleegk', 'kok'].map((typed) => search.find(typed))).toEqual([
    [roles[0]],
    [roles[0]],
    [roles[1]],
  ])
})

test.each([
  ['René', 'rene'],
  ['Zoe', 'Zoë'],
  ['Yıldız', 'yildiz'],
  ['Đukić', 'dukic'],
  ['Weiß', 'weiss'],
  ["van 't Hoff", 'van ’t hoff'],
  ['+31612345678', '06 - 123 456 78'],
  ['+31612345678', '+31'],
  ['+31612345678', '31612'],
  ['+31612345678', '0031 6 12 34 56 78'],
  ['+32470123456', '0032 470 12 34 56'],
])('a search finds "%s", typed as "%s"', (name, typed) => {
  // The second record must stay out, so a search that lets everything through fails too.
  const people = [{ name }, { name: 'Anna' }]
  expect(createRecordSearch(people, ['name']).find(typed)).toEqual([people[0]])
})

const isOpen: FilterCondition = { key: 'status', type: 'Text', operator: '=', value: 'Open' }
const ofClient: FilterCondition = { key: 'client_id', type: 'Number', operator: '=', value: 7 }
const isLate: FilterCondition = { key: 'late', type: 'Boolean', operator: '=', value: true }

test('merged filters are one list, under the first logic there is', () => {
  const either: FilterQuery = { logic: 'Or', q: [isOpen] }
  // The "And" of the later filter gives way to the "Or" that came first; undefined and null are
  // passed over.
  expect(mergeFilters(undefined, either, { logic: 'And', q: [ofClient] }, null)).toEqual({
    logic: 'Or',
    q: [isOpen, ofClient],
  })
  expect(mergeFilters({ q: [isOpen] }, { q: [isLate] })).toEqual({ q: [isOpen, isLate] })
  expect(mergeFilters()).toEqual({ q: [] })
})

test('the "Or" of one filter lets nothing past the others', () => {
  const filter = requireAll(undefined, { q: [ofClient] }, { logic: 'Or', q: [isOpen, isLate] })
  // The filter may be undefined by its type; passes would then return undefined and fail each toBe
  // below.
  const passes = (record: object) => filter && matchFilterQuery(filter, record)
  expect(passes({ client_id: 7, status: 'Booked', late: true })).toBe(true)
  expect(passes({ client_id: 8, status: 'Open', late: true })).toBe(false)
  expect(passes({ client_id: 7, status: 'Booked', late: false })).toBe(false)
  // no conditions are no condition
  expect(requireAll({ logic: 'Or', q: [] }, { q: [ofClient] })).toEqual({ q: [ofClient] })
  expect(requireAll(undefined, null)).toBeUndefined()
})

test('of an old filter remains what still means something', () => {
  const date = { key: 'date', type: 'Date', operator: '=', value: 'Today' } as const
  const gone = { key: 'location.custom_gate', type: 'Text', operator: '=', value: 'B' } as const
  const isGone = (key: string) => key.endsWith('custom_gate')
  const whole: FilterQuery = { logic: 'Or', q: [date, { q: [date] }] }
  // With nothing to drop, the very same object comes back, not an equal copy.
  expect(dropGoneFields(whole, isGone)).toBe(whole)
  // Only the date and the group that still holds it survive. A group left without conditions goes
  // as a whole, as do null, an unknown type and a list that is no list.
  const fromLink = {
    logic: 'Or',
    q: [gone, null, date, { q: [gone] }, { q: [gone, date] }, { type: 'Odd', key: 'a' }, { q: 3 }],
  }
  expect(dropGoneFields(fromLink as unknown as FilterQuery, isGone)).toEqual({
    logic: 'Or',
    q: [date, { q: [date] }],
  })
  const rest = dropGoneFields({ logic: 'Or', q: [gone] }, isGone)
  // An "Or" without conditions could be read as matching nothing; here it must return the whole
  // list, as the same array.
  expect(filterRecords(records, rest), 'one of no conditions').toBe(records)
})

test.each<[string, object]>([
  ['an operator that is no text', { type: 'Text', operator: 5 }],
  ['an unknown operator', { type: 'Number', operator: '~', value: 1 }],
  ['days that are no list', { type: 'Date', operator: 'DAYOFWEEK IN', values: 'Monday' }],
  ['a place that is none', { type: 'GeoDistance', operator: '<=', value: 25, latLng: 5 }],
  ['a value that is no value', { type: 'Text', operator: 'LIKE', value: { toString: 1 } }],
  ['an unknown logic', { logic: 'Xor', q: [isOpen] }],
])('a link with %s filters by the rest', (_, damage) => {
  // The damage is spread over a condition with a key. The row with the unknown logic makes a group
  // instead, which is dropped along with the valid condition in it.
  const fromLink: unknown = { q: [{ key: 'id', ...damage }, ofClient] }
  // No field counts as gone here, so only the shape of the first entry can be what removes it.
  expect(dropGoneFields(fromLink as FilterQuery, () => false)).toEqual({ q: [ofClient] })
})
