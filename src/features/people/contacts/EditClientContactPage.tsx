/*
 * Edits a contact and its user in one form, with a section for personal details, one for rights
 * and one for deletion. The contact is taken from the synced store when it is there and from the
 * props otherwise, and is then reduced to the fields that may be edited. Those are the form's
 * initial values; the fields refer to them by paths such as "user" and "contact.flags". Saving and
 * deleting both end at the list of the client's contacts.
 */
import { pick } from 'es-toolkit'
import { PersonalDetailsFields } from '@/blocks/personal-details/PersonalDetailsFields'
import { pickCustomFields } from '@/blocks/shifts/cells/recordHelpers'
import { useServerAction } from '@/core/actions/useServerAction'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useSyncModel } from '@/core/store/readers'
import type { EditedClientContact } from '@/domain/actions/clientContacts'
import { AttributeSection } from '@/domain/attributes/AttributeSection'
import type { Client, ClientContact } from '@/domain/records/people'
import { DetailsEditor } from '@/shell/detailsEditor/DetailsEditor'
import { DeleteModelDetailsSection, DetailsEditorSection } from '@/shell/detailsEditor/sections'
import { Page } from '@/shell/page/Page'
import { useReadPageAfterSync } from '@/shell/routes/useReadPageAfterSync'
import { useForm } from '@/ui/forms/engine/useForm'
import { FieldLayout } from '@/ui/forms/FieldLayout'
import { FormSection } from '@/ui/forms/FormSection'
import { ReadOnlyValue } from '@/ui/inputs/ReadOnlyValue'
import { ContactsBreadcrumb } from './ContactsBreadcrumb'
import { ClientContactFlagsFields } from './form/ClientContactFlagsFields'
import { useClientContactSchema } from './form/useClientContactSchema'
import { LocationRolesEditor } from './roles/LocationRolesEditor'

interface EditClientContactPageProps {
  /**
   * Gives the name and the id. The role editor works with the copy from the store instead.
   */
  client: Client
  /** With its user. */
  clientContact: ClientContact
}

export function EditClientContactPage({ client, clientContact }: EditClientContactPageProps) {
  const { t, attr } = useI18n('staff.clients.contacts.show')
  // Shared by the redirect after saving and the one after deletion.
  const contactsPage = staffRoutes.clients.contacts.index(client.id)
  // As long as this is missing, the roles are left out of the form while the rest can be edited.
  const storedClient = useSyncModel('clients', client.id)
  // the store follows what colleagues change
  const contact = useSyncModel('clientContacts', clientContact.id) ?? clientContact
  // for the title, which shows the name
  useReadPageAfterSync('users', clientContact.user_id)
  // Receives the form's values as they are: a contact part and a user part, saved by one action.
  const editContact = useServerAction({
    action: 'edit_client_contact',
    toastMessage: t('saved'),
    redirectTo: contactsPage,
  })
  // A contact without a user gives no initial data at all. Otherwise flags and roles are copied by
  // spreading, which turns both null and an empty list into an empty object, so that fields can be
  // set on them by name. The password is not among the picked user fields, so it starts empty, and
  // the validation accepts that here.
  const form = useForm<EditedClientContact>({
    initialData: toEditedContact(contact),
    validation: useClientContactSchema({ requirePassword: false }),
    onSubmit: editContact,
  })
  // The role editor gets the roles twice: by name, as the form's value that is being changed, and
  // as "stored", which follows the store. The two may differ once someone edits here or a
  // colleague saves elsewhere. Deletion works on the contact from the props.
  return (
    <ContactsBreadcrumb client={client}>
      <Page type="Grid">
        <DetailsEditor form={form}>
          <DetailsEditorSection id="contactpersoon" icon="user" title={t('section.contact')} form>
            <FieldLayout label={attr('client_id')}>
              <ReadOnlyValue label={client.name} />
            </FieldLayout>
            <PersonalDetailsFields sub name="user" includeEmail includePassword="optional" />
            <AttributeSection sub model="ClientContact" name="contact" />
          </DetailsEditorSection>
          <DetailsEditorSection id="rechten" icon="shield" title={t('section.rights')} form>
            <FormSection sub name="contact.flags" icon="cogs" title={t('sections.flags')}>
              <ClientContactFlagsFields />
            </FormSection>
            {storedClient && (
              <FormSection sub icon="tags" title={t('roles')}>
                <LocationRolesEditor
                  name="contact.location_roles"
                  client={storedClient}
                  stored={contact.location_roles ?? undefined}
                />
              </FormSection>
            )}
          </DetailsEditorSection>
          <DeleteModelDetailsSection
            model={clientContact}
            resource="client_contacts"
            onDeleted={() => contactsPage}
          />
        </DetailsEditor>
      </Page>
    </ContactsBreadcrumb>
  )
}

/** The platform sends an empty list for an object without fields. */
const toEditedContact = ({ user, ...contact }: ClientContact): EditedClientContact | undefined =>
  user && {
    contact: {
      id: contact.id,
      location_roles: { ...contact.location_roles },
      flags: { ...contact.flags },
      ...pickCustomFields(contact),
    },
    user: pick(user, ['id', 'email', 'first_name', 'last_name_prefix', 'last_name', 'phone_number']),
  }
