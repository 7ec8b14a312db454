import type { PlatformRecord } from '@/core/store/record'
import type { ApiDate } from './values'

/** What the agency used of the platform in a month, and what that costs. */
export interface MonthlyUsage extends PlatformRecord {
  /** Its first day. */
  month: ApiDate
  number_of_hours: number
  shift_costs: number
  number_of_invoices: number
  invoice_costs: number
  number_of_worker_invoices: number
  worker_invoice_costs: number
  number_of_signed_contracts: number
  signed_contract_costs: number
  costs: number
  discount: number
  discount_percentage: number
  costs_after_discount: number
}

/** The prices of a time. */
export interface PricePeriod {
  from_date?: ApiDate | null
  through_date?: ApiDate | null
  /** Discount. */
  percentage: number
  /** By rising numbers of hours. */
  tranches: { from_number_of_hours: number; price_per_hour: number }[]
  costs_per_invoice: number
  costs_per_worker_invoice: number
  costs_per_signed_contract: number
  custom_mobile_app_yearly_costs: number
}
