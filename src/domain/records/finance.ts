import type { User } from '@/core/auth/user'
import type { PlatformRecord } from '@/core/store/record'
import type { FileRecord } from '@/domain/records/documents'
import type {
  BankTransactionBatchType,
  FeeCategory,
  FileGenerationStatus,
  InvoiceBatchStatus,
  PayableBy,
  PayoutStatus,
  VatRate,
} from '@/domain/records/enumKeys'
import type { ModelChange } from '@/domain/records/messages'
import type { InvoiceMethod, PayoutMethod } from '@/domain/records/paymentMethods'
import type { Client, Location, Worker } from '@/domain/records/people'
import type { ApiDate, ApiDateTime, Money, RecordId } from '@/domain/records/values'

/** An invoice of the tenant to a client or a worker. */
export interface Invoice extends PlatformRecord {
  invoice_number: string
  invoice_date: ApiDate
  due_date: ApiDate
  /** Class name, "App\Models\Client" or "App\Models\Worker". */
  payable_by_type: string
  payable_by_id: RecordId
  location_id?: RecordId | null
  role_id?: RecordId | null
  cost_center?: string | null
  month?: string | null
  invoice_batch_id: RecordId
  /** Without VAT. */
  total_amount: Money
  vat_amount: Money
  total_amount_including_vat: Money
  file_id?: RecordId | null
  file_status: FileGenerationStatus
  error_message?: string | null
  paid_at?: ApiDateTime | null

  payable_by?: Client | Worker
  file?: FileRecord | null
}

/** Invoices that were made together. */
export interface InvoiceBatch extends PlatformRecord {
  invoice_method_id: RecordId
  payable_by: Exclude<PayableBy, 'Tenant'>
  status: InvoiceBatchStatus
  number_of_shifts: number
  number_of_fees: number
  from_date: ApiDate
  through_date: ApiDate
  total_amount: Money
  total_vat_amount: Money
  report_file_id?: RecordId | null
  adapter_log?: string | null

  method?: InvoiceMethod
  report_file?: FileRecord | null
}

/** An amount beside the hours, to be put on the next invoice. */
export interface Fee extends PlatformRecord {
  /** Class name, "App\Models\Worker" or "App\Models\Client". */
  payable_by_type: string
  payable_by_id: RecordId
  category: FeeCategory
  invoice_method_id: RecordId
  title: string
  description?: string | null
  quantity: number
  amount_per_unit: Money
  amount: Money
  vat_rate: VatRate
  location_id?: RecordId | null
  role_id?: RecordId | null
  cost_center?: string | null
  date?: ApiDate | null
  /** Once set, the fee is locked. */
  invoice_batch_id?: RecordId | null
  invoice_id?: RecordId | null

  invoice?: Pick<Invoice, 'id' | 'invoice_number'> | null
}

/** Declarations that were paid to workers together. */
export interface Payout extends PlatformRecord {
  payout_method_id: RecordId
  status: PayoutStatus
  number_of_shifts: number
  from_date: ApiDate
  through_date: ApiDate
  /** Without VAT. */
  total_amount: Money
  report_file_id?: RecordId | null
  adapter_log?: string | null

  method?: PayoutMethod
  report_file?: FileRecord | null
}

/** An invoice of a self-employed worker. */
export interface WorkerInvoice extends PlatformRecord {
  worker_id: RecordId
  client_id?: RecordId | null
  location_id?: RecordId | null
  payout_id?: RecordId | null
  invoice_number: string
  invoice_date: ApiDate
  due_date: ApiDate
  payable_by: Exclude<PayableBy, 'Worker'>
  is_pro_forma_invoice: boolean
  is_manual_upload: boolean
  /** Without VAT. */
  total_amount: Money
  vat_amount: Money
  total_amount_including_vat: Money
  cost_center?: string | null
  paid_at?: ApiDateTime | null
  /** The last one that paid it. */
  bank_transaction_batch_id?: RecordId | null
  file_id?: RecordId | null
  file_status: FileGenerationStatus
  error_message?: string | null

  worker?: Worker
  client?: Client | null
  location?: Location | null
  file?: FileRecord | null
  bank_transaction_batch?: Pick<BankTransactionBatch, 'id' | 'type'> | null
  changes?: ModelChange[]
}

/** Invoices that were paid by one bank file, or found on one bank statement. */
export interface BankTransactionBatch extends PlatformRecord {
  type: BankTransactionBatchType
  file_id?: RecordId | null
  created_by_user_id: RecordId
  number_of_worker_invoices: number
  number_of_invoices: number
  total_amount: Money

  created_by_user?: User
  file?: FileRecord | null
  worker_invoices?: WorkerInvoice[]
  invoices?: Invoice[]
}
