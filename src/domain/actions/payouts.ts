/*
 * Types the requests that create a payout for shifts and process it by id, merged into
 * `ServerActions`.
 */
import type { RecordId } from '@/domain/records/values'

export interface PayoutRequest {
  payout_method_id: RecordId
  shift_ids: RecordId[]
}

declare module '@/core/actions/serverActions' {
  interface ServerActions {
    create_payout: (request: PayoutRequest) => { data: { id: RecordId } }
    process_payout: (request: { payout_id: RecordId; force: boolean }) => void
  }
}
