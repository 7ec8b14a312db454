/*
 * Checks the grid of a month and the rectangle that a drag covers in it, by the keys of the days
 * alone. Both tests build their weeks from the real date range of a month view.
 */
import { expect, test } from 'vitest'
import { parseDate } from '@/core/dates/parse'
import { getViewDateRange } from '../viewRange'
import { coverDays, listWeeks } from './monthGrid'

const weeksOf = (month: string, hideWeekend = false) =>
  listWeeks(getViewDateRange(parseDate(month), 'Month'), hideWeekend)

// February 2027 starts on a Monday and has 28 days, so it fills four rows exactly; June 2025
// starts on a Sunday and needs six.
test.each([
  ['2025-06-10', false, 6, 7, '2025-05-26', '2025-07-06'],
  ['2025-06-10', true, 6, 5, '2025-05-26', '2025-07-04'],
  ['2027-02-01', false, 4, 7, '2027-02-01', '2027-02-28'],
  ['2026-10-31', false, 5, 7, '2026-09-28', '2026-11-01'],
])(
  'the month of %s (no weekends: %s) has %i weeks of %i days',
  (month, hideWeekend, rows, columns, first, last) => {
    const weeks = weeksOf(month, hideWeekend)
    expect(weeks.map((week) => week.length)).toEqual(Array(rows).fill(columns))
    expect([weeks[0]?.[0]?.key, weeks.at(-1)?.at(-1)?.key]).toEqual([first, last])
  },
)

// 3 June is a Tuesday and 19 June a Thursday, so Tuesday to Thursday is covered in three weeks, in
// either direction.
test.each([
  ['2025-06-03', '2025-06-19', '03 04 05 10 11 12 17 18 19'],
  ['2025-06-19', '2025-06-03', '03 04 05 10 11 12 17 18 19'],
  // from the right edge to the lower left
  ['2025-06-06', '2025-06-10', '03 04 05 06 10 11 12 13'],
  ['2025-06-04', '2025-06-04', '04'],
])('a drag from %s to %s covers the weekdays between them in each week', (from, to, expected) => {
  const covered = coverDays(weeksOf('2025-06-01', true), from, to)
  expect(covered.map(({ key }) => key.slice(-2)).join(' ')).toBe(expected)
})
