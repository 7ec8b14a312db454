import type { User, UserType } from '@/core/auth/user'
import type { FilterQuery } from '@/core/filter/query'
import type { TranslationValue } from '@/core/i18n/translationValue'
import type { PlatformRecord } from '@/core/store/record'
import type {
  CancellationReason,
  CommunicationChannel,
  LaborRelation,
  LinkToJob,
  OnCallShiftType,
  PayableBy,
  PlacementMode,
  Province,
  ReasonForCopyingShift,
  ShiftAudience,
  ShiftFlowPreset,
  ShiftStatus,
  VatRate,
} from '@/domain/records/enumKeys'
import type { Invoice, Payout, WorkerInvoice } from '@/domain/records/finance'
import type { Message, ModelChange } from '@/domain/records/messages'
import type { PayoutMethod } from '@/domain/records/paymentMethods'
import type { Cancellation, Client, Location, Worker } from '@/domain/records/people'
import type { Pool } from '@/domain/records/planning'
import type {
  AdditionalRates,
  CostComponent,
  DeclarationSettings,
  RateAgreement,
  ShiftType,
} from '@/domain/records/rates'
import type { FlowConfiguration, Role } from '@/domain/records/settings'
import type { TranslatedRichText } from '@/domain/records/templates'
import type {
  ApiDate,
  ApiDateTime,
  ApiTime,
  CustomAttributes,
  GeoPoint,
  Money,
  RecordId,
} from '@/domain/records/values'
import type { Plain } from './plain'

/** A time of real work within an on-call period. */
export interface OnCallActivePeriod {
  starts_at: ApiDateTime
  ends_at: ApiDateTime
}

export interface Shift extends PlatformRecord, CustomAttributes {
  date: ApiDate
  starts_at: ApiDateTime
  ends_at: ApiDateTime
  hours_breaktime: number
  status: ShiftStatus
  client_id: RecordId
  location_id: RecordId
  role_id: RecordId
  flow_configuration_id: RecordId
  /** Absent while the shift is open. */
  worker_id?: RecordId | null
  job_id?: RecordId | null
  shift_type_id?: RecordId | null
  payout_method_id?: RecordId | null
  audience_pool_id?: RecordId | null
  booking_id?: RecordId | null
  placement_id?: RecordId | null
  placement_type_id?: RecordId | null
  invoice_method_id?: RecordId | null
  shift_batch_id?: RecordId | null
  flow_preset: ShiftFlowPreset
  audience: ShiftAudience
  labor_relation?: LaborRelation | null
  /** At most 25; absent means 1. */
  number_of_workers?: number | null
  /** Of open shifts. */
  worker_ids_in_concept?: RecordId[] | null
  comments?: string | null
  on_call_shift_type?: OnCallShiftType | null
  on_call_starts_at?: ApiDateTime | null
  on_call_ends_at?: ApiDateTime | null
  on_call_active_periods?: OnCallActivePeriod[] | null
  /** Per hour, as is the client's. */
  worker_rate?: Money | null
  client_rate?: Money | null
  worker_vat_rate?: VatRate | null
  worker_additional_rates?: AdditionalRates | null
  client_additional_rates?: AdditionalRates | null
  client_rate_includes_vat?: boolean | null
  worker_rate_agreement_id?: RecordId | null
  client_rate_agreement_id?: RecordId | null
  salary_house_id?: RecordId | null
  client_salary_house_id?: RecordId | null
  margin_formula_id?: RecordId | null
  /** Copied from the location's address, as are the next two. */
  location_city?: string | null
  location_province?: Province | null
  location_geo_location?: GeoPoint | null
  shift_was_modified_by_declaration: boolean
  reason_for_copy?: ReasonForCopyingShift | null
  created_by_user_id?: RecordId | null

  location?: Location
  client?: Client
  job?: Job
  payout_method?: PayoutMethod
  worker?: Worker
  role?: Role
  flow_configuration?: FlowConfiguration
  declarations?: Plain<Declaration>[]
  shift_type?: ShiftType
  audience_pool?: Pool
  created_by_user?: User

  // Only in the answers of some compositions, never in the store.
  declaration_settings?: DeclarationSettings | null
  placement?: Pick<Placement, 'valid_from' | 'valid_through'> | null
  copy_of_shift?: Shift | null
  copies?: Shift[]
  cancellation?: Cancellation | null
  changes?: ModelChange[]
  location_name?: string
  shift_type_code?: string
  worker_name?: string
}

/** The usual times of a day's shifts. */
export interface WeekScheduleDay {
  /** Sunday is 0, and so is 7. */
  day_of_week: number
  start_time?: ApiTime | null
  end_time?: ApiTime | null
  minutes_breaktime?: number
  shift_type_id?: RecordId | null
  on_call_shift_type?: OnCallShiftType | null
  on_call_start_time?: ApiTime | null
  on_call_end_time?: ApiTime | null
  /** From 1 to 25; null where it is left open. */
  number_of_workers?: number | null
}

export interface WeekSchedule {
  /** Then the first entry of `days` counts for every day. */
  same_for_all_days: boolean
  days: WeekScheduleDay[]
}

interface JobSettings {
  week_schedule?: WeekSchedule | null
}

export interface Job extends PlatformRecord, CustomAttributes {
  title: TranslationValue
  /** What staff see instead of the title. */
  internal_title?: string | null
  can_have_shifts: boolean
  client_id?: RecordId | null
  location_id?: RecordId | null
  role_id?: RecordId | null
  short_description?: TranslationValue | null
  description?: TranslatedRichText | null
  cost_center?: string | null
  settings: JobSettings
  archived_at?: ApiDateTime | null
  created_by_user_id?: RecordId | null

  location?: Location
  client?: Client
  role?: Role
  shifts?: Plain<Shift>[]
  created_by_user?: User
  open_shifts?: Plain<Shift>[]
}

export interface PlacementSettings {
  max_hours_in_placement?: number | null
  max_hours_per_week?: number | null
  max_hours_per_shift?: number | null
  min_minutes_breaktime_per_shift?: number | null
  max_minutes_breaktime_per_shift?: number | null
  /** From 1 to 365. */
  auto_extend_with_x_days?: number | null
  week_schedule?: WeekSchedule | null
  declaration_settings?: DeclarationSettings | null
  /** The type "None" means that there is none, as for the client's. */
  rate_agreement_for_worker?: RateAgreement | null
  rate_agreement_for_client?: RateAgreement | null
}

export interface PlacementType extends PlatformRecord {
  title: string
  labor_relation: LaborRelation
  shift_filter: FilterQuery
  allow_automatic_placement: boolean
  allow_manual_placement: boolean
  default_placement_settings: Omit<
    PlacementSettings,
    'rate_agreement_for_worker' | 'rate_agreement_for_client'
  >
  /** Holds conditions of type "Contract" only, with the key "contractType:<id>". */
  required_contracts?: FilterQuery | null
  sort_order: number
}

/** An agreement that a worker works for a client for some time. */
export interface Placement extends PlatformRecord {
  /** Only manual ones can be edited or chosen. */
  mode: PlacementMode
  placement_type_id: RecordId
  worker_id: RecordId
  client_id: RecordId
  role_id: RecordId
  /** Absent or empty means the client as a whole. */
  location_ids?: RecordId[] | null
  payout_method_id?: RecordId | null
  valid_from: ApiDate
  /** Absent means open-ended. */
  valid_through?: ApiDate | null
  description?: string | null
  notes_for_worker?: string | null
  notes_for_client?: string | null
  client_contact_user_ids: RecordId[]
  client_contact_user_id?: RecordId | null
  settings: PlacementSettings
  created_by_user_id?: RecordId | null

  payout_method?: PayoutMethod
  type?: PlacementType
  client?: Client
  locations?: Plain<Location>[]
  worker?: Worker
  shifts?: Plain<Shift>[]
  role?: Role
  client_contact_users?: Plain<User>[]
  created_by_user?: User
}

/** Shifts for which a worker was booked together; they carry its id. */
export interface Booking extends PlatformRecord {
  worker_id: RecordId
  location_id: RecordId
  role_id: RecordId
  job_id?: RecordId | null
  client_contact_user_ids: RecordId[]
  notes_for_worker?: string | null
  notes_for_client?: string | null

  created_by_user?: User | null
}

export interface ShiftBatchAttributes {
  location_id: RecordId
  role_id: RecordId
  job_id?: RecordId | null
  link_to_job: LinkToJob
  flow_configuration_id: RecordId
  flow_preset: ShiftFlowPreset
  audience: ShiftAudience
  audience_pool_id?: RecordId | null
  labor_relation?: LaborRelation | null
  [attribute: string]: unknown
}

/** Shifts that were created together. */
export interface ShiftBatch extends PlatformRecord {
  shift_attributes: ShiftBatchAttributes
  shifts: Pick<Shift, 'date' | 'location_id' | 'role_id'>[]
}

/** The full state of the shift as declared, also in a correction. */
export interface DeclaredShiftAttributes {
  starts_at: ApiDateTime
  ends_at: ApiDateTime
  hours_breaktime: number
  on_call_starts_at?: ApiDateTime | null
  on_call_ends_at?: ApiDateTime | null
  on_call_active_periods: OnCallActivePeriod[]
  is_cancelled: boolean
  cancellation_reason?: CancellationReason | null
}

/** The hours and expenses of a shift. A shift can have several; their components add up. */
export interface Declaration extends PlatformRecord {
  shift_id: RecordId
  worker_id: RecordId
  client_id: RecordId
  shift_attributes: DeclaredShiftAttributes
  /** In a correction the change against what was declared before. */
  components: DeclarationComponent[]
  comments?: string | null
  is_correction: boolean
  is_disputed: boolean
  approval_required_from_user_type?: UserType | null
  approved_at?: ApiDateTime | null
  auto_approved_at?: ApiDateTime | null
  rejected_at?: ApiDateTime | null
  approval_resolved_at?: ApiDateTime | null
  audited_by_user_id?: RecordId | null
  created_by_user_id?: RecordId | null
  payout_id?: RecordId | null
  worker_invoice_id?: RecordId | null
  invoiced_client_at?: ApiDateTime | null
  invoiced_worker_at?: ApiDateTime | null
  /** The server's own breakdown, shown as it is; so is the client's. */
  effective_worker_rates?: unknown
  effective_client_rates?: unknown

  shift?: Shift
  audited_by_user?: User | null
  created_by_user?: User | null
  payout?: Payout | null
  worker_invoice?: WorkerInvoice | null
}

/** A priced line of a declaration. Amounts are without VAT. */
export interface DeclarationComponent extends PlatformRecord {
  declaration_id: RecordId
  cost_component_id: RecordId
  /** Of hours the hourly rate. */
  amount_per_unit: Money
  /** Hours, units or minutes, by the cost component. */
  quantity: number
  amount: Money
  vat_rate: VatRate
  /** For the client it wins over `vat_rate`. */
  vat_rate_for_client?: VatRate | null
  percentage?: number | null
  description?: string | null
  payable_by: PayableBy
  /** Only what the tenant invoices gets into invoice batches. */
  invoiceable_by: PayableBy
  payable_to_worker: boolean
  payout_status?: string | null
  payout_adapter_data?: unknown
  invoiced_at?: ApiDateTime | null
  invoice_id?: RecordId | null
  /** The line on which this mediation is charged. */
  mediation_for_declaration_component_id?: RecordId | null

  cost_component?: CostComponent
  invoice?: Invoice | null
  declaration?: Declaration
}

/** Points workers to shifts that may suit them. */
export interface ShiftAlert extends PlatformRecord {
  message: TranslationValue
  shift_ids: RecordId[]
  created_by_user_id?: RecordId | null

  recipients?: Plain<ShiftAlertRecipient>[]
  shifts?: Plain<Shift>[]
  created_by_user?: User
}

export interface ShiftAlertRecipient extends PlatformRecord {
  shift_alert_id: RecordId
  worker_id: RecordId
  read_at?: ApiDateTime | null
  optated_at?: ApiDateTime | null
  read_through_channel?: CommunicationChannel | null

  worker?: Worker
  shift_alert?: ShiftAlert
  /** Only when included. */
  relatedMessages?: Message[]
}
