import { useMemo } from 'react'
import { z } from 'zod/v3'
import { AdapterSettingsSections } from '@/blocks/settings/adapters/AdapterSettingsSections'
import type { AdapterSettingsForms } from '@/blocks/settings/adapters/settingsForms'
import { TitleAndAdapterSection } from '@/blocks/settings/adapters/TitleAndAdapterSection'
import { useSaveResource } from '@/core/actions/useSaveResource'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { SigningAdapter } from '@/domain/enums/adapters'
import type { SigningMethod } from '@/domain/records/contracts'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { modelToFormData } from '@/ui/forms/modelToFormData'
import { PlatformSigningSettings } from './PlatformSigningSettings'

const settingsForms: Record<SigningAdapter, AdapterSettingsForms> = {
  Dovrania: { private: PlatformSigningSettings },
}

const validation = z.object({ title: z.string().min(5), adapter: SigningAdapter.schema })

/** Without a signing method it makes a new one. */
export function SigningMethodForm({ signingMethod }: { signingMethod?: SigningMethod }) {
  const saveMethod = useSaveResource<SigningMethod>({
    resource: 'signing_methods',
    model: signingMethod,
    redirectTo: staffRoutes.settings('signingMethods').index,
  })
  const form = useForm<SigningMethod>({
    initialData: useMemo(() => buildInitialData(signingMethod), [signingMethod]),
    validation,
    onSubmit: saveMethod,
  })
  return (
    <Form form={form}>
      <TitleAndAdapterSection adapters={SigningAdapter} />
      <AdapterSettingsSections forms={settingsForms} />
      <FormActions />
    </Form>
  )
}

const buildInitialData = (method?: SigningMethod): Partial<SigningMethod> => ({
  ...(method && modelToFormData(method)),
  private_adapter_settings: { ...method?.private_adapter_settings },
  public_adapter_settings: { ...method?.public_adapter_settings },
})
