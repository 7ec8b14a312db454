/*
 * Checks the week arithmetic with dates on which it easily slips: Sundays, the turn of the year
 * and the changes of the clock. Dates go in and are compared as plain date text.
 */
import { expect, test } from 'vitest'
import { parseDate, toApiDate } from '@/core/dates/parse'
import { countWeeksBetween, listShownDays, movePeriod } from './weeks'

test.each([
  ['a Sunday belongs to the week before it', '2026-01-04', 1, 7, '2025-12-29', '2026-01-04'],
  ['over the end of the year', '2026-12-31', 1, 7, '2026-12-28', '2027-01-03'],
  ['the night in which summer time begins', '2026-03-29', 1, 7, '2026-03-23', '2026-03-29'],
  ['the night in which it ends', '2026-10-26', 1, 7, '2026-10-26', '2026-11-01'],
  ['from Sunday on', '2026-01-07', 7, 2, '2026-01-11', '2026-01-12'],
  ['from the date itself', '2026-01-07', 0, 3, '2026-01-07', '2026-01-09'],
])('shows the days: %s', (_name, date, startOnDay, numberOfDays, first, last) => {
  const days = listShownDays({ date: parseDate(date), startOnDay, numberOfDays }).map((day) => toApiDate(day))
  expect([days.length, days[0], days.at(-1)]).toEqual([numberOfDays, first, last])
})

// Seven days land on a Monday: 7 January plus 7 is Wednesday the 14th, drawn back to the 12th.
// Other lengths keep the plain sum, so 7 plus 3 is the 10th.
test.each([
  ['2026-01-07', 1, 7, '2026-01-12'],
  ['2026-01-05', -1, 7, '2025-12-29'],
  ['2026-03-29', 1, 7, '2026-03-30'],
  ['2026-01-07', 1, 3, '2026-01-10'],
  ['2026-10-27', -1, 5, '2026-10-22'],
] as const)('from %s a step %i of %i days leads to %s', (date, direction, numberOfDays, next) => {
  expect(toApiDate(movePeriod(parseDate(date), direction, numberOfDays))).toBe(next)
})

// Counts the Mondays crossed, not spans of seven days: Sunday to Monday is 1, Monday to the Sunday
// after it 0.
test.each([
  ['2026-03-23', '2026-03-30', 1],
  ['2026-10-25', '2026-10-26', 1],
  ['2027-01-04', '2026-12-27', -2],
  ['2026-12-28', '2027-01-03', 0],
])('counts the weeks from %s to %s', (from, to, weeks) => {
  expect(countWeeksBetween(parseDate(from), parseDate(to))).toBe(weeks)
})
