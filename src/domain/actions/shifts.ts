import type { CancellationByUserType, CancellationReason } from '@/domain/enums/cancellations'
import type { ServerShiftRates } from '@/domain/records/rates'
import type { RecordId } from '@/domain/records/values'

export interface CancelShiftsRequest {
  shift_ids: RecordId[]
  by_user_type: Exclude<CancellationByUserType, 'Auto'>
  /** Of the client contact who cancelled. */
  by_user_id: RecordId | null
  reason: CancellationReason
  comments: string
  /** Also makes open shifts of the booked ones, to fill again. */
  copy_shifts: boolean
}

declare module '@/core/actions/serverActions' {
  interface ServerActions {
    cancel_shifts: (request: CancelShiftsRequest) => void
    /** For each shift and worker together. */
    calculate_shift_rates: (request: { shift_ids: RecordId[]; worker_ids: RecordId[] }) => ServerShiftRates[]
  }
}
