import type { PlatformRecord } from '@/core/store/record'
import type { AttributeEntry } from '@/domain/records/attributes'
import type { FileRecord } from '@/domain/records/documents'
import type {
  ContractParty,
  ContractSigningStatus,
  ContractTypeDefaultValidFromDateType,
  ContractTypeDefaultValidThroughDateType,
  ContractVersionType,
  SignatureGraphicType,
  SignatureType,
  SigningAdapter,
} from '@/domain/records/enumKeys'
import type { Client, Location, Worker } from '@/domain/records/people'
import type { Role } from '@/domain/records/settings'
import type { ApiDate, ApiDateTime, CustomAttributes, RecordId } from '@/domain/records/values'
import type { SigningField, SigningTemplateField } from '@/ui/pdf/signing/field'
import type { Plain } from './plain'

/** Settings of the signing adapter "Dovrania". */
interface PlatformSigningSettings {
  tenant_user_id: RecordId
  enable_tenant_self_sign: boolean
  tenant_signature_id?: RecordId | null
  tenant_initials_signature_id?: RecordId | null
}

export interface SigningMethod extends PlatformRecord {
  title: string
  adapter: SigningAdapter
  private_adapter_settings?: Partial<PlatformSigningSettings> | null
  /** The present adapter has none. */
  public_adapter_settings?: Record<string, unknown> | null
}

export interface ContractTypeSettings {
  auto_create_at_booking_or_placement: boolean
  requires_valid_through_date: boolean
  default_valid_from_date_type?: ContractTypeDefaultValidFromDateType | null
  default_valid_through_date_type?: ContractTypeDefaultValidThroughDateType | null
  /** An ISO 8601 duration. */
  default_contract_duration?: string | null
  is_booking_specific?: boolean | null
  is_placement_specific?: boolean | null
  is_location_specific?: boolean | null
  is_role_specific?: boolean | null
  is_job_specific?: boolean | null
  is_worker_specific?: boolean | null
}

export interface ContractType extends PlatformRecord {
  title: string
  parties: ContractParty[]
  signing_method_id?: RecordId | null
  model_attributes: AttributeEntry[]
  template_file_id?: RecordId | null
  template_fields: SigningTemplateField[]
  settings: ContractTypeSettings

  signing_method?: SigningMethod
}

export interface ContractVersion extends PlatformRecord {
  type: ContractVersionType
  file_id: RecordId
  order: number
}

export interface ContractInvitation extends PlatformRecord {
  party: ContractParty
  email: string
  signed_at?: ApiDateTime | null
}

/** A line of the audit trail. */
export interface ContractAction extends PlatformRecord {
  party: ContractParty
  action: string
  description: string
  ip_address: string
  user_agent: string
}

/** Its custom attributes are those of its type. */
export interface Contract extends PlatformRecord, CustomAttributes {
  contract_type_id: RecordId
  signing_method_id?: RecordId | null
  client_id?: RecordId | null
  worker_id?: RecordId | null
  booking_id?: RecordId | null
  job_id?: RecordId | null
  placement_id?: RecordId | null
  /** Absent means not limited; an empty list covers nothing. The same holds for the roles. */
  location_ids?: RecordId[] | null
  role_ids?: RecordId[] | null
  valid_from: ApiDate
  /** Absent means open-ended. */
  valid_through?: ApiDate | null
  signing_status: ContractSigningStatus
  client_contract_signer_contact_id?: RecordId | null
  audit_trail_file_id?: RecordId | null
  signing_adapter_log?: string | null

  type?: ContractType
  signing_method?: SigningMethod
  client?: Client
  worker?: Worker
  locations?: Plain<Location>[]
  roles?: Plain<Role>[]
  /** Only when included, as are the next two; the last one is the newest. */
  versions?: ContractVersion[]
  invitations?: ContractInvitation[]
  actions?: ContractAction[]
}

/** A user's signature or initials. */
export interface Signature extends PlatformRecord {
  type: SignatureType
  graphic_type: SignatureGraphicType
  /** PNG data URL of a drawing, as is the next, which is the one that is shown. */
  image_base64?: string | null
  trimmed_image_base64?: string | null
  /** Of the graphic type "Text", as is its image, a PNG data URL. */
  text?: string | null
  text_image_base64?: string | null
  /** Of the graphic type "Image". */
  file_id?: RecordId | null

  file?: FileRecord | null
}

/** What someone who was invited to sign gets to see. */
export interface SigningVerifyResponse {
  fields: SigningField[]
  signer_signature?: Signature | null
  signer_initials?: Signature | null
  /** Data URL, as is the next. */
  signer_signature_base64?: string | null
  signer_initials_base64?: string | null
  pdf_hash: string
}
