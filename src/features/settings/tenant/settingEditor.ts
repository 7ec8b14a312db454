import { useMemo } from 'react'
import type { ZodTypeAny } from 'zod/v3'
import type { TenantSettingType } from '@/domain/records/enumKeys'
import type { TenantSettingOfType, TenantSettingsByType } from '@/domain/records/tenantSettings'
import { useForm } from '@/ui/forms/engine/useForm'

export type SettingsOf<Type extends TenantSettingType> = Partial<TenantSettingsByType[Type]>

/** Every type of settings has an editor of its own, which gives all of them back. */
export interface SettingEditorProps<Type extends TenantSettingType> {
  setting: TenantSettingOfType<Type>
  onSubmit: (settings: SettingsOf<Type>) => Promise<void>
}

/** What is stored; the platform writes settings that were never saved as an empty list, or not at all. */
export const readSettings = <Type extends TenantSettingType>({
  settings,
}: TenantSettingOfType<Type>): SettingsOf<Type> => (settings && !Array.isArray(settings) ? settings : {})

interface SettingsFormOptions<Type extends TenantSettingType> extends SettingEditorProps<Type> {
  /** Where nothing is stored. Keep it the same between renders. */
  defaults?: SettingsOf<Type>
  validation?: ZodTypeAny
}

/** The form of an editor whose fields hold the settings as they are stored. */
export function useSettingsForm<Type extends TenantSettingType>({
  setting,
  onSubmit,
  defaults,
  validation,
}: SettingsFormOptions<Type>) {
  const initialData = useMemo(() => ({ ...defaults, ...readSettings(setting) }), [setting, defaults])
  return useForm<SettingsOf<Type>>({ initialData, validation, onSubmit })
}
