import type { AiSettings } from '@/domain/records/tenantSettings'
import { useTenantSettingRecord } from '@/domain/store/tenantSettings'

export type AiAccess = Pick<AiSettings, 'open_ai_api_key' | 'open_ai_organization'>

const noAccess: AiAccess = {}

/** The agency's own access to a language model, read from the platform: the device keeps no keys. */
export function useAiImportSettings() {
  const aiSettings: AiAccess = useTenantSettingRecord('Ai').setting?.settings ?? noAccess
  const openAiIsAvailable = Boolean(aiSettings.open_ai_api_key && aiSettings.open_ai_organization)
  return { aiSettings, openAiIsAvailable }
}
