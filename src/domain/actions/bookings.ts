import type { RateFields } from '@/domain/rates/shift/shiftRateFields'
import type { Booking, Placement, PlacementSettings } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import type { ShiftBatchRequest } from './shifts'

/** A placement that a booking goes on, or one that it makes. */
export type BookedPlacement = { shift_ids: RecordId[] } & (
  | { id: RecordId }
  | (Pick<Placement, 'client_id' | 'worker_id' | 'role_id' | 'payout_method_id'> & {
      mode: 'Automatic'
      key: string
      placement_type_id: RecordId
      valid_from: string
      settings: PlacementSettings
    })
)

export interface BookShiftsRequest {
  /** Who works what; what clients send as rates is left aside. */
  shifts: (RateFields & { shift_id: RecordId; worker_id: RecordId })[]
  /** One for each worker and location. */
  bookings: {
    location_id: RecordId
    worker_id: RecordId
    job_id?: RecordId | null
    placements?: BookedPlacement[]
    notes_for_client?: string | null
    notes_for_worker?: string | null
    client_contact_user_ids?: RecordId[]
  }[]
}

/** From here on ids stand for the shifts of a batch that is sent along, by their place in it. */
export const notCreatedShiftIdBase = 10 ** 12

interface CreateAndBookShiftsRequest {
  batch: ShiftBatchRequest
  booking: BookShiftsRequest
}

declare module '@/core/actions/serverActions' {
  interface ServerActions {
    book_shifts: (request: BookShiftsRequest) => Booking[]
    /** Makes shifts with their bookings: all of it, or nothing. */
    create_and_book_shifts: (request: CreateAndBookShiftsRequest) => Booking[]
  }
}
