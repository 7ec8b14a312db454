import { expect, test } from 'vitest'
import { parseDate } from '@/core/dates/parse'
import type { DayAvailability } from '@/domain/availability/calendar'
import type { AvailabilityByDate } from '@/domain/availability/useWorkerAvailability'
import { buildShift } from '@/domain/rates/fixtures'
import { calculateAvailableHours } from './availableHours'
import { getHeightForChips, getRosterCellHeight } from './cellHeight'

const date = '2025-03-10'
const at = (time: string) => `${date} ${time}:00`
const isAvailable = (start: string, end: string): DayAvailability => ({
  type: 'Available',
  start: parseDate(at(start)),
  end: parseDate(at(end)),
  endIsNextDay: false,
})

test.each<[bookings: [from: string, until: string][], hours: number]>([
  [[], 9],
  [[['12:00', '20:00']], 4],
  [[['17:00', '20:00']], 9],
  [[['06:00', '20:00']], 0],
  [
    [
      ['13:00', '14:00'],
      ['09:00', '10:30'],
    ],
    6.5,
  ],
  // booked twice at the same time
  [
    [
      ['08:00', '16:00'],
      ['09:00', '16:30'],
    ],
    0.5,
  ],
])('of 8 to 17, bookings of %j leave %d hours', (bookings, hours) => {
  const bookedShifts = bookings.map(([from, until]) => ({ starts_at: at(from), ends_at: at(until) }))
  const availability = {
    [date]: isAvailable('08:00', '17:00'),
    '2025-03-11': { type: 'Unavailable' } as const,
  }
  expect(calculateAvailableHours({ availability, bookedShifts })).toBe(hours)
})

test.each([
  [0, 0, false, 48],
  [0, 0, true, 48],
  [1, 0, true, 71],
  [2, 0, false, 93],
  [1, 1, false, 93],
])(
  '%d booked and %d concept shifts, with availability: %s, take %d pixels',
  (booked, concept, hasTimes, height) => {
    const list = (length: number) => Array.from({ length }, (_, id) => buildShift({ id, date }))
    const shifts = { booked: list(booked), concept: list(concept) }
    const by_date: AvailabilityByDate = hasTimes ? { [date]: isAvailable('08:00', '17:00') } : {}
    const plans = {
      shifts: {
        ...shifts,
        by_date: { booked: { [date]: shifts.booked }, concept: { [date]: shifts.concept } },
      },
      availability: {
        by_date,
        available_dates: [],
        unavailable_dates: [],
      },
    }
    expect(getRosterCellHeight(plans, date)).toBe(height)
    expect(getRosterCellHeight(plans, date, false)).toBe(getHeightForChips(booked, hasTimes ? 1 : 0))
  },
)
