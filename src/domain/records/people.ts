import type { User } from '@/core/auth/user'
import type { PlatformRecord } from '@/core/store/record'
import type { Document, DocumentType } from '@/domain/records/documents'
import type {
  AddressSource,
  CancellationByUserType,
  CancellationReason,
  ClientContactLocationRole,
  Country,
  Gender,
  LaborRelation,
  OptationCancelReason,
  Province,
  RelationshipStatus,
} from '@/domain/records/enumKeys'
import type { InvoicePreferences, PayoutMethod } from '@/domain/records/paymentMethods'
import type { DeclarationSettings, RateAgreement, SalaryHouse, ShiftTypeSet } from '@/domain/records/rates'
import type { ClientContactFlags, Role, SignupFlow } from '@/domain/records/settings'
import type { CommunicationPreference } from '@/domain/records/templates'
import type { ApiDate, CustomAttributes, GeoPoint, RecordId } from '@/domain/records/values'
import type { Plain } from './plain'

declare module '@/core/auth/user' {
  interface User {
    /** Only when included, as are the client contacts. */
    workers?: Worker[]
    client_contacts?: ClientContact[]

    signup_flow?: SignupFlow
    communication_preferences?: CommunicationPreference[]
  }
}

/** An address as it stands inside another record, without an id of its own. */
export interface PostalAddress {
  street: string
  house_number: number
  house_number_suffix?: string | null
  /** In the Netherlands four digits and two capitals, without a blank. */
  postal_code: string
  city: string
  neighborhood?: string | null
  province?: Province | null
  country_code: Country
  geo_location?: GeoPoint | null
  source: AddressSource
}

export interface Address extends PlatformRecord, PostalAddress {}

export interface Client extends PlatformRecord, CustomAttributes {
  name: string
  /** Of several lines. */
  billing_address?: string | null
  billing_email?: string | null
  chamber_of_commerce_number?: string | null
  office_address_id?: RecordId | null
  contract_signer_contact_id?: RecordId | null
  created_by_user_id?: RecordId | null

  locations?: Plain<Location>[]
  invoice_preferences?: Plain<ClientInvoicePreference>[]
  contacts?: Plain<ClientContact>[]
  rate_agreements?: Plain<ClientRateAgreement>[]
  contract_signer_contact?: ClientContact
  office_address?: PostalAddress | null
  cancellations?: Plain<Cancellation>[]
  created_by_user?: User
}

/** A place where workers work for a client. */
export interface Location extends PlatformRecord, CustomAttributes {
  client_id: RecordId
  /** Absent means that the client's name is shown. */
  name?: string | null
  address_id?: RecordId | null
  geo_location?: GeoPoint | null
  billing_address?: string | null
  billing_email?: string | null
  cost_center?: string | null
  contract_signer_contact_id?: RecordId | null
  created_by_user_id?: RecordId | null

  client?: Client
  contract_signer_contact?: ClientContact
  address?: PostalAddress | null
  cancellations?: Plain<Cancellation>[]
  created_by_user?: User
}

/** A person who signs in for a client. */
export interface ClientContact extends PlatformRecord, CustomAttributes {
  client_id: RecordId
  user_id: RecordId
  /** By location id; "PrimaryContact" always comes with "Edit". */
  location_roles: Record<string, ClientContactLocationRole[]>
  flags: ClientContactFlags

  client?: Client
  user?: User
}

/** Which declarations an invoice method takes for a client, and how they are grouped. */
export interface ClientInvoicePreference extends PlatformRecord {
  client_id: RecordId
  invoice_method_id: RecordId
  /** Absent or empty means all, as for the roles. */
  location_ids?: RecordId[] | null
  role_ids?: RecordId[] | null
  /** The highest goes first, unlike in all other lists. */
  sort_order: number
  preferences: InvoicePreferences
}

export interface ClientRateAgreement extends PlatformRecord {
  client_id: RecordId
  title?: string | null
  rate: RateAgreement
  declaration_settings?: DeclarationSettings | null
  valid_from?: ApiDate | null
  valid_through?: ApiDate | null
  sort_order: number
  created_by_user_id?: RecordId | null

  salary_house?: SalaryHouse
  shift_type_set?: ShiftTypeSet
  created_by_user?: User
}

export interface Worker extends PlatformRecord, CustomAttributes {
  user_id: RecordId
  role_ids: RecordId[]
  address_id?: RecordId | null
  geo_location?: GeoPoint | null
  date_of_birth?: ApiDate | null
  gender?: Gender | null
  labor_relations: LaborRelation[]
  is_self_employed: boolean
  company_name?: string | null
  chamber_of_commerce_number?: string | null
  vat_registration_number?: string | null
  iban?: string | null
  iban_account_holder?: string | null
  self_billing_is_enabled: boolean
  /** At most 12 characters. */
  invoice_number_prefix?: string | null
  invoice_sender_address?: string | null
  /** Not read by any screen; forms leave them out. */
  salary_scales?: unknown[] | null
  logo_file_id?: RecordId | null
  created_by_user_id?: RecordId | null

  user?: User
  roles?: Plain<Role>[]
  optations?: Plain<Optation>[]
  cancellations?: Plain<Cancellation>[]
  relationships?: Plain<Relationship>[]
  rateAgreements?: Plain<WorkerRateAgreement>[]
  searchProfiles?: Plain<WorkerSearchProfile>[]
  documents?: Plain<Document>[]
  /** At least those of the documents. */
  document_types?: Plain<DocumentType>[]
  /** Those that name the worker. */
  clientRateAgreements?: Plain<ClientRateAgreement>[]
  address?: PostalAddress | null
  created_by_user?: User
}

export interface WorkerRateAgreement extends PlatformRecord {
  worker_id: RecordId
  payout_method_id?: RecordId | null
  rate: RateAgreement
  valid_from?: ApiDate | null
  valid_through?: ApiDate | null
  sort_order: number
  created_by_user_id?: RecordId | null

  payout_method?: PayoutMethod
  salary_house?: SalaryHouse
  shift_type_set?: ShiftTypeSet
  created_by_user?: User
}

/** What work a worker looks for. Only a worker's first profile counts. */
export interface WorkerSearchProfile extends PlatformRecord {
  worker_id: RecordId
  /** Absent means those of the worker, as for the address. */
  role_ids?: RecordId[] | null
  address?: PostalAddress | null
  /** In kilometres. */
  max_distance?: number | null
  receive_shift_alerts: boolean
  receive_new_shift_notifications: boolean
}

/** A worker's wish to work a shift. */
export interface Optation extends PlatformRecord {
  shift_id: RecordId
  worker_id: RecordId
  status: 'Active' | 'Cancelled'
  shift_changed_after_optation?: boolean | null
  cancel_reason?: OptationCancelReason | null
}

/** What a worker and a client's location have had to do with each other. */
export interface Relationship extends PlatformRecord {
  worker_id: RecordId
  client_id: RecordId
  location_id: RecordId
  status: RelationshipStatus
  number_of_worked_shifts: number
  number_of_worked_hours: number
  number_of_booked_shifts: number
  number_of_active_manual_placements: number
  last_worked_shift_date?: ApiDate | null
  next_booked_shift_date?: ApiDate | null
  latest_optation_shift_date?: ApiDate | null
}

/** Shifts that were called off together. */
export interface Cancellation extends PlatformRecord {
  by_user_type: CancellationByUserType
  by_user_id?: RecordId | null
  reason: CancellationReason
  comments?: string | null
  client_id: RecordId
  location_id?: RecordId | null
  worker_id?: RecordId | null
  number_of_shifts: number
  /** Negative when the first shift had begun. */
  hours_before_first_shift: number
  shifts_were_booked: boolean

  by_user?: User
  client?: Client
  location?: Location
  worker?: Worker
  /** Part of the record itself, unlike the other relations. */
  created_by_user?: User | null
}
