/*
 * Compares prepared lines with the shifts as they are now, and gives back those that can't be
 * booked, each with one reason. A line is first held against the worker's own bookings for the
 * same work, then against the places of the shift, then against the worker's other bookings.
 * Places are counted within one call, so earlier lines use them up for later ones.
 */
import type { Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { isBookedShift, isOpenShift } from '@/domain/shifts/rules'
import { getOverlappingShifts } from '@/domain/shifts/times'
import type { PreparedShiftLine } from './createBookings'

export interface LostLine {
  line: PreparedShiftLine
  reason: 'IsBooked' | 'ShiftIsTaken' | 'WorkerIsBusy'
  /** That the worker has for this very shift. */
  bookingId?: RecordId | null
}

/** A shift for several people has a copy for each who is booked. */
const isSameWork = (one: Shift, other: Shift): boolean =>
  (['starts_at', 'ends_at', 'location_id', 'role_id'] as const).every((field) => one[field] === other[field])

/** What can't be booked any more by the records as they are now. */
export function findLostLines(
  lines: readonly PreparedShiftLine[],
  shifts: ReadonlyMap<RecordId, Shift>,
): LostLine[] {
  const workerIds = new Set(lines.map(({ worker }) => worker.id))
  const booked = [...shifts.values()].filter(
    (shift) => isBookedShift(shift) && shift.worker_id && workerIds.has(shift.worker_id),
  )
  const placesLeft = new Map<RecordId, number>()

  function takePlace({ shift_id: id, shift: prepared }: PreparedShiftLine): boolean {
    const shift = shifts.get(id)
    const isThere = shift && isOpenShift(shift) && isSameWork(shift, prepared)
    // A shift that is absent, no longer open or changed starts with 0 places; an empty or zero
    // number_of_workers counts as 1. With 2 places, three lines see 2, 1 and 0, so the third is
    // refused.
    const places = placesLeft.get(id) ?? (isThere ? shift.number_of_workers || 1 : 0)
    placesLeft.set(id, places - 1)
    return places > 0
  }

  return lines.flatMap((line): LostLine | [] => {
    const own = booked.filter(({ worker_id }) => worker_id === line.worker.id)
    const same = own.find((shift) => shift.id === line.shift_id || isSameWork(shift, line.shift))
    if (same) return { line, reason: 'IsBooked', bookingId: same.booking_id }
    if (!takePlace(line)) return { line, reason: 'ShiftIsTaken' }
    return getOverlappingShifts(own, [line.shift]).length ? { line, reason: 'WorkerIsBusy' } : []
  })
}
