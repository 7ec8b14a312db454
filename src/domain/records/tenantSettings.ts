/*
 * Describes the settings that a tenant can store, one shape for each setting type.
 * `TenantSettingsByType` maps the type's name to its shape, `TenantSettingOfType` wraps that shape
 * in a stored record, and `TenantSetting` is the union of those records. Code that holds a
 * `TenantSetting` checks `type` first and then reads `settings`, allowing for missing fields.
 */
import type { TranslationValue } from '@/core/i18n/translationValue'
import type { PlatformRecord } from '@/core/store/record'
import type { SocialSignOnProvider } from '@/core/tenant/tenant'
import type { ThemeInput } from '@/core/theme/themeInput'
import type {
  CommunicationChannel,
  EmailDriver,
  LaborRelation,
  TenantSettingType,
  VatRate,
} from '@/domain/records/enumKeys'
import type { RecordId } from '@/domain/records/values'

interface SmtpSettings {
  host: string
  port: number
  username: string
  password: string
  /**
   * No encryption is the explicit value 'none', not an absent field.
   */
  encryption: 'tls' | 'ssl' | 'none'
}

interface SesSettings {
  key: string
  secret: string
  region: string
}

interface MailgunSettings {
  domain: string
  secret: string
  endpoint: string
}

interface PostmarkSettings {
  token: string
  message_stream_id?: string | null
}

export interface EmailSettings {
  from: { name: string; email: string }
  logo_file_ids: RecordId[]
  /** Its own settings stand under its name. */
  driver: EmailDriver
  /**
   * The type does not tie these four blocks to `driver`: more than one may be filled, and the
   * chosen one may be null, so check it before reading.
   */
  smtp?: SmtpSettings | null
  ses?: SesSettings | null
  mailgun?: MailgunSettings | null
  postmark?: PostmarkSettings | null
}

interface InvoicesSettings {
  default_vat_rate_for_worker_hours: VatRate
  tenant_billing_address?: string | null
}

interface PrivacySettings {
  privacy_statement_url?: string | null
}

interface AdditionalRateType {
  key: string
  label: string
}

interface SalarySettings {
  additional_rate_agreement_types: AdditionalRateType[]
  debtor_iban?: string | null
  debtor_iban_account_holder?: string | null
}

interface ContractSettings {
  /** Absent means both. */
  labor_relations?: LaborRelation[] | null
}

interface SocialMediaSettings {
  social_sign_on_enabled?: boolean | null
  social_sign_on_providers?: SocialSignOnProvider[] | null
}

interface CommunicationSettings {
  /**
   * 'SiteNotification' is excluded at compile time, so a list of plain `CommunicationChannel`
   * values has to be narrowed before it fits here.
   */
  channels: Exclude<CommunicationChannel, 'SiteNotification'>[]
  tenant_admin_user_ids: RecordId[]
  email_signature?: TranslationValue | null
  advertise_mobile_app_to_workers?: boolean | null
  advertise_mobile_app_to_clients?: boolean | null
  /** Markdown. */
  tenant_help_text?: string | null
  tenant_help_email?: string | null
  tenant_help_phone_number?: string | null
  tenant_help_whatsapp_phone_number?: string | null
}

export interface MatchingSettings {
  /** In kilometres, at most 250. */
  max_distance?: number | null
  receive_shift_alerts: boolean
  receive_new_shift_notifications: boolean
}

export interface AiSettings {
  open_ai_api_key?: string | null
  open_ai_organization?: string | null
  initial_message?: string | null
  enable_chatbot: boolean
}

/** The look of the signed-in app. */
export interface ThemeSettings {
  logo_file_ids: RecordId[]
  logo_dark_mode_file_ids: RecordId[]
  theme: Pick<ThemeInput, 'colors' | 'colorsDarkMode'>
}

/** The look of the public pages. */
export interface PublicThemeSettings {
  theme: Omit<ThemeInput, 'colorsDarkMode' | 'lineHeights'>
  font_css: string
  favicon_file_id?: RecordId | null
  logo_file_ids?: RecordId[] | null
}

/** What counts for an absent field stands in `tenantSettingDefaults`. */
export interface TenantSettingsByType {
  Email: EmailSettings
  /**
   * The values are `unknown`, so each has to be narrowed before use.
   */
  Storage: Record<string, unknown>
  Invoices: InvoicesSettings
  PublicTheme: PublicThemeSettings
  Privacy: PrivacySettings
  Theme: ThemeSettings
  Salary: SalarySettings
  /**
   * `never` as the value type means that no field can be set here; the entry exists so that the
   * type has a shape to look up.
   */
  Security: Record<string, never>
  Contract: ContractSettings
  SocialMedia: SocialMediaSettings
  Communication: CommunicationSettings
  Matching: MatchingSettings
  Ai: AiSettings
}

/**
 * `Type` indexes `TenantSettingsByType`, so a new setting type needs an entry there or this no
 * longer compiles. `Partial` reaches one level deep: for "Email" the whole of `from` may be
 * missing, but where it is present its `name` and `email` are both required.
 */
export interface TenantSettingOfType<Type extends TenantSettingType> extends PlatformRecord {
  type: Type
  /** Any field may be missing: settings never saved are absent or an empty list. */
  settings?: Partial<TenantSettingsByType[Type]> | null
}

/** There is one for each type. */
export type TenantSetting = { [Type in TenantSettingType]: TenantSettingOfType<Type> }[TenantSettingType]
