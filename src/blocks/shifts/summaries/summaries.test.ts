/*
 * Checks the week helpers and getDaysOpen with fixed dates around their edges: the turn of the
 * year, a week that has begun, and the change to summer time.
 */
import { expect, test } from 'vitest'
import { buildShift } from '@/domain/rates/fixtures'
import { getDaysOpen } from './bookingFacts'
import { getFirstWholeWeek, groupByWeek } from './weeks'

const shiftOn = (date: string, hours_breaktime = 0) =>
  buildShift({ date, starts_at: `${date} 08:00:00`, ends_at: `${date} 16:00:00`, hours_breaktime })

test('a week goes on over the end of the year', () => {
  // 30 December 2024 is the Monday of week 1 of 2025, so its 7.5 hours join the 8 of 2 January;
  // the 29th, a Sunday, stays in week 52.
  const shifts = [shiftOn('2025-01-02'), shiftOn('2024-12-30', 0.5), shiftOn('2024-12-29')]
  expect(groupByWeek(shifts).map(({ label, hours }) => [label, hours])).toEqual([
    ['1 25', 15.5],
    ['52 24', 8],
  ])
})

test.each([
  ['a Monday', '2026-11-30', '2026-11-30'],
  ['a Tuesday', '2026-12-01', '2026-12-07'],
  ['a Sunday', '2026-11-29', '2026-11-30'],
])('of shifts that are known from %s on, no week is counted in part', (_, knownFrom, monday) => {
  // Six days after Tuesday 1 December is Monday 7 December, the start of its own week.
  expect(getFirstWholeWeek(new Date(`${knownFrom}T12:00:00Z`))).toBe(monday)
})

test('how long shifts were open before they were booked, in days', () => {
  const booking = { id: 1, created_at: '2026-03-30 09:00:00' }
  const created = (created_at: string) => ({ booking_id: 1, created_at })
  // the clock goes forward in between
  expect(getDaysOpen([created('2026-03-28 10:00:00'), created('2026-03-25 08:00:00')], [booking])).toEqual([
    2, 5,
  ])
  expect(getDaysOpen([created('2026-03-30 08:59:00')], [booking])).toEqual([0])
})
