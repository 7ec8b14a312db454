import { useSyncModel } from '@/core/store/readers'
import type { ClientContact } from '@/domain/records/people'
import type { RecordId } from '@/domain/records/values'
import { UserLabel } from './UserLabel'

interface ClientContactLabelProps {
  contact?: Pick<ClientContact, 'user' | 'client'> | null
  /** Of a contact in the store, when there is no record at hand. */
  id?: RecordId | null
}

export function ClientContactLabel({ contact, id }: ClientContactLabelProps) {
  const stored = useSyncModel(contact ? null : 'clientContacts', id)
  const { user, client } = contact ?? stored ?? {}
  return <UserLabel user={user} client={client} />
}
