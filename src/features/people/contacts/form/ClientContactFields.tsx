/*
 * Lays out the inputs for a contact and for its user, within a form that stands around them. The
 * contact's fields go by the given name, the user's by "user". Roles by location come last, as
 * their editor starts from the client's list of locations and so needs the whole record.
 */
import { PersonalDetailsFields } from '@/blocks/personal-details/PersonalDetailsFields'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncModel } from '@/core/store/readers'
import { AttributeSection } from '@/domain/attributes/AttributeSection'
import type { Client } from '@/domain/records/people'
import { FormSection } from '@/ui/forms/FormSection'
import { LocationRolesEditor } from '../roles/LocationRolesEditor'
import { ClientContactFlagsFields } from './ClientContactFlagsFields'

interface ClientContactFieldsProps {
  /** Where the contact stands in the form's data; its user is at "user". */
  name: string
  /**
   * The id is enough, as the record itself is read from the store.
   */
  client: Pick<Client, 'id'>
}

/** The fields of a contact, for the form around them. */
export function ClientContactFields({ name, client }: ClientContactFieldsProps) {
  const { t } = useI18n('components.client-contact-fields')
  // Without a record here the section with roles stays out, while the other fields show all the
  // same.
  const storedClient = useSyncModel('clients', client.id)
  return (
    <>
      <PersonalDetailsFields name="user" includeEmail includePassword />
      <AttributeSection model="ClientContact" name={name} />
      <FormSection name={`${name}.flags`} title={t('flags')} icon="cogs">
        <ClientContactFlagsFields />
      </FormSection>
      {storedClient && (
        <FormSection name={name} title={t('roles')} icon="tags">
          <LocationRolesEditor name="location_roles" client={storedClient} />
        </FormSection>
      )}
    </>
  )
}
