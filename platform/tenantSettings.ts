import type { TenantSettingType } from '@/domain/records/enumKeys'
import type { TenantSettingsByType } from '@/domain/records/tenantSettings'
import type { Database } from './database'

/** Settings that were never saved may be absent or an empty list. */
export function settingsOf<Type extends TenantSettingType>(
  database: Database,
  type: Type,
): Partial<TenantSettingsByType[Type]> {
  const setting = database.all('tenantSettings').find((one) => one.type === type)
  return (setting?.settings ?? {}) as Partial<TenantSettingsByType[Type]>
}
