import type { RateFields } from '@/domain/rates/shiftRateFields'
import type { Booking, Placement, PlacementSettings } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'

/** A placement that a booking goes on, or one that it makes. */
export type BookedPlacement = { shift_ids: RecordId[] } & (
  | { id: RecordId }
  | (Pick<Placement, 'client_id' | 'worker_id' | 'role_id' | 'payout_method_id'> & {
      mode: 'Automatic'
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
    placements?: BookedPlacement[]
    notes_for_client?: string | null
    notes_for_worker?: string | null
    client_contact_user_ids?: RecordId[]
  }[]
}

declare module '@/core/actions/serverActions' {
  interface ServerActions {
    book_shifts: (request: BookShiftsRequest) => Booking[]
  }
}
