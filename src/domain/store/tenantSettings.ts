import { useMemo } from 'react'
import { useApiQuery } from '@/core/actions/useApiQuery'
import { filterFromObject } from '@/core/filter/query'
import { useSyncResource } from '@/core/store/readers'
import type { LaborRelation, TenantSettingType, VatRate } from '@/domain/records/enumKeys'
import type {
  AiSettings,
  TenantSetting,
  TenantSettingOfType,
  TenantSettingsByType,
} from '@/domain/records/tenantSettings'
import { fillTenantSettings, type TenantSettingsOf } from './tenantSettingDefaults'

/** The store holds no passwords and keys of other services: `useTenantSettingRecord` reads them. */
interface StoredSettings extends Omit<TenantSettingsByType, 'Email' | 'Storage' | 'Ai'> {
  Ai: Omit<AiSettings, 'open_ai_api_key'>
}

interface StoredSetting<Type extends keyof StoredSettings> {
  type: Type
  settings?: Partial<StoredSettings[Type]> | null
}

/** The tenant's settings of one type, with what counts where it has chosen nothing. */
export function useTenantSettings<Type extends keyof StoredSettings>(
  type: Type,
): TenantSettingsOf<Type, StoredSettings[Type]> {
  const isWanted = (setting: TenantSetting): setting is TenantSetting & StoredSetting<Type> =>
    setting.type === type
  const settings = useSyncResource('tenantSettings').find(isWanted)?.settings
  return useMemo(() => fillTenantSettings(type, settings), [type, settings])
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

/** The labour relations that the tenant works with. */
export const useLaborRelations = (): readonly LaborRelation[] => useTenantSettings('Contract').labor_relations

export const useDefaultWorkerHoursVatRate = (): VatRate =>
  useTenantSettings('Invoices').default_vat_rate_for_worker_hours
