import type { TenantSettingType } from '@/domain/records/enumKeys'
import { fillTenantSettings, type TenantSettingsOf } from '@/domain/store/tenantSettingDefaults'
import type { Database } from './database'

/** An agency's settings of one type, with what counts where it has chosen nothing. */
export function settingsOf<Type extends TenantSettingType>(
  database: Database,
  type: Type,
): TenantSettingsOf<Type> {
  const setting = database.all('tenantSettings').find((one) => one.type === type)
  return fillTenantSettings(type, setting?.settings)
}
