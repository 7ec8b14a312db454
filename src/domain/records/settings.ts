import type { UserType } from '@/core/auth/user'
import type { FilterQuery } from '@/core/filter/query'
import type { TranslationValue } from '@/core/i18n/translationValue'
import type { PlatformRecord } from '@/core/store/record'
import type {
  ClientContactLocationRole,
  DeclarationApprovalRequiredWhen,
  FlowConfigurationNewWorkerShiftAccess,
  FlowConfigurationVisibility,
  GroupShiftsBy,
  LaborRelation,
  MomentOfRateCalculation,
  OnCallShiftType,
  ReportBaseModel,
  ShiftAudience,
  ShiftFlowPreset,
  VatRate,
  ViewType,
} from '@/domain/records/enumKeys'
import type { TranslatedRichText } from '@/domain/records/templates'
import type { Money, RecordId } from '@/domain/records/values'

export interface AllowedSalaryHouse {
  salary_house_id: RecordId
  /** Absent means every scale. */
  allowed_scale_keys?: string[] | null
  min_step?: number | null
  max_step?: number | null
}

export interface RoleSalarySettings {
  /** Absent means all. */
  allowed_labor_relations?: LaborRelation[] | null
  /** Absent means all. */
  allowed_salary_houses?: AllowedSalaryHouse[] | null
  min_hourly_rate?: Money | null
  max_hourly_rate?: Money | null
}

/** The kind of work that a worker does in a shift. */
export interface Role extends PlatformRecord {
  title: TranslationValue
  internal_title?: string | null
  icon?: string | null
  is_archived: boolean
  worker_filter: FilterQuery
  salary_settings: RoleSalarySettings
}

export interface FlowConfigurationSettings {
  /** Absent means "Default" only. */
  allowedShiftFlowPresets?: ShiftFlowPreset[] | null
  /** Absent means "Everyone" only. */
  allowedShiftAudiences?: ShiftAudience[] | null
  /** Absent means none. */
  allowedOnCallShiftTypes?: OnCallShiftType[] | null
  /** Absent counts as "Booking". */
  momentOfRateCalculation?: MomentOfRateCalculation | null
  /** Absent means those of the tenant. */
  allowedLaborRelations?: LaborRelation[] | null
  workerVatRate?: VatRate | null
  payoutMethodId?: RecordId | null
  /** Absent counts as "Hidden". */
  workerCanSeeClientDetails?: FlowConfigurationVisibility | null
  /** Absent counts as "ReadOnly". */
  newWorkerShiftAccess?: FlowConfigurationNewWorkerShiftAccess | null
  declarationApprovalRequiredWhen?: DeclarationApprovalRequiredWhen | null
  declarationApprovalRequiredFrom?: Exclude<UserType, 'Worker'> | null
  workersCannotAccessDeclarations?: boolean | null
  autoDeclareShiftsAfterXDays?: number | null
  autoApproveDeclarationsAfterXDays?: number | null
}

/** How shifts go from open to declared, for the shifts that match the filter. */
export interface FlowConfiguration extends PlatformRecord {
  title: string
  filter?: FilterQuery | null
  is_system_configuration: boolean
  sort_order: number
  /** Absent until one has been filled in. */
  settings?: FlowConfigurationSettings
  /** Only reports name this field and the next two. */
  worker_document_requirements?: unknown
  client_document_requirements?: unknown
  location_document_requirements?: unknown
}

export interface SignupFlowDisplayOptions {
  title?: TranslationValue | null
  fields_title?: TranslationValue | null
  client_title?: TranslationValue | null
  location_title?: TranslationValue | null
  documents_title?: TranslationValue | null
  welcome_text_email?: TranslationValue | null
  intro_text?: TranslatedRichText | null
  fields_intro_text?: TranslatedRichText | null
  client_intro_text?: TranslatedRichText | null
  location_intro_text?: TranslatedRichText | null
  documents_intro_text?: TranslatedRichText | null
  welcome_text?: TranslatedRichText | null
  worker_labor_relation?: LaborRelation | null
  worker_company_information_required?: boolean | null
  worker_phone_number_required?: boolean | null
  client_contact_phone_number_required?: boolean | null
  display_client_billing_address?: boolean | null
  display_client_billing_email?: boolean | null
  display_client_chamber_of_commerce_number?: boolean | null
  require_client_chamber_of_commerce_number?: boolean | null
}

/** A custom attribute that the signup asks for. */
interface SignupFlowAttribute {
  name: string
  isRequired: boolean
  info?: TranslationValue | null
}

export interface SignupFlowDocumentType {
  document_type_id: RecordId
  required: boolean
  allow_multiple: boolean
  info?: TranslationValue | null
}

/** What a client contact may not see. Without flags the server sends an empty list. */
export interface ClientContactFlags {
  hide_rates?: boolean
  hide_contracts?: boolean
}

interface SignupFlowSecuritySettings {
  new_client_location_roles: ClientContactLocationRole[]
  new_client_contact_is_contract_signer: boolean
  new_client_contact_can_create_shifts: boolean
  new_client_contact_flags: ClientContactFlags
}

/** A public page where workers or clients sign up, and what it asks of them. */
export interface SignupFlow extends PlatformRecord {
  /** For staff only. */
  title: string
  user_type: Exclude<UserType, 'Staff'>
  /** The last part of the page's address. */
  slug: string
  is_enabled: boolean
  contract_type_id?: RecordId | null
  display_options: SignupFlowDisplayOptions
  model_attributes: { [model in 'Worker' | 'ClientContact' | 'Client' | 'Location']?: SignupFlowAttribute[] }
  document_types: { [model in 'Worker' | 'Client' | 'Location']?: SignupFlowDocumentType[] }
  security_settings: SignupFlowSecuritySettings
}

/** A report that staff composed and saved. */
export interface ReportConfiguration extends PlatformRecord {
  title: string
  base_model: ReportBaseModel
  /** Dotted paths, such as "booking.location". */
  joins: string[]
  /** Column names by join path written with "/"; those of the base model stand under "$". */
  columns: Record<string, string[]>
  filter?: FilterQuery | null
}

export interface ViewOptions {
  hideWeekend: boolean
  calendarView: 'Week' | 'List'
  groupShiftsBy: GroupShiftsBy
}

/** A saved filter of a list or calendar. */
export interface View extends PlatformRecord {
  title: TranslationValue
  is_private: boolean
  icon?: string | null
  type: ViewType
  filter: FilterQuery
  view_options?: ViewOptions | null
  sort_order: number
  created_by_user_id?: RecordId | null
}
