/*
 * Offers the form for adding a contact to a given client. The form starts with a nearly empty
 * contact that is already tied to the client, and ClientContactFields edits it under the name
 * "contact". On submit the values go straight to the server action, which then leads back to the
 * client's contacts.
 */
import { useServerAction } from '@/core/actions/useServerAction'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import type { CreatedClientContact } from '@/domain/actions/clientContacts'
import type { Client } from '@/domain/records/people'
import { Page } from '@/shell/page/Page'
import { useForm } from '@/ui/forms/engine/useForm'
import { FieldLayout } from '@/ui/forms/FieldLayout'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormSection } from '@/ui/forms/FormSection'
import { ReadOnlyValue } from '@/ui/inputs/ReadOnlyValue'
import { ContactsBreadcrumb } from './ContactsBreadcrumb'
import { ClientContactFields } from './form/ClientContactFields'
import { useClientContactSchema } from './form/useClientContactSchema'

export function CreateClientContactPage({ client }: { client: Client }) {
  const { t, attr } = useI18n('staff.clients.contacts.create')
  const createContact = useServerAction({
    action: 'create_client_contact',
    toastMessage: t('created'),
    redirectTo: staffRoutes.clients.contacts.index(client.id),
  })
  // The client id is set here and shown below as plain text, so it cannot be changed in the form.
  // Flags and roles start as empty objects, so there is something to fill in from the start. A
  // password is required, unlike on the page for editing a contact.
  const form = useForm<CreatedClientContact>({
    initialData: { contact: { client_id: client.id, flags: {}, location_roles: {} } },
    validation: useClientContactSchema({ requirePassword: true }),
    onSubmit: createContact,
  })
  // The breadcrumb provider goes around the page, so that the way back to the other contacts is
  // known inside it.
  return (
    <ContactsBreadcrumb client={client}>
      <Page type="Form">
        <Form form={form}>
          <FormSection>
            <FieldLayout label={attr('client_id')}>
              <ReadOnlyValue label={client.name} />
            </FieldLayout>
          </FormSection>
          <ClientContactFields name="contact" client={client} />
          <FormActions submit={{ icon: 'plus-square', label: t('submit') }} />
        </Form>
      </Page>
    </ContactsBreadcrumb>
  )
}
