import type { FilterQuery } from '@/core/filter/query'
import type { PlatformRecord } from '@/core/store/record'
import type {
  BreaktimeAlgorithm,
  ClientRateAgreementApplyWorkerRateSurcharges,
  CostComponentExpenseType,
  CostComponentType,
  LaborRelation,
  MarginFormulaSourceRate,
  OnCallShiftType,
  PayableBy,
  RateAgreementType,
  SalaryHouseRateType,
  SalaryHouseTarget,
  VatRate,
} from '@/domain/records/enumKeys'
import type { ApiDate, ApiTime, Money, RecordId } from '@/domain/records/values'

export interface Rate {
  withoutVat: Money
  withVat: Money
}

/** Amounts by the key of the additional rate, as the tenant's salary settings name them. */
export type AdditionalRates = Record<string, Money>

export interface ShiftTypeAttributes {
  start_time: ApiTime
  end_time: ApiTime
  minutes_breaktime: number
  on_call_shift_type?: OnCallShiftType | null
  on_call_start_time?: ApiTime | null
  on_call_end_time?: ApiTime | null
}

export interface ShiftType extends PlatformRecord {
  shift_type_set_id: RecordId
  /** Never changes; rate tables name the type by it. */
  key: string
  /** At most 6 characters. */
  code: string
  title: string
  /** Sunday is 0; absent means every day. */
  days_of_week?: number[] | null
  shift_attributes: ShiftTypeAttributes

  shift_type_set?: ShiftTypeSet
}

export interface ShiftTypeSet extends PlatformRecord {
  title: string
  shift_filter?: FilterQuery | null
  sort_order: number

  shift_types?: ShiftType[]
}

/** How an expense is declared. Every field may be missing: without settings the server sends an empty list. */
export interface ExpenseSettings {
  expense_type?: CostComponentExpenseType
  /** Of the type "Units", as is the next. */
  unit_label?: string | null
  amount_per_unit?: Money | null
  /** Of the type "Minutes", from -500 to 500. */
  percentage_of_hourly_base_rate?: number | null
  min_value?: number | null
  max_value?: number | null
  unit_step?: number | null
  default_value?: number | null
  fixed_value?: number | null
  valid_from?: ApiDate | null
  valid_through?: ApiDate | null
  mediation_amount?: Money | null
  mediation_percentage?: number | null
}

/** A kind of amount in rates, declarations and invoices. */
export interface CostComponent extends PlatformRecord {
  title: string
  short_title?: string | null
  /** Absent means the icon of the type. */
  icon?: string | null
  type: CostComponentType
  payable_by: PayableBy
  /** Of the mediation and cost types only. */
  default_vat_rate?: VatRate | null
  expense_settings: ExpenseSettings
}

/** An absent key takes the cost component's value; null overrides it with nothing. */
export interface DeclarableExpenseSettings {
  min_value?: number | null
  max_value?: number | null
  unit_step?: number | null
  default_value?: number | null
  fixed_value?: number | null
  amount_per_unit?: Money | null
  mediation_amount?: Money | null
  percentage_of_hourly_base_rate?: number | null
  mediation_percentage?: number | null
  valid_from?: ApiDate | null
  valid_through?: ApiDate | null
  expense_type?: CostComponentExpenseType | null
}

export interface DeclarableExpense {
  cost_component_id: RecordId
  settings: DeclarableExpenseSettings

  cost_component?: CostComponent
}

/** The client rate agreement, margin formula or placement (see `$model`) that declaration settings are from. */
export interface DeclarationSettingsModel extends PlatformRecord {
  title?: string | null
}

export interface DeclarationSettings {
  declarable_expenses: DeclarableExpense[]
  /** Only on shifts that the server answers. */
  settings_model?: DeclarationSettingsModel | null
}

interface ShiftTypeRate {
  /** Null when the field was cleared. */
  rate?: Money | null
  additional_rates?: AdditionalRates | null
}

/** What is agreed on an hourly rate. An absent list of ids means any, an empty one none. */
export interface RateAgreement {
  type: RateAgreementType
  client_ids?: RecordId[] | null
  location_ids?: RecordId[] | null
  worker_ids?: RecordId[] | null
  role_ids?: RecordId[] | null
  labor_relation?: LaborRelation | null
  /** Of the type "Fixed", as is the next. */
  fixed_rate?: Money | null
  fixed_additional_rates?: AdditionalRates | null
  /** Of the type "ShiftTypeSet", as is the next. */
  shift_type_set_id?: RecordId | null
  /** By the `key` of the shift type. */
  shift_type_rates?: Record<string, ShiftTypeRate> | null
  /** Of the type "SalaryHouse", as are the next two. */
  salary_house_id?: RecordId | null
  scale_key?: string | null
  scale_step?: number | null
  /** For workers; absent means the tenant's default. */
  vat_rate?: VatRate | null
  /** For clients, as is the next. */
  vat_is_included?: boolean | null
  apply_worker_rate_surcharges?: ClientRateAgreementApplyWorkerRateSurcharges | null
}

export interface SurchargeValue {
  is_cumulative: boolean
  /** Absent counts as 100. */
  percentage?: number | null
  amount?: Money | null
  additional_rate_key?: string | null
  on_call_percentage?: number | null
  on_call_amount?: Money | null
  on_call_additional_rate_key?: string | null
}

/** Times are "HH:mm:ss"; a day ends at "24:00:00". */
export interface SurchargeRule extends SurchargeValue {
  key: string
  title: string
  is_global?: boolean | null
  /** Monday is 1, Sunday 7; absent means every day, an empty list none. */
  days_of_week?: number[] | null
  from_time?: ApiTime | null
  until_time?: ApiTime | null
  minimum_start_time?: ApiTime | null
  maximum_start_time?: ApiTime | null
  minimum_end_time?: ApiTime | null
  maximum_end_time?: ApiTime | null
  /** In hours, as is the next. */
  minimum_shift_duration?: number | null
  maximum_shift_duration?: number | null
}

/** Times are "HH:mm:ss"; a day ends at "24:00:00". */
export interface HolidaySurcharge extends SurchargeValue {
  /** Random, or "<holiday key>-<year>". */
  key: string
  date: ApiDate
  title: string
  from_time: ApiTime
  until_time: ApiTime
}

export interface SalaryScale {
  key: string
  title: string
  comment?: string | null
  has_steps: boolean
  min_step?: number | null
  max_step?: number | null
}

export interface SalaryScaleRate {
  scale_key: string
  scale_step?: number | null
  hourly_rate: Money
}

export interface SalaryHouseVersion {
  valid_from?: ApiDate | null
  /** This day included. */
  valid_through?: ApiDate | null
  breaktime_algorithm?: BreaktimeAlgorithm | null
  /** Of salary houses with scales; absent until one is filled in. */
  rates?: SalaryScaleRate[] | null
  /** Of salary houses with a fixed rate or with rates by shift type. */
  rate_agreement?: RateAgreement | null
  vat_rate?: VatRate | null
  surcharges?: SurchargeRule[] | null
}

/** A wage table with its surcharges, such as a collective agreement's. */
export interface SalaryHouse extends PlatformRecord {
  target: SalaryHouseTarget
  title: string
  labor_relation: LaborRelation
  shift_filter?: FilterQuery | null
  rate_type: SalaryHouseRateType
  scales?: SalaryScale[] | null
  versions: SalaryHouseVersion[]
  holiday_surcharges: HolidaySurcharge[]
  sort_order: number
}

export interface ClientRateComponent {
  cost_component_id: RecordId
  value?: number | null
  vat_rate?: VatRate | null
}

interface MarginFormulaConfiguration {
  mediation_is_visible_for_clients: boolean
  display_client_rate_including_vat: boolean
  /** Applied in this order. */
  client_rate_components?: ClientRateComponent[] | null
  declaration_settings: DeclarationSettings
}

/** How the client's rate follows from the worker's, or the other way round. */
export interface MarginFormula extends PlatformRecord {
  title: string
  labor_relation?: LaborRelation | null
  source_rate: MarginFormulaSourceRate
  shift_filter?: FilterQuery | null
  configuration: MarginFormulaConfiguration
  sort_order: number
}

interface PricedShift {
  state: 'Success'
  clientRate: Rate
  displayClientRateIncludingVat: boolean
  mediationIsVisibleForClient: boolean
  /** Kept from clients, unless they see the agency's margin. */
  workerRate?: Pick<Rate, 'withoutVat'>
  workerVatRate?: VatRate
}

/** The rates of one shift for one worker as the server calculated them, or why there are none. */
export type ServerShiftRates = { shiftId: RecordId; workerId: RecordId } & (
  | PricedShift
  | { state: 'Error'; errorCode: string }
)
