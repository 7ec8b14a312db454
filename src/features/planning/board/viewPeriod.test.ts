/*
 * Checks the first and last day of a period, both inclusive.
 */
import { expect, test } from 'vitest'
import { toApiDate } from '@/core/dates/parse'
import { getPeriodRange, PlanningViewPeriod } from './viewPeriod'

// Sunday 16 March still belongs to the week of Monday the 10th, and two months from January 2024
// end on a leap day.
test.each([
  ['Week', '2025-03-12', '2025-03-10', '2025-03-16'],
  ['Week', '2025-03-16', '2025-03-10', '2025-03-16'],
  ['TwoWeeks', '2025-03-26', '2025-03-24', '2025-04-06'],
  ['Month', '2025-03-12', '2025-03-01', '2025-03-31'],
  ['TwoMonths', '2024-01-31', '2024-01-01', '2024-02-29'],
  ['SixtyDays', '2025-03-12', '2025-03-12', '2025-05-10'],
] as const)('%s around %s', (period, date, first, last) => {
  // Noon UTC falls on the same date in Amsterdam.
  const range = getPeriodRange(PlanningViewPeriod.enum[period], new Date(`${date}T12:00Z`))
  expect(range.map((day) => toApiDate(day))).toEqual([first, last])
})
