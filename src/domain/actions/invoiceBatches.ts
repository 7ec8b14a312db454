/*
 * Types the two steps of invoicing, creating a batch from shifts and fees and then processing it
 * by id, and adds them to `ServerActions`.
 */
import type { InvoiceBatch } from '@/domain/records/finance'
import type { RecordId } from '@/domain/records/values'

/** What is invoiced to one kind of payer. */
export interface InvoiceBatchRequest extends Pick<InvoiceBatch, 'payable_by'> {
  shift_ids: RecordId[]
  fee_ids: RecordId[]
}

declare module '@/core/actions/serverActions' {
  interface ServerActions {
    create_invoice_batch: (request: InvoiceBatchRequest) => { data: { id: RecordId } }
    process_invoice_batch: (request: { invoice_batch_id: RecordId; force: boolean }) => void
  }
}
