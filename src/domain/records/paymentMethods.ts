import type { FilterQuery } from '@/core/filter/query'
import type { PlatformRecord } from '@/core/store/record'
import type {
  AutomaticProcessingPreference,
  FeeCategory,
  InvoiceAdapter,
  LaborRelation,
  PayoutAdapter,
  PayoutFeeUnit,
  PayoutFeeValueType,
  VatRate,
} from '@/domain/records/enumKeys'
import type { RecordId } from '@/domain/records/values'

export interface InvoicePreferences {
  /** Absent counts as "Disabled". */
  automatic_processing?: AutomaticProcessingPreference | null
  group_by_location: boolean
  group_by_cost_center: boolean
  group_by_month: boolean
  group_by_role: boolean
}

/** Settings of the adapter "Spreadsheet", for invoices and for payouts. */
export interface SpreadsheetSettings {
  /** Dotted paths into the shift, in order. */
  columns: string[]
  add_amount_columns: boolean
  add_expense_columns: boolean
  fixed_percentage_columns?: number[] | null
  additional_rate_keys?: string[] | null
}

/** The sender that invoices name. */
export interface TenantSenderInformation {
  logo_file_id?: RecordId | null
  name: string
  address: string
  phone_number?: string | null
  email?: string | null
  website_url?: string | null
  iban: string
  iban_account_holder?: string | null
  vat_registration_number: string
  chamber_of_commerce_number: string
}

export interface InvoiceTextSettings {
  /** From 7 to 100. */
  due_after_days: number
  /** Markdown. */
  invoice_instructions: string
  invoice_instructions_credit: string
  show_week_numbers_on_invoice: boolean
}

/** Settings of the invoice adapter "Dovrania". */
interface PlatformInvoiceSettings extends InvoiceTextSettings {
  /** At most 12 characters. */
  invoice_number_prefix?: string | null
  tenant_sender_information: TenantSenderInformation
}

/** Settings of the payout adapter "SelfBilling". */
interface SelfBillingSettings extends InvoiceTextSettings {
  always_use_client_address: boolean
  /** Names of custom attributes of the worker. */
  worker_header_attributes?: string[] | null
}

/** Public settings of the payout adapter "SelfBilling". */
interface SelfBillingPublicSettings {
  allow_opt_out: boolean
  allow_opt_in_by_worker?: boolean | null
}

export interface InvoiceMethod extends PlatformRecord {
  title: string
  adapter: InvoiceAdapter
  shift_filter?: FilterQuery | null
  /** Sent to staff only; which of them apply depends on the adapter. */
  private_adapter_settings?: Partial<SpreadsheetSettings & PlatformInvoiceSettings> | null
  /** The present adapters have none. */
  public_adapter_settings?: Record<string, unknown> | null
  default_preferences_client?: InvoicePreferences | null
  default_preferences_worker?: InvoicePreferences | null
  sort_order: number
}

export interface PayoutFee {
  title: string
  unit: PayoutFeeUnit
  value_type: PayoutFeeValueType
  value: number
  invoice_method_id?: RecordId | null
  vat_rate: VatRate
  fee_category?: FeeCategory | null
}

export interface PayoutMethod extends PlatformRecord {
  title: string
  labor_relation: LaborRelation
  adapter: PayoutAdapter
  tenant_is_cashier: boolean
  vat_rate_for_client?: VatRate | null
  payout_fees: PayoutFee[]
  /** Sent to staff only; which of them apply depends on the adapter. */
  private_adapter_settings?: Partial<SpreadsheetSettings & SelfBillingSettings> | null
  public_adapter_settings?: Partial<SelfBillingPublicSettings> | null
  default_preferences?: InvoicePreferences | null
}
