import { useSyncResource } from '@/core/store/readers'
import { LaborRelation } from '@/domain/enums/people'
import type { TenantSettingType, VatRate } from '@/domain/records/enumKeys'
import type {
  TenantSetting,
  TenantSettingOfType,
  TenantSettingsByType,
} from '@/domain/records/tenantSettings'

const noSettings = {}

/** The tenant's settings of one type; empty when there are none, so that callers read their defaults. */
export function useTenantSettings<Type extends TenantSettingType>(
  type: Type,
): Partial<TenantSettingsByType[Type]> {
  const isWanted = (setting: TenantSetting): setting is TenantSetting & TenantSettingOfType<Type> =>
    setting.type === type
  const settings = useSyncResource('tenantSettings').find(isWanted)?.settings
  // the server writes settings that were never saved as an empty list
  return settings && !Array.isArray(settings) ? settings : noSettings
}

export const useContractSettings = (): Partial<TenantSettingsByType['Contract']> =>
  useTenantSettings('Contract')

/** The labour relations that the tenant works with. */
export const useLaborRelations = (): readonly LaborRelation[] =>
  useContractSettings().labor_relations ?? LaborRelation.keys

export const useDefaultWorkerHoursVatRate = (): VatRate =>
  useTenantSettings('Invoices').default_vat_rate_for_worker_hours ?? 'High'
