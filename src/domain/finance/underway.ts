import type { Invoice, InvoiceBatch, Payout, WorkerInvoice } from '../records/finance'

/** Whether the platform is still working on a batch. */
export const isBatchUnderway = ({ status }: Pick<InvoiceBatch | Payout, 'status'>): boolean =>
  ['Created', 'Queued', 'Processing'].includes(status)

/** Whether the file of an invoice is still being made. */
export const isFileUnderway = ({ file_status }: Pick<Invoice | WorkerInvoice, 'file_status'>): boolean =>
  ['Queued', 'Generating'].includes(file_status)
