import type { BookingSelectionEntry } from '@/core/routes/bookingSelection'
import { compareWorkerNames } from '@/core/titles/personName'
import type { BookShiftsRequest } from '@/domain/actions/bookings'
import type { ClientOpenShift } from '@/domain/clients/currentClient'
import type { Worker } from '@/domain/records/people'
import type { Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { getOverlappingShifts } from '@/domain/shifts/times'
import { listRows, type RecordRows } from '@/ui/forms/recordRows'
import { type ChosenWorker, countPlaces, type WorkerChoice } from '../requests/model/workerChoice'

/** A worker and the shifts that the client books them on. */
export interface SelectedBooking {
  worker: Worker
  shifts: Shift[]
}

export interface ClientBookingData {
  /** By worker. */
  bookings: RecordRows<{ worker_id: RecordId; shift_ids: RecordId[]; notes_for_worker: string }>
  client_contact_user_ids: RecordId[]
}

/** What is there of a selection, by the workers' names. */
export function findSelectedBookings(
  selection: readonly BookingSelectionEntry[],
  workers: readonly Worker[],
  shifts: readonly Shift[],
): SelectedBooking[] {
  return selection
    .flatMap(({ workerId, shiftIds }) => {
      const worker = workers.find(({ id }) => id === workerId)
      const own = shifts.filter(({ id }) => shiftIds.includes(id))
      return worker && own.length ? { worker, shifts: own } : []
    })
    .sort((one, other) => compareWorkerNames(one.worker, other.worker))
}

/** Those of workers who were chosen for shifts at the same time. */
export const findDoubleBookings = (bookings: readonly SelectedBooking[]): SelectedBooking[] =>
  bookings.filter(({ shifts }) => getOverlappingShifts(shifts, shifts).length > 0)

/**
 * The bookings that can be made: of open shifts that the client fills, with workers who still want them. Where
 * places have gone, those who were chosen first keep theirs.
 */
export function findPossibleBookings(
  bookings: readonly SelectedBooking[],
  openShifts: readonly ClientOpenShift[],
  choice: WorkerChoice,
): SelectedBooking[] {
  const wantedByShift = new Map(
    openShifts.flatMap((shift) => {
      if (shift.flow_preset !== 'ClientCanBook') return []
      const wanting = new Set(shift.workersWithActiveOptations.map(({ id }) => id))
      const chosen = bookings
        .filter(({ worker, shifts }) => wanting.has(worker.id) && shifts.some(({ id }) => id === shift.id))
        .map(({ worker }) => worker.id)
      const order = choice.get(shift.id) ?? []
      const inOrder = chosen.toSorted((one, other) => order.indexOf(one) - order.indexOf(other))
      return [[shift.id, inOrder.slice(0, countPlaces(shift))] as const]
    }),
  )
  return bookings.flatMap(({ worker, shifts }) => {
    const possible = shifts.filter(({ id }) => wantedByShift.get(id)?.includes(worker.id))
    return possible.length ? { worker, shifts: possible } : []
  })
}

/** Who is chosen for which shift. */
export const listChosen = (bookings: readonly SelectedBooking[]): ChosenWorker[] =>
  bookings.flatMap(({ worker, shifts }) => shifts.map(({ id }) => ({ shiftId: id, workerId: worker.id })))

/** The server prices what clients book: the rates that it gets are no more than filled in. */
const unpriced = {
  worker_rate: 0,
  worker_vat_rate: 'High',
  client_rate: 0,
  client_rate_includes_vat: false,
} as const

export const toBookShiftsRequest = (
  { bookings: rows, client_contact_user_ids }: ClientBookingData,
  workers: readonly Worker[],
  { location_id, job_id }: Pick<Shift, 'location_id' | 'job_id'>,
): BookShiftsRequest => {
  const bookings = listRows(workers, rows)
  return {
    shifts: bookings.flatMap(({ worker_id, shift_ids }) =>
      shift_ids.map((shift_id) => ({ worker_id, shift_id, ...unpriced })),
    ),
    bookings: bookings.map(({ worker_id, notes_for_worker }) => ({
      location_id,
      worker_id,
      client_contact_user_ids,
      notes_for_worker,
      ...(job_id && { job_id }),
    })),
  }
}
