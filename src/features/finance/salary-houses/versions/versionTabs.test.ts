/*
 * Checks how a list of dated versions is ordered, extended and searched for the one that counts on
 * a day. Two orders run side by side: tabs stand by start date, while on a given day the first
 * valid version in the list counts. The tests therefore build a list, let the function under test
 * place or find a version, and often ask getActiveVersion what a day then yields. Days are passed
 * in as fixed text dates, which compare correctly as plain strings.
 */
import { expect, test } from 'vitest'
import { daysFrom } from '@/core/dates/days'
import { buildSurcharge } from '@/domain/rates/fixtures'
import { getActiveVersion } from '@/domain/rates/rules/versions'
import {
  createNextVersion,
  findDayOfChange,
  findHiddenVersion,
  findNextStart,
  findPlaceOfVersion,
  findVersionOfDay,
  losesDaysBefore,
  orderVersions,
  placeMovedVersions,
} from './versionTabs'

const period = (valid_from: string | null, valid_through: string | null = null) => ({
  valid_from,
  valid_through,
})
/**
 * Shared objects, so toBe can tell which version was found and not just one with equal dates.
 */
const [of2025, of2026] = [period('2025-01-01', '2025-12-31'), period('2026-01-01', '2026-12-31')]

// In the third case the starts used are 2025-06-30 (an end standing in), 2026-01-01 and
// 2025-01-01, which gives the order 1, 0, 2. Of two equals the later one gets the first tab, yet
// the earlier one counts on the day.
test.each([
  ['the newest first', [of2025, of2026], [1, 0], 1],
  ['one without dates before all', [of2025, {}, of2026], [1, 2, 0], 1],
  ['by the end where there is no start', [period(null, '2025-06-30'), of2026, of2025], [1, 0, 2], 1],
  ['of equals the later one first', [of2026, of2026], [1, 0], 0],
  ['none of today', [of2025], [0], undefined],
])('tabs: %s', (_, versions, order, today) => {
  expect(orderVersions(versions)).toEqual(order)
  expect(findVersionOfDay(versions, '2026-12-31')).toBe(today)
})

test('a version that another one will take over from says when, and none that is past', () => {
  const versions = [period('2027-01-01'), period('2026-12-15'), period('2026-01-01'), {}]
  // Only the nearest later start is compared with today. On 2026-12-15 the version of January gets
  // undefined, though 2027-01-01 is still to come, because its successor has already begun.
  const next = (today: string) => versions.map((version) => findNextStart(versions, version, today))
  expect(next('2026-12-10')).toEqual([undefined, '2027-01-01', '2026-12-15', undefined])
  expect(next('2026-12-15')).toEqual([undefined, '2027-01-01', undefined, undefined])
})

// With an end of 2026-06-30 as the latest date, the new version starts the day after. If an open
// version starts later than every end, the later of its start and today decides the year:
// 2027-03-01 leads to 2027-12-31 and so to 2028-01-01. The end is null where an existing version
// would be valid again after that year.
test.each([
  ['next year, while none ends', [{}], '2027-01-01', null],
  ['the day after the last one', [period('2026-01-01', '2026-06-30'), of2025], '2026-07-01', '2026-12-31'],
  ['a new year', [of2026], '2027-01-01', '2027-12-31'],
  ['after the year of one without an end', [of2025, period('2026-01-01')], '2027-01-01', null],
  ['after one that is yet to start', [period('2027-03-01')], '2028-01-01', null],
])('a new version starts %s', (_, versions, valid_from, valid_through) => {
  expect(createNextVersion(versions, '2026-12-25')).toMatchObject({ valid_from, valid_through })
})

test.each([
  ['one without dates', [{}]],
  ['one without an end', [of2025, period('2026-01-01')]],
  ['one that has ended', [of2025, of2026]],
])('a new version counts from its first day, beside %s', (_, versions) => {
  const next = createNextVersion(versions, '2026-12-25')
  // The new version goes before the first one valid on its first day, at place 0 beside one
  // without dates, and at the end when none is valid then.
  const all = versions.toSpliced(findPlaceOfVersion(versions, next), 0, next)
  expect(getActiveVersion({ versions: all }, '2027-01-01')).toBe(next)
  expect(getActiveVersion({ versions: all }, '2026-12-31')).toBe(versions.at(-1))
})

// Moved to July, the version passes the one of 2026 that is still valid then. In the second case
// the stored list already hid it on that first day, so it keeps its place and counts only once
// 2026 is over.
test.each([
  ['from its first day on, in the midst of an earlier one', '2026-07-01', [1, 0], '2026-07-01'],
  ['as before, when it was stored so', null, [0, 1], '2027-01-01'],
])('a version that is moved counts %s', (_, moved, order, firstDay) => {
  const next = period(moved ?? '2026-07-01', '2027-12-31')
  const stored = [of2026, moved ? period('2027-01-01', '2027-12-31') : next]
  const versions = placeMovedVersions([of2026, next], stored)
  expect(versions).toEqual(order.map((place) => [of2026, next][place]))
  expect(getActiveVersion({ versions }, firstDay)).toBe(next)
  expect(getActiveVersion({ versions }, daysFrom(firstDay, -1))).toBe(of2026)
})

// Versions are placed by ascending start. From the order 0, 1, 2 the raise first goes before 2026,
// and then 2027 goes before the raise. The other way round, 2027 would find nothing in its way and
// end up behind the open raise.
test.each([
  ['before the others', [2, 1, 0]],
  ['between them', [0, 2, 1]],
  ['after them', [0, 1, 2]],
])('a raise in November leaves next year its own wages, when it stands %s', (_, order) => {
  const all = [of2026, period('2027-01-01'), period('2026-11-16')]
  const versions = placeMovedVersions(
    order.map((place) => all[place] ?? {}),
    all.slice(0, 2),
  )
  const days = ['2026-11-15', '2026-11-16', '2026-12-31', '2027-01-01']
  expect(days.map((day) => getActiveVersion({ versions }, day))).toEqual([0, 2, 2, 1].map((one) => all[one]))
})

// The first version covers 2027-01-01 in both cases, and what was stored decides. Where 2026 used
// to end in time, the next version moves ahead; where an open version already hid it, it stays
// behind.
test.each([
  ['has no end any more, the next one still begins', of2026, period('2026-01-01'), 1],
  ['begins later, one that never counted still does not', period('2025-01-01'), period('2026-03-01'), 0],
])('when the first version %s', (_, stored, first, place) => {
  const next = period('2027-01-01')
  const versions = placeMovedVersions([first, next], [stored, next])
  expect(getActiveVersion({ versions }, '2027-01-01')).toBe([first, next][place])
})

// Versions are placed before the search. The half year would be covered by 2026 in the order
// given, but it moves to the front first, and it does not cover the whole of 2026 in turn.
test.each([
  ['two colleagues added the same year', [of2025, of2026, { ...of2026 }], of2026],
  ['one for the summer goes first', [period('2026-06-01', '2026-08-31'), of2026], undefined],
  ['one was moved into the midst of another', [of2026, period('2026-07-01', '2026-12-31')], undefined],
])('a version that never counts is found: %s', (_, versions, hidden) => {
  expect(findHiddenVersion(versions, [of2026])).toEqual(hidden)
})

test('a new version takes over all but the rates', () => {
  const surcharges = [buildSurcharge({ key: 'night' })]
  const rates = [{ scale_key: 'a', hourly_rate: 15 }]
  const next = createNextVersion([{ breaktime_algorithm: 'Halfway', vat_rate: 'Low', rates, surcharges }])
  expect(next).toMatchObject({ breaktime_algorithm: 'Halfway', vat_rate: 'Low', rates: [], surcharges })
  // The surcharges are a deep copy, since a shared object would let a change to the new version
  // reach the old one.
  expect(next.surcharges?.[0]).not.toBe(surcharges[0])
  expect(createNextVersion([{}])).toMatchObject({ breaktime_algorithm: 'LowestRate', surcharges: [] })
})

// Only days on which a gap can begin are tried. When 2025 is cut to end on 2025-06-30, the day
// after it, 2025-07-01, was held before and is not any more. Days from the limit on are ignored.
test.each([
  ['the version of last year goes', [of2025, of2026], [of2026], true],
  ['only the version of a later year goes', [of2025, of2026], [of2025], false],
  ['a version ends sooner', [of2025, of2026], [period('2025-01-01', '2025-06-30'), of2026], true],
  ['an open version is cut in two', [{}], [period(null, '2025-06-30'), period('2025-07-01')], false],
  ['an open version gets a first day', [{}], [of2025], true],
  ['another one holds on the same days', [of2025, {}], [{}], false],
])('days before this year lose their version when %s: %s', (_, versions, left, loses) => {
  expect(losesDaysBefore('2026-01-01', versions, left)).toBe(loses)
})

// The earliest day is tomorrow, here 2027-01-01. It is refused if the version ends before it or if
// a later version starts on that very day.
test.each([
  ['the next day', period('2026-01-01'), [], '2027-01-01'],
  ['no day when it ends today', of2026, [], undefined],
  ['no day when next year’s version begins then', period('2026-01-01'), [period('2027-01-01')], undefined],
])('on the last of December a version can change from %s', (_, version, others, day) => {
  expect(findDayOfChange([...others, version], version, '2026-12-31')).toBe(day)
})
