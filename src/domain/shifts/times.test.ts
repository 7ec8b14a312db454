/*
 * Checks the hours of a shift and the overlap of pairs and lists, with moments as strings that the
 * overlap compares as text.
 */
import { expect, test } from 'vitest'
import { getOverlappingShifts, getShiftHours, shiftsOverlap } from './times'

test('the hours of a shift', () => {
  const night = { starts_at: '2026-10-24 22:00:00', ends_at: '2026-10-25 06:00:00', hours_breaktime: 0.5 }
  // The clock goes back that night, so nine hours pass, less half an hour of break.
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
  // Only the first is found: the second merely touches 11:00 to 12:00, the third ends before it
  // starts, and the fourth meets only itself, by id.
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

test.each([
  ['08:00', '12:00', true, true],
  ['12:00', '16:00', false, true],
  ['13:00', '16:00', false, false],
])('a shift from 10:00 to 12:00 and one from %s to %s', (starts_at, ends_at, overlaps, touches) => {
  const [one, other] = [
    { starts_at: '10:00', ends_at: '12:00' },
    { starts_at, ends_at },
  ]
  expect([shiftsOverlap(one, other), shiftsOverlap(other, one, true)]).toEqual([overlaps, touches])
})
