/*
 * Checks how a day is found in a schedule by date or weekday number, and that start and end times
 * come in pairs.
 */
import { expect, test } from 'vitest'
import type { WeekScheduleDay } from '@/domain/records/shifts'
import { getScheduleDay, isoWeekday } from './schedule'
import { weekScheduleSchema } from './weekScheduleSchema'

const buildDay = (day_of_week: number): WeekScheduleDay => ({
  day_of_week,
  minutes_breaktime: 30,
  number_of_workers: 1,
})
const sunday = '2026-03-08'
const monday = '2026-03-09'
/**
 * Sunday is stored as 7 here, yet must be found by 0 as well: both leave 0 when divided by 7.
 */
const days = [buildDay(1), buildDay(7)]

// Saturday, 6, has no entry and gives undefined; with equal days the first entry counts, even for
// a Sunday.
test.each([
  [false, sunday, days[1]],
  [false, 0, days[1]],
  [false, 7, days[1]],
  [false, monday, days[0]],
  [false, 6, undefined],
  [true, sunday, days[0]],
])('same for all days %s: the day for %s', (same_for_all_days, day, expected) => {
  expect(getScheduleDay({ same_for_all_days, days }, day)).toBe(expected)
})

test('surcharges count Monday as 1 and Sunday as 7', () => {
  expect([monday, sunday].map(isoWeekday)).toEqual([1, 7])
})

test.each([
  ['both times', '22:00', '06:00', true],
  ['no times', null, null, true],
  ['a start alone', '22:00', null, false],
  ['an end alone', '', '06:00', false],
])('a day with %s', (_, start_time, end_time, isAccepted) => {
  // An empty text counts as a missing time, just as null does.
  const days = [{ day_of_week: 1, start_time, end_time }]
  expect(weekScheduleSchema.safeParse({ same_for_all_days: true, days }).success).toBe(isAccepted)
})
