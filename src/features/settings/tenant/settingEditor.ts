import { useMemo } from 'react'
import type { ZodTypeAny } from 'zod/v3'
import type { TenantSettingType } from '@/domain/records/enumKeys'
import type { TenantSettingOfType, TenantSettingsByType } from '@/domain/records/tenantSettings'
import { fillTenantSettings } from '@/domain/store/tenantSettingDefaults'
import { useForm } from '@/ui/forms/engine/useForm'

export type SettingsOf<Type extends TenantSettingType> = Partial<TenantSettingsByType[Type]>

/** Every type of settings has an editor of its own, which gives all of them back. */
export interface SettingEditorProps<Type extends TenantSettingType> {
  setting: TenantSettingOfType<Type>
  onSubmit: (settings: SettingsOf<Type>) => Promise<void>
}

/** What counts, which is also what the editors show. */
export const readSettings = <Type extends TenantSettingType>({ type, settings }: TenantSettingOfType<Type>) =>
  fillTenantSettings(type, settings)

interface SettingsFormOptions<Type extends TenantSettingType> extends SettingEditorProps<Type> {
  validation?: ZodTypeAny
}

/** The form of an editor whose fields hold the settings as they are stored. */
export function useSettingsForm<Type extends TenantSettingType>({
  setting,
  onSubmit,
  validation,
}: SettingsFormOptions<Type>) {
  const initialData = useMemo(() => readSettings(setting), [setting])
  return useForm<SettingsOf<Type>>({ initialData, validation, onSubmit })
}
