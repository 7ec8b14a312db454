import type { RecordId } from '@/domain/records/values'

/** What a worker answers to open shifts. */
export interface OptateRequest {
  worker_id: RecordId
  add_shift_ids: RecordId[]
  delete_shift_ids: RecordId[]
  /** They have changed since the worker responded, who still wants them. */
  confirm_shift_ids: RecordId[]
  /** From which the worker came. */
  shift_alert_id?: RecordId
}

declare module '@/core/actions/serverActions' {
  interface ServerActions {
    optate: (request: OptateRequest) => void
    /** Turns down what workers answered. */
    cancel_optations: (request: { optation_ids: RecordId[] }) => void
  }
}
