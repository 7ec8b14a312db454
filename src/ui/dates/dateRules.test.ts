/*
 * Pins down how typed text becomes a day and how the calendar's keys and month steps move between
 * days. The cases are plain tables of input and expected "yyyy-MM-dd" text, run against a clock
 * that stands still, because a date typed without a year takes the current one. The bounds are
 * built from stored strings, some with a time, to show that limits count by day.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { dateFormats, formatDate } from '@/core/dates/format'
import { parseDate, toApiDate } from '@/core/dates/parse'
import type { DateBounds } from '../calendar/month/dayState'
import { canStepMonth, countPickerMonths, dayAfterKey } from './pickerDays'
import { readTypedDate } from './typedDate'

// With the clock on 1 June 2026, "5-3" has to read as 2026-03-05 whenever the tests run.
beforeEach(() => void vi.useFakeTimers({ now: new Date('2026-06-01T12:00:00Z') }))
afterEach(() => void vi.useRealTimers())

// The forms that begin with a weekday fail the first reading in readTypedDate and succeed once
// that word is split off and matches the day.
test.each(['nl', 'en', 'de', 'fr'] as const)('in %s a date can be typed as it is shown', (locale) => {
  const { short, friendly, friendlyWithWeekDay, friendlyWithShortWeekDay, shortFriendly } = dateFormats
  const formats = [short, friendly, friendlyWithWeekDay, friendlyWithShortWeekDay, shortFriendly, 'PP', 'PPP']
  for (const day of ['2027-04-03', '2026-12-31', '2027-02-01']) {
    const shown = formats.map((format) => formatDate(day, locale, format))
    expect(shown.map((text) => readTypedDate(text, locale))).toEqual(formats.map(() => day))
  }
})

const bounds = (minDate: string | null, maxDate: string | null): DateBounds => ({
  minDate: parseDate(minDate),
  maxDate: parseDate(maxDate),
})

// Two digits after an apostrophe below 50 fall in the 2000s and the others in the 1900s, so '85 is
// 1985. Dots put the day first even in English, while "13-05-2025" fails there as no month is 13.
test.each([
  ['nl', '05-03-2025', '2025-03-05'],
  ['nl', '5-3', '2026-03-05'],
  ['nl', '5 maart', '2026-03-05'],
  ['nl', '5 mrt', '2026-03-05'],
  ['nl', ' 5 March 2025 ', '2025-03-05'],
  ['nl', "5 mrt '85", '1985-03-05'],
  ['en', '03-05-2025', '2025-03-05'],
  ['en', '13-05-2025', undefined],
  ['en', '05.03.1990', '1990-03-05'],
  ['de', '5.3.2025', '2025-03-05'],
  ['fr', '05/03/2025', '2025-03-05'],
  ['nl', '2025-03-05', '2025-03-05'],
  ['nl', '01-01-0099', undefined],
  ['nl', '31-02-2025', undefined],
  ['nl', 'binnenkort', undefined],
  // the fifth is a Wednesday in 2025
  ['nl', 'ma 5 maart 2025', undefined],
  ['nl', 'tot 5 maart 2025', undefined],
  ['en', 'March 5', '2026-03-05'],
] as const)('in %s "%s" is %s', (locale, text, expected) => {
  expect(readTypedDate(text, locale)).toBe(expected)
})

// The tenth counts although its limit starts at 14:00, and the twelfth although its limit ends at
// 08:00.
test.each([
  ['09-03', undefined],
  ['10-03', '2026-03-10'],
  ['12-03', '2026-03-12'],
  ['13-03', undefined],
])('of the days from the 10th to the 12th of March %s gives %s', (text, expected) => {
  expect(readTypedDate(text, 'nl', bounds('2026-03-10 14:00:00', '2026-03-12 08:00:00'))).toBe(expected)
})

// A month step keeps to the end of a shorter month: 31 March goes back to 28 February. The last
// case would reach 27 November and stops at the limit, the 25th.
test.each([
  ['2025-12-31', 'ArrowRight', false, '2026-01-01'],
  ['2026-03-30', 'ArrowLeft', false, '2026-03-29'],
  ['2026-10-26', 'ArrowUp', false, '2026-10-19'],
  ['2025-01-08', 'Home', false, '2025-01-06'],
  ['2025-01-08', 'End', false, '2025-01-12'],
  ['2025-03-31', 'PageUp', false, '2025-02-28'],
  ['2024-02-29', 'PageDown', true, '2025-02-28'],
  ['2026-11-20', 'ArrowDown', false, '2026-11-25'],
])('from %s the key %s (shift: %s) leads to %s', (date, key, shiftKey, expected) => {
  const reached = dayAfterKey(parseDate(date), { key, shiftKey }, bounds('2024-01-01', '2026-11-25'))
  expect(toApiDate(reached)).toBe(expected)
})

test('other keys lead nowhere', () => {
  expect(dayAfterKey(new Date(), { key: 'a', shiftKey: false })).toBeUndefined()
})

// Going back looks at the last day of the previous month, 28 February here, and going on at the
// first of the next, 1 April.
test.each([
  [1, null, '2026-03-31', false],
  [1, null, '2026-04-01', true],
  [-1, '2026-02-28 20:00:00', null, true],
  [-1, '2026-03-01', null, false],
  [-1, null, null, true],
] as const)(
  'from March a step of %i within %s and %s is possible: %s',
  (step, minDate, maxDate, expected) => {
    expect(canStepMonth(parseDate('2026-03-31'), step, bounds(minDate, maxDate))).toBe(expected)
  },
)

// At 220 pixels a month, 490 holds 2.2 and so two; 100 holds none, which is raised to one.
test('months fit by their width, and there is always one', () => {
  expect([100, 490, 700].map(countPickerMonths)).toEqual([1, 2, 3])
})
