/*
 * Makes or edits a signing method: its title, its adapter and the settings that belong to that
 * adapter. The map of settings forms links an adapter to the component that draws its fields. The
 * initial data gives both groups of settings an object, also for a new method, before the shared
 * record form takes over validation and saving.
 */
import { useMemo } from 'react'
import { AdapterSettingsSections } from '@/blocks/settings/adapters/AdapterSettingsSections'
import type { AdapterSettingsForms } from '@/blocks/settings/adapters/settingsForms'
import { TitleAndAdapterSection } from '@/blocks/settings/adapters/TitleAndAdapterSection'
import { useSettingsRecordForm } from '@/blocks/settings/useSettingsRecordForm'
import { SigningAdapter } from '@/domain/enums/adapters'
import type { SigningMethod } from '@/domain/records/contracts'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { modelToFormData } from '@/ui/forms/modelToFormData'
import { PlatformSigningSettings } from './PlatformSigningSettings'
import { signingMethodSchema } from './signingMethodSchema'

/**
 * The Record type requires an entry for every adapter, so adding one to the enum fails type
 * checking until it is listed here.
 */
const settingsForms: Record<SigningAdapter, AdapterSettingsForms> = {
  Dovrania: { private: PlatformSigningSettings },
}

/** Without a signing method it makes a new one. */
export function SigningMethodForm({ signingMethod }: { signingMethod?: SigningMethod }) {
  // The memo keeps the initial data the same object until another signing method is passed in.
  const form = useSettingsRecordForm<SigningMethod>('signingMethods', {
    model: signingMethod,
    initialData: useMemo(() => buildInitialData(signingMethod), [signingMethod]),
    validation: signingMethodSchema,
  })
  return (
    <Form form={form}>
      <TitleAndAdapterSection adapters={SigningAdapter} />
      <AdapterSettingsSections forms={settingsForms} />
      <FormActions />
    </Form>
  )
}

/**
 * The two settings come after the spread, so they replace what modelToFormData gives for them.
 * Spreading null or undefined yields {}, so a new method starts with two empty objects and a
 * stored one with shallow copies.
 */
const buildInitialData = (method?: SigningMethod): Partial<SigningMethod> => ({
  ...(method && modelToFormData(method)),
  private_adapter_settings: { ...method?.private_adapter_settings },
  public_adapter_settings: { ...method?.public_adapter_settings },
})
