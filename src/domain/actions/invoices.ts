import type { ApiDate, Money, RecordId } from '@/domain/records/values'

interface GeneratedInvoice {
  invoice_id: RecordId
  /** Also when there is a file already. */
  regenerate: boolean
}

interface WorkerInvoiceSelection {
  worker_invoice_ids: RecordId[]
}

/** An invoice that a worker sent, with the declarations that it is for. */
export interface UploadedWorkerInvoice {
  worker_id: RecordId
  declaration_ids: RecordId[]
  invoice_date: ApiDate
  is_paid: boolean
  file_id?: RecordId | null
  invoice_number?: string | null
  /** Without VAT. */
  total_amount?: Money | null
  vat_amount?: Money | null
}

declare module '@/core/actions/serverActions' {
  interface ServerActions {
    generate_invoice_pdf: (invoice: GeneratedInvoice) => void
    generate_worker_invoice_pdf: (invoice: GeneratedInvoice) => void
    mark_worker_invoices_as_paid: (selection: WorkerInvoiceSelection) => void
    mark_worker_invoices_as_unpaid: (selection: WorkerInvoiceSelection) => void
    delete_worker_invoice: (invoice: { invoice_id: RecordId }) => void
    create_payout_for_uploaded_worker_invoice: (invoice: UploadedWorkerInvoice) => void
  }
}
