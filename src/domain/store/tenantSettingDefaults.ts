import { omitBy } from 'es-toolkit'
import { socialSignOnProviderKeys } from '@/core/tenant/tenant'
import { laborRelationKeys, type TenantSettingType } from '@/domain/records/enumKeys'
import type { TenantSettingsByType } from '@/domain/records/tenantSettings'

const isEmptyList = (value: unknown) => Array.isArray(value) && value.length === 0

/** What counts where the agency has chosen nothing. */
const defaults = {
  Invoices: { default_vat_rate_for_worker_hours: 'High' },
  Contract: { labor_relations: [...laborRelationKeys] },
  Communication: { channels: ['PushNotification', 'Email'], tenant_admin_user_ids: [] },
  Matching: { max_distance: 50, receive_shift_alerts: true, receive_new_shift_notifications: false },
  Ai: { enable_chatbot: false },
  SocialMedia: { social_sign_on_enabled: true, social_sign_on_providers: [...socialSignOnProviderKeys] },
} satisfies { [Type in TenantSettingType]?: Partial<TenantSettingsByType[Type]> }

type Defaults = typeof defaults
type DefaultField<Type> = Type extends keyof Defaults ? keyof Defaults[Type] : never

/** The settings of one type, in which those with a default are always there. */
export type TenantSettingsOf<
  Type extends TenantSettingType,
  Settings = TenantSettingsByType[Type],
> = Partial<Settings> & {
  [Field in DefaultField<Type> & keyof Settings]: Field extends 'max_distance'
    ? Settings[Field] | null
    : NonNullable<Settings[Field]>
}

/**
 * What counts of the settings that are stored: the platform writes those that were never saved as an empty
 * list, or not at all.
 */
export function fillTenantSettings<Type extends TenantSettingType>(
  type: Type,
  settings: object | null | undefined,
): TenantSettingsOf<Type> {
  const stored: Record<string, unknown> = settings && !Array.isArray(settings) ? { ...settings } : {}
  const usual: Record<string, unknown> = type in defaults ? { ...defaults[type as keyof Defaults] } : {}
  // who has unticked every provider offers none
  if (isEmptyList(stored.social_sign_on_providers)) usual.social_sign_on_enabled = false
  // no distance is a choice: any
  const isChosen = (field: string) =>
    field === 'max_distance' ? stored[field] !== undefined : stored[field] != null
  const missing = omitBy(usual, (_, field) => isChosen(field))
  return { ...stored, ...missing } as TenantSettingsOf<Type>
}
