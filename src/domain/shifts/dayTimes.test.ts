import { expect, test } from 'vitest'
import { readDayTimes } from './dayTimes'

test.each([
  ['2026-10-24', '22:00', '07:00', '2026-10-24 22:00:00', '2026-10-25 07:00:00'],
  // a day of 25 hours
  ['2026-10-25', '22:00', '07:00', '2026-10-25 22:00:00', '2026-10-26 07:00:00'],
  ['2026-03-29', '08:00', '08:00', '2026-03-29 08:00:00', '2026-03-30 08:00:00'],
])('a shift of %s from %s to %s', (date, start_time, end_time, starts_at, ends_at) => {
  expect(readDayTimes(date, { start_time, end_time })).toMatchObject({ starts_at, ends_at })
})
