/*
 * Types the requests that create and edit a client's contact person and that set the person's
 * roles at a location. A contact is sent in two parts, the user and the contact record, and the
 * actions are merged into `ServerActions`.
 */
import type { User } from '@/core/auth/user'
import type { ClientContactLocationRole } from '@/domain/records/enumKeys'
import type { ClientContact } from '@/domain/records/people'
import type { CustomAttributes, RecordId } from '@/domain/records/values'

interface ContactPerson
  extends Partial<Pick<User, 'first_name' | 'last_name_prefix' | 'last_name' | 'email' | 'phone_number'>> {
  password?: string
}

interface ContactFields extends CustomAttributes, Pick<ClientContact, 'flags' | 'location_roles'> {}

export interface CreatedClientContact {
  user: ContactPerson
  contact: ContactFields & Pick<ClientContact, 'client_id'>
}

/**
 * Each part names its own record by id; the client isn't among the fields, so an edit can't move a
 * contact to another one.
 */
export interface EditedClientContact {
  user: ContactPerson & Pick<User, 'id'>
  contact: ContactFields & Pick<ClientContact, 'id'>
}

declare module '@/core/actions/serverActions' {
  interface ServerActions {
    create_client_contact: (contact: CreatedClientContact) => void
    edit_client_contact: (contact: EditedClientContact) => void
    /** The roles are all that the contact has at the location from now on. */
    set_client_contact_location_roles: (request: {
      client_contact_id: RecordId
      location_id: RecordId
      roles: ClientContactLocationRole[]
    }) => ClientContact[]
  }
}
