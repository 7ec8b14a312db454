import { useApiQuery } from '@/core/actions/useApiQuery'
import { filterFromObject } from '@/core/filter/query'
import { useSyncResource } from '@/core/store/readers'
import { LaborRelation } from '@/domain/enums/people'
import type { TenantSettingType, VatRate } from '@/domain/records/enumKeys'
import type {
  AiSettings,
  TenantSetting,
  TenantSettingOfType,
  TenantSettingsByType,
} from '@/domain/records/tenantSettings'

/** The store holds no passwords and keys of other services: `useTenantSettingRecord` reads them. */
interface StoredSettings extends Omit<TenantSettingsByType, 'Email' | 'Storage' | 'Ai'> {
  Ai: Omit<AiSettings, 'open_ai_api_key'>
}

interface StoredSetting<Type extends keyof StoredSettings> {
  type: Type
  settings?: Partial<StoredSettings[Type]> | null
}

const noSettings = {}

/** The tenant's settings of one type; empty when there are none, so that callers read their defaults. */
export function useTenantSettings<Type extends keyof StoredSettings>(
  type: Type,
): Partial<StoredSettings[Type]> {
  const isWanted = (setting: TenantSetting): setting is TenantSetting & StoredSetting<Type> =>
    setting.type === type
  const settings = useSyncResource('tenantSettings').find(isWanted)?.settings
  // the server writes settings that were never saved as an empty list
  return settings && !Array.isArray(settings) ? settings : noSettings
}

/**
 * The record of a setting as the platform has it now, with its secrets. Nothing until it has been read: a form
 * that starts from less would save them empty.
 */
export function useTenantSettingRecord<Type extends TenantSettingType>(type: Type) {
  const { records, ...query } = useApiQuery<TenantSettingOfType<Type>>(
    '/resources/tenant_settings',
    { filter: filterFromObject({ type }) },
    // no secret stays in memory after the screen that needed it
    { gcTime: 0 },
  )
  return { ...query, setting: query.isFetchedAfterMount ? records?.[0] : undefined }
}

export const useContractSettings = (): Partial<TenantSettingsByType['Contract']> =>
  useTenantSettings('Contract')

/** The labour relations that the tenant works with. */
export const useLaborRelations = (): readonly LaborRelation[] =>
  useContractSettings().labor_relations ?? LaborRelation.keys

export const useDefaultWorkerHoursVatRate = (): VatRate =>
  useTenantSettings('Invoices').default_vat_rate_for_worker_hours ?? 'High'
