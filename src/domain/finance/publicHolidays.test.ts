import { expect, test } from 'vitest'
import { listPublicHolidays } from './publicHolidays'

const dateOf = (year: number, key: string) => listPublicHolidays(year).find((day) => day.key === key)?.date

test.each([
  [2024, 'goede-vrijdag', '2024-03-29'],
  [2024, 'eerste-paasdag', '2024-03-31'],
  [2024, 'tweede-pinksterdag', '2024-05-20'],
  [2025, 'eerste-paasdag', '2025-04-20'],
  [2025, 'hemelvaartdag', '2025-05-29'],
  // the latest and the earliest that there are, and the two that the count moves forward
  [2038, 'eerste-paasdag', '2038-04-25'],
  [2285, 'eerste-paasdag', '2285-03-22'],
  [1981, 'eerste-paasdag', '1981-04-19'],
  [1954, 'eerste-paasdag', '1954-04-18'],
  [2025, 'koningsdag', '2025-04-26'],
  [2026, 'koningsdag', '2026-04-27'],
])('in %d %s is on %s', (year, key, date) => {
  expect(dateOf(year, key)).toBe(date)
})
