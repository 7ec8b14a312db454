/*
 * Pins down the rules for holiday surcharges as plain functions: which years get a tab, how
 * generated days are merged into a list, which days are announced as changed or dropped, and which
 * problem is reported first. The cases share one whole-day surcharge of 200% and vary the fields
 * that matter.
 */
import { expect, test } from 'vitest'
import { listPublicHolidays } from '@/domain/finance/publicHolidays'
import type { HolidaySurcharge } from '@/domain/records/rates'
import {
  findHolidayProblem,
  generateHolidays,
  listChangedHolidays,
  listDroppedHolidays,
  listHolidayYears,
  mergeHolidays,
} from './holidayRules'

const surcharge = { from_time: '00:00:00', until_time: '24:00:00', is_cumulative: false, percentage: 200 }

const build = (key: string, date: string): HolidaySurcharge => ({
  ...surcharge,
  key,
  date,
  title: `Dag ${key}`,
})

test('years with holidays stand between those from last year to four years ahead', () => {
  // For 2026 the fixed range is 2025 up to and including 2030. The holiday in 2026 adds no second
  // entry, and 2035 comes after the gap.
  expect(listHolidayYears([build('a', '2035-01-01'), build('b', '2026-01-01')], 2026)).toEqual([
    2025, 2026, 2027, 2028, 2029, 2030, 2035,
  ])
})

test('generated days take the place of those on their date, or of the whole year', () => {
  // A day of the agency's own, two surcharges on one date and a day in the next year.
  const party = build('party', '2026-06-01')
  const christmas = build('own', '2026-12-25')
  const evening = build('evening', '2026-12-25')
  const later = build('later', '2027-01-01')
  // 25 December exists, so it keeps the key and title of the first match, own; 1 January is new
  // and gets both from the public holiday. The result follows the order of dates, not the
  // calendar.
  const generated = generateHolidays({
    dates: ['2026-12-25', '2026-01-01'],
    publicHolidays: listPublicHolidays(2026),
    existingHolidays: [party, christmas, evening],
    surcharge: { ...surcharge, percentage: 150 },
  })
  const list = (replace: boolean) =>
    mergeHolidays([party, christmas, evening, later], 2026, generated, replace).map(
      ({ key, title, percentage }) => [key, title, percentage],
    )
  const expected = [
    ['own', 'Dag own', 150],
    ['nieuwjaar-2026', 'Nieuwjaarsdag', 150],
  ]
  expect(list(true)).toEqual([['later', 'Dag later', 200], ...expected])
  // The evening surcharge goes here too, because a generated day takes over its whole date. The
  // day in 2027 stays in both cases.
  expect(list(false)).toEqual([['party', 'Dag party', 200], ['later', 'Dag later', 200], ...expected])
})

test('a generated day stays apart from one that was moved to another year', () => {
  // Has the key of a 2026 holiday but a date in 2027, so it survives the merge and the generated
  // day needs another key.
  const moved = build('nieuwjaar-2026', '2027-01-01')
  const [, generated, ...others] = mergeHolidays([moved], 2026, [build(moved.key, '2026-01-01')], true)
  expect(generated).toMatchObject({ date: '2026-01-01', title: `Dag ${moved.key}` })
  expect(generated?.key).not.toBe(moved.key)
  expect(others).toEqual([])
})

test('days change that were there with another surcharge, or at other times, and others go with the year', () => {
  // The null amount of the first day counts as equal to a missing one, so that day isn't reported
  // as changed.
  const existingHolidays = [
    { ...build('same', '2026-01-01'), amount: null },
    { ...build('dearer', '2026-12-25'), percentage: 250 },
    { ...build('evening', '2026-12-31'), from_time: '18:00:00' },
    { ...build('not chosen', '2026-04-27'), percentage: 250 },
  ]
  const generated = generateHolidays({
    dates: ['2026-01-01', '2026-05-14', '2026-12-25', '2026-12-31'],
    publicHolidays: listPublicHolidays(2026),
    existingHolidays,
    surcharge,
  })
  // 14 May is generated but wasn't there before, so it is neither changed nor dropped.
  expect(listChangedHolidays(existingHolidays, generated).map(({ key }) => key)).toEqual([
    'dearer',
    'evening',
  ])
  expect(listDroppedHolidays(existingHolidays, generated).map(({ key }) => key)).toEqual(['not chosen'])
})

const holiday = build('a', '2026-01-01')

// Some rows have two things wrong to fix the order of the checks: title, value, date, times. With
// the title ab and a percentage of 0, the title is reported.
test.each([
  [{}, undefined],
  [{ title: 'ab', percentage: 0 }, 'error.missing-title'],
  [{ percentage: 0, date: undefined }, 'error.missing-percentage'],
  [{ date: undefined, from_time: undefined }, 'error.missing-date'],
  [{ until_time: undefined }, 'error.missing-times'],
  [{ from_time: '18:00:00', until_time: '09:00:00' }, 'error.time-order'],
])('a holiday with %o', (change, key) => {
  expect(findHolidayProblem({ ...holiday, ...change }, 'percentage')?.key).toBe(key)
})

test('an amount of nothing is none', () => {
  // The percentage of 200 is still there but doesn't help: just the value of the chosen mode is
  // looked at, and 0 counts as missing.
  expect(findHolidayProblem({ ...holiday, amount: 0 }, 'amount')?.key).toBe('error.missing-amount')
})
