/*
 * Creates a client and its first location from one form in one request. The form holds the two
 * under client and location, the names by which the field groups find their values and the
 * validation its rules. After validation the data goes to the server action, which reports success
 * and leads to the overview of the new client.
 */
import { z } from 'zod/v3'
import type { ServerActionRequest } from '@/core/actions/serverActions'
import { useServerAction } from '@/core/actions/useServerAction'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { flattenAttributes } from '@/domain/attributes/definitions'
import { useAttributeSchema } from '@/domain/attributes/useAttributeSchema'
import { useAttributeConfiguration } from '@/domain/attributes/useAttributes'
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
    // The first record of the answer is the new client. Should the answer hold none, there is no
    // address to go to.
    redirectTo: ({ records: [client] }) => client && staffRoutes.clients.show(client.id).overview,
  })
  // The type parameter ties the form to the request of the action, so the data can be submitted
  // without reshaping. The client starts with an empty name and the location with no fields at
  // all.
  const form = useForm<ServerActionRequest<'create_client'>>({
    initialData: { client: { name: '' }, location: {} },
    validation: z.object({
      client: useClientSchema(),
      location: z.object({
        billing_email: billingEmailSchema,
        custom_attributes: useLocationAttributesSchema().optional(),
      }),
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

/** The first location can be completed later, but what is filled in must be right. */
function useLocationAttributesSchema() {
  // Without a configuration for locations this is undefined, which is passed on as it is.
  const attributes = useAttributeConfiguration('Location')?.model_attributes
  // Lists each configured attribute with isRequired false, which sets aside the requirement but
  // still has a filled-in value checked. The whole group may be missing too, since the form marks
  // it optional.
  const selection = flattenAttributes(attributes).map(({ name }) => ({ name, isRequired: false }))
  return useAttributeSchema({ attributes, selection })
}
