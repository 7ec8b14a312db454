/*
 * Checks four sets of rules on plain data: reading a worker's availability calendar, finding the
 * most common value, counting a shift's hours and finding overlapping shifts. Dates are compared
 * as API date-time text, so a case reads as clock times. The two days on which summer time starts
 * and ends are chosen on purpose, as hours counted from clock times alone would come out wrong
 * there.
 */
import { expect, test, vi } from 'vitest'
import { toApiDateTime } from '@/core/dates/parse'
import type { AvailabilityCalendar } from '@/domain/records/planning'
import { parseAvailabilityCalendar } from './availability'
import { mostCommonValue } from './findWork'
import { getOverlappingShifts, getShiftHours } from './shifts'

/**
 * 2026-03-06 stands in both log entries, so the expected updated_at of 2026-03-02 shows that the
 * later entry counts.
 */
const buildCalendar = (availability: AvailabilityCalendar['availability']): AvailabilityCalendar => ({
  id: 9,
  worker_id: 5,
  availability,
  update_log: [
    { at: '2026-03-01 10:00:00', dates: ['2026-03-06', '2026-03-07'] },
    { at: '2026-03-02 10:00:00', dates: ['2026-03-06'] },
  ],
})

// An end at or before the start belongs to the next day: 22:00 to 06:00 does, and 09:00 to
// 09:00:00 is a full 24 hours. With '+1' the end moves a day even though 17:00 is later than
// 08:00.
test.each([
  [['08:00', '17:00'], '2026-03-06 08:00:00', '2026-03-06 17:00:00', false],
  [['22:00', '06:00'], '2026-03-06 22:00:00', '2026-03-07 06:00:00', true],
  [['09:00', '09:00:00'], '2026-03-06 09:00:00', '2026-03-07 09:00:00', true],
  [['08:00', '17:00', '+1'], '2026-03-06 08:00:00', '2026-03-07 17:00:00', true],
] as const)('a worker is available on %j', (times, start, end, endIsNextDay) => {
  const day = parseAvailabilityCalendar(buildCalendar({ '2026-03-06': [...times] }))['2026-03-06']
  // Throwing narrows the union type, so that start and end can be read below.
  if (day?.type !== 'Available') throw new Error('not available')
  expect([toApiDateTime(day.start), toApiDateTime(day.end), day.endIsNextDay]).toEqual([
    start,
    end,
    endIsNextDay,
  ])
  expect(toApiDateTime(day.updated_at)).toBe('2026-03-02 10:00:00')
})

// Where the clock jumps from 02:00 to 03:00 on this date, 02:30 becomes 03:30, the same instant as
// the end. Comparing instants would then take it for a 24-hour day, like 09:00 to 09:00.
test('an hour that summer time skips does not make the day longer', () => {
  const day = parseAvailabilityCalendar(buildCalendar({ '2026-03-29': ['02:30', '03:30'] }))['2026-03-29']
  expect(day).toMatchObject({ type: 'Available', endIsNextDay: false })
})

test('a day that cannot be read counts as unavailable, the others stay', () => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue()
  const calendar = buildCalendar({ '2026-03-06': ['8 uur', '17:00'], '2026-03-07': false })
  expect(parseAvailabilityCalendar(calendar)).toMatchObject({
    '2026-03-06': { type: 'Unavailable', updated_at: expect.any(Date) },
    '2026-03-07': { type: 'Unavailable' },
  })
  // The unreadable '8 uur' gives the one warning; a plain false is a normal answer and gives none.
  expect(warn).toHaveBeenCalledOnce()
  warn.mockRestore()
  expect(parseAvailabilityCalendar(undefined)).toEqual({})
})

// On a tie the outcome follows the key order of a plain object: 'b' was met first in the first
// case, but whole numbers go before text in ascending order, so 2 wins from 10 and 'b'. The result
// is text, also for numbers.
test.each([
  [['b', 'a', 'a', 'b'], 'b'],
  [['b', 10, 2, 'b', 10, 2], '2'],
  [[0.5, 1, 0.5], '0.5'],
  [[], undefined],
])('the most common of %j is %s', (values, expected) => {
  expect(mostCommonValue<unknown>(values, (value) => value)).toBe(expected)
})

test('the hours of a shift', () => {
  // Where the clock goes back this night, 22:00 to 06:00 lasts 9 hours, so 8.5 remain after the
  // break. A break of 10 hours would give -1, which becomes 0.
  const night = { starts_at: '2026-10-24 22:00:00', ends_at: '2026-10-25 06:00:00', hours_breaktime: 0.5 }
  expect(getShiftHours(night)).toBe(8.5)
  expect(getShiftHours({ ...night, hours_breaktime: 10 }, false)).toBe(0)
  expect(getShiftHours({ starts_at: night.starts_at })).toBeUndefined()
})

test('shifts overlap when they share time with another shift', () => {
  const at = (id: number, from: string, until: string) => ({
    id,
    starts_at: `2026-03-06 ${from}:00`,
    ends_at: `2026-03-06 ${until}:00`,
  })
  // Shift 1 shares 11:00 to 12:00 with shift 9. Shift 2 merely touches it at 12:00, shift 3 ends
  // before it starts, and shift 4 meets nothing but the entry with its own id.
  const shifts = [
    at(1, '08:00', '12:00'),
    at(2, '12:00', '13:00'),
    at(3, '17:00', '09:00'),
    at(4, '14:00', '15:00'),
  ]
  expect(getOverlappingShifts(shifts, [at(9, '11:00', '12:00'), at(4, '14:00', '15:00')])).toEqual([
    shifts[0],
  ])
})
