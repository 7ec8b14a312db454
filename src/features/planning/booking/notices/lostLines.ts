/*
 * Finds the prepared lines that no longer hold against the current records, and gives each a
 * reason. One function checks shifts, bookings and places, one looks for deleted workers and one
 * for placements that have ended. They are pure and keep no state between calls, and they pass on
 * the line objects they were given, by which a caller can match the results.
 */
import { isEqual } from 'es-toolkit'
import { rateFieldNames } from '@/domain/rates/shift/shiftRateFields'
import type { Worker } from '@/domain/records/people'
import type { Placement, Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { isBookedShift, isOpenShift, isSameWork } from '@/domain/shifts/rules'
import { getOverlappingShifts } from '@/domain/shifts/times'
import { isValidOnDay } from '@/domain/validity'
import type { BookingCard, PreparedShiftLine } from '../createBookings'

/**
 * The prepared rates may rest on these fields, so a difference in one of them makes a line lost.
 * They are compared by content, with null and undefined taken as equal.
 */
const pricedBy = [
  ...rateFieldNames,
  'labor_relation',
  'flow_configuration_id',
  'job_id',
  'shift_type_id',
  'on_call_shift_type',
  'on_call_starts_at',
  'on_call_ends_at',
] as const

/** The booking would bring back what a colleague has changed. */
const isPricedAlike = (one: Shift, other: Shift) =>
  pricedBy.every((field) => isEqual(one[field] ?? null, other[field] ?? null))

export interface LostLine {
  line: PreparedShiftLine
  reason:
    | 'IsBooked'
    | 'ShiftIsTaken'
    | 'ShiftIsFull'
    | 'WorkerIsBusy'
    | 'WorkerIsGone'
    | 'PlacementHasEnded'
    | 'RateHasChanged'
  /** That the worker has for this very shift. */
  bookingId?: RecordId | null
}

/** What can't be booked any more by the records as they are now, nor with the lines before it. */
export function findLostLines(
  lines: readonly PreparedShiftLine[],
  shifts: ReadonlyMap<RecordId, Shift>,
): LostLine[] {
  const workerIds = new Set(lines.map(({ worker }) => worker.id))
  const booked = [...shifts.values()].filter(
    (shift) => isBookedShift(shift) && shift.worker_id && workerIds.has(shift.worker_id),
  )
  const placesLeft = new Map<RecordId, number>()
  const kept: PreparedShiftLine[] = []

  function takePlace({ shift_id: id, shift: prepared }: PreparedShiftLine): LostLine['reason'] | undefined {
    const shift = shifts.get(id)
    if (!shift || !isOpenShift(shift) || !isSameWork(shift, prepared) || !isPricedAlike(shift, prepared)) {
      return 'ShiftIsTaken'
    }
    // Counted down over the lines of one call: a shift for 2 workers gives 2, 1 and then 0, so the
    // third line finds it full. An empty or zero number counts as one place.
    const places = placesLeft.get(id) ?? (shift.number_of_workers || 1)
    placesLeft.set(id, places - 1)
    return places > 0 ? undefined : 'ShiftIsFull'
  }

  return lines.flatMap((line): LostLine | [] => {
    const own = booked.filter(({ worker_id }) => worker_id === line.worker.id)
    const same = own.find((shift) => shift.id === line.shift_id || isSameWork(shift, line.shift))
    // Goes before the check for overlap: a booking for this very shift overlaps with the line too,
    // and would be told as 'WorkerIsBusy' without its booking id.
    if (same) return { line, reason: 'IsBooked', bookingId: same.booking_id }
    // Lines accepted so far count as work of the worker as well. Of two choices that overlap, the
    // first stays and the second is lost, so the order of the lines matters.
    const chosen = kept.flatMap(({ shift, worker }) => (worker.id === line.worker.id ? shift : []))
    if (getOverlappingShifts([...own, ...chosen], [line.shift]).length)
      return { line, reason: 'WorkerIsBusy' }
    // Comes after the check for overlap, so that a line lost to a busy worker uses up no place
    // that a later line could have.
    const reason = takePlace(line)
    if (reason) return { line, reason }
    kept.push(line)
    return []
  })
}

/** The shifts of workers who were deleted meanwhile. */
export const findLinesOfNobody = (
  lines: readonly PreparedShiftLine[],
  workers: ReadonlyMap<RecordId, Worker>,
): LostLine[] =>
  lines.flatMap((line) => (workers.has(line.worker.id) ? [] : { line, reason: 'WorkerIsGone' }))

/** The shifts of placements that were ended or deleted meanwhile. */
export const findUnplacedLines = (
  cards: readonly Pick<BookingCard, 'placements' | 'shifts'>[],
  placements: ReadonlyMap<RecordId, Placement>,
): LostLine[] =>
  cards.flatMap((card) =>
    card.shifts.flatMap((line): LostLine | [] => {
      const chosen = card.placements.find(({ shift_ids }) => shift_ids.includes(line.shift_id))
      // A placement that is still to be made has no id, and so no record that could have ended.
      if (!chosen || !('id' in chosen)) return []
      const placement = placements.get(chosen.id)
      // Checked for the day of each shift: a placement through 2026-03-01 holds for a shift on
      // that day, but not for one on 2026-03-02.
      const holds = placement && isValidOnDay(placement, line.shift.date)
      return holds ? [] : { line, reason: 'PlacementHasEnded' }
    }),
  )
