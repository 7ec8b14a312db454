import { daysBetween } from '@/core/dates/days'
import { compact } from '@/core/util/lists'
import type { Booking, Shift } from '@/domain/records/shifts'

/** The fewest and the most days that the shifts were open before they were booked; one number when equal. */
export function getDaysOpen(
  shifts: readonly Pick<Shift, 'created_at' | 'booking_id'>[],
  bookings: readonly Pick<Booking, 'id' | 'created_at'>[],
): number[] {
  const days = compact(
    shifts.map(({ created_at, booking_id }) => {
      const bookedAt = bookings.find(({ id }) => id === booking_id)?.created_at
      return created_at && bookedAt ? daysBetween(created_at, bookedAt) : null
    }),
  )
  return days.length ? [...new Set([Math.min(...days), Math.max(...days)])] : []
}

/** The amounts of shifts as a range; a missing one counts as nothing. */
export const listRates = (shifts: readonly Shift[], field: 'worker_rate' | 'client_rate'): number[] =>
  shifts.map((shift) => shift[field] ?? 0)

/** The id that all records have in common. */
export function findCommonId<Field extends string>(
  records: readonly { readonly [name in Field]?: number | null }[],
  field: Field,
): number | undefined {
  const ids = new Set(records.map((record) => record[field]))
  return ids.size === 1 ? (records[0]?.[field] ?? undefined) : undefined
}
