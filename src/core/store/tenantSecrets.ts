import { omit } from 'es-toolkit'
import type { PlatformRecord, ResourceRecords } from './record'

/** Kinds of settings that are all about passwords and keys, and single settings that are one. */
const secretTypes = ['Email', 'Storage']
const secretSettings = ['open_ai_api_key']

type TenantSetting = PlatformRecord & { type?: string; settings?: Record<string, unknown> | null }

const withoutSecrets = ({ settings, ...setting }: TenantSetting): TenantSetting =>
  secretTypes.includes(setting.type ?? '')
    ? setting
    : { ...setting, settings: settings && omit(settings, secretSettings) }

/** The records without the tenant's secrets: who needs one reads that setting from the platform. */
export const leaveOutSecrets = (records: ResourceRecords): ResourceRecords =>
  records.tenantSettings
    ? { ...records, tenantSettings: records.tenantSettings.map(withoutSecrets) }
    : records
