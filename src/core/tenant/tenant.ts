import type { Locale } from '@/core/i18n/translationValue'
import type { ThemeInput } from '@/core/theme/themeInput'
import { isObject } from '../util/isObject'

const tenantInitializationStateKeys = [
  'PendingSetup',
  '1-DatabaseCreated',
  '2-UserCreated',
  '3-Configured',
  'SetupComplete',
] as const
export type TenantInitializationState = (typeof tenantInitializationStateKeys)[number]

export const socialSignOnProviderKeys = ['Google', 'Facebook', 'LinkedIn'] as const
export type SocialSignOnProvider = (typeof socialSignOnProviderKeys)[number]

export interface TenantTheme {
  theme: ThemeInput
  /** Font-face rules of the tenant's own fonts. */
  font_css: string
  /** Data URL. */
  logo_base64: string
}

interface TenantAppTheme extends TenantTheme {
  /** Data URL. */
  logo_dark_mode_base64?: string | null
}

/** A staffing agency, as anyone may read it before signing in. */
export interface Tenant {
  id: number
  name: string
  /** The identifier of the tenant's own mobile app. */
  app_id?: string | null
  app_store_url?: string | null
  theme: {
    public: TenantTheme
    app: TenantAppTheme
    /** Set when the tenant has favicons of its own. */
    favicon?: unknown
  }
  domains: { domain: string }[]
  /** The app opens only at "SetupComplete". */
  initialization_state: TenantInitializationState
  privacy_statement_url?: string | null
  social_sign_on_enabled: boolean
  social_sign_on_providers: SocialSignOnProvider[]
  /** Absent means Dutch only. */
  locales?: Locale[] | null
}

/** Whether a stored record has what every screen draws with. */
export const isTenant = (value: unknown): value is Tenant =>
  isObject(value) &&
  Number.isInteger(value.id) &&
  isObject(value.theme) &&
  isObject(value.theme.public) &&
  isObject(value.theme.app)

/** An agency that knows the e-mail address of someone who looks for theirs. */
export interface TenantMatch {
  tenant_id: number
  tenant_name: string
  /** Data URL. */
  tenant_logo_base64?: string | null
  tenant_domains: string[]
  user_first_name: string
}
