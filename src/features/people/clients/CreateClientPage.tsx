import { z } from 'zod/v3'
import type { ServerActionRequest } from '@/core/actions/serverActions'
import { useServerAction } from '@/core/actions/useServerAction'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { Page } from '@/shell/page/Page'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { billingEmailSchema } from './form/billingEmailSchema'
import { ClientFields } from './form/ClientFields'
import { LocationFields } from './form/LocationFields'
import { useClientSchema } from './form/useClientSchema'

/** A new client, with its first location. */
export function CreateClientPage() {
  const { t } = useI18n('staff.clients.create')
  const createClient = useServerAction({
    action: 'create_client',
    deserialize: true,
    toastMessage: t('created'),
    redirectTo: ({ records: [client] }) => client && staffRoutes.clients.show(client.id).overview,
  })
  const form = useForm<ServerActionRequest<'create_client'>>({
    initialData: { client: { name: '' }, location: {} },
    validation: z.object({
      client: useClientSchema(),
      location: z.object({ billing_email: billingEmailSchema }),
    }),
    onSubmit: createClient,
  })
  return (
    <Page type="Form">
      <Form form={form}>
        <ClientFields name="client" />
        <LocationFields name="location" isNameOptional />
        <FormActions submit={{ icon: 'plus-square', label: t('submit') }} />
      </Form>
    </Page>
  )
}
