/*
 * Checks how a date and clock times become moments in `readDayTimes`, and whether
 * `isOnCallDuringShift` accepts what it returns.
 */
import { expect, test } from 'vitest'
import { isOnCallDuringShift, readDayTimes } from './dayTimes'

test.each([
  ['2026-10-24', '22:00', '07:00', '2026-10-24 22:00:00', '2026-10-25 07:00:00'],
  // a day of 25 hours
  ['2026-10-25', '22:00', '07:00', '2026-10-25 22:00:00', '2026-10-26 07:00:00'],
  ['2026-03-29', '08:00', '08:00', '2026-03-29 08:00:00', '2026-03-30 08:00:00'],
])('a shift of %s from %s to %s', (date, start_time, end_time, starts_at, ends_at) => {
  // Without an on-call type both on-call fields are null; `toMatchObject` passes over them.
  expect(readDayTimes(date, { start_time, end_time })).toMatchObject({ starts_at, ends_at })
})

// A sleep at 23:00 is before a start at 23:30, so it moves to 2026-03-03 23:00, past the shift's
// end at 09:00. A missing time counts as the shift's own start or end.
test.each([
  ['21:00', '08:00', '23:00', '07:00', true],
  ['23:00', '07:00', '23:00', '07:00', true],
  ['21:00', '08:00', null, '07:00', true],
  ['21:00', '08:00', null, null, true],
  // the sleep would be that of the next night
  ['23:30', '09:00', '23:00', '07:00', false],
  ['23:30', '09:00', '23:00', null, false],
  ['19:00', '06:00', '23:00', '07:00', false],
])('a shift from %s to %s with sleep from %s to %s: %s', (start_time, end_time, from, until, expected) => {
  const onCall = {
    on_call_shift_type: 'SleepAtLocation',
    on_call_start_time: from,
    on_call_end_time: until,
  } as const
  expect(isOnCallDuringShift(readDayTimes('2026-03-02', { start_time, end_time, ...onCall }))).toBe(expected)
})
