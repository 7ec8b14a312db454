import type { ApiDate, ApiTime, RecordId } from '@/domain/records/values'

/** What a worker says of one date. A date on which they can't work may still carry times. */
export interface DateAvailabilityFields {
  date: ApiDate
  available: boolean
  start_time: ApiTime | null
  end_time: ApiTime | null
  end_time_is_next_day: boolean | null
}

export interface AvailabilityUpdateData {
  worker_id: RecordId
  /** The request that this answers. */
  availability_request_id?: RecordId | null
  dates: DateAvailabilityFields[]
}

declare module '@/core/actions/serverActions' {
  interface ServerActions {
    update_worker_availability: (update: AvailabilityUpdateData) => void
  }
}
