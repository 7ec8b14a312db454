import { sortBy } from 'es-toolkit'
import { parseDate } from '@/core/dates/parse'
import type { AvailabilityByDate } from '@/domain/availability/useWorkerAvailability'
import type { Shift } from '@/domain/records/shifts'

interface AvailableHoursOptions {
  availability: AvailabilityByDate
  bookedShifts: readonly Pick<Shift, 'starts_at' | 'ends_at'>[]
}

/** The hours in which a worker is available and not booked yet; time that is booked twice counts once. */
export function calculateAvailableHours({ availability, bookedShifts }: AvailableHoursOptions): number {
  const bookings = sortBy(
    bookedShifts.map(({ starts_at, ends_at }) => ({
      start: parseDate(starts_at).getTime(),
      end: parseDate(ends_at).getTime(),
    })),
    ['start'],
  )
  let milliseconds = 0
  for (const day of Object.values(availability)) {
    if (day.type !== 'Available') continue
    const end = day.end.getTime()
    let countedUntil = day.start.getTime()
    milliseconds += end - countedUntil
    for (const booking of bookings) {
      const from = Math.max(booking.start, countedUntil)
      const until = Math.min(booking.end, end)
      if (from >= until) continue
      milliseconds -= until - from
      countedUntil = until
    }
  }
  return milliseconds / 3_600_000
}
