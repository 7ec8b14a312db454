import type { Client, ClientContact } from '@/domain/records/people'
import { isSignupComplete } from '@/domain/store/userState'
import { useSyncFilteredModels } from '@/domain/store/useSyncFilteredModels'

interface VerificationState {
  clientIsUnverified: boolean
  /** Who has signed the client up, as long as it is unverified. */
  contact?: ClientContact
}

/** Whether a client has signed itself up and waits for staff to accept it. */
export function useClientVerificationState({ id }: Pick<Client, 'id'>): VerificationState {
  const [contact, ...others] = useSyncFilteredModels('clientContacts', { client_id: id })
  const clientIsUnverified = Boolean(contact?.user && !others.length && !isSignupComplete(contact.user))
  return { clientIsUnverified, contact: clientIsUnverified ? contact : undefined }
}
