/*
 * Goes through the contacts of a client and gives a ValidateContact card to each one whose user
 * has not completed the signup.
 */
import type { Client } from '@/domain/records/people'
import { isSignupComplete } from '@/domain/store/userState'
import { useSyncFilteredModels } from '@/domain/store/useSyncFilteredModels'
import { DashboardGridItem } from '@/ui/grid/DashboardGridItem'
import { ValidateContact } from './ValidateContact'

/** Accepts who signed up for a client that has got other contacts meanwhile. */
export function WaitingContactCards({ client }: { client: Client }) {
  const contacts = useSyncFilteredModels('clientContacts', { client_id: client.id })
  // Contacts without a user are left out before isSignupComplete is asked. If nobody waits, the
  // result is an empty array and React renders nothing.
  return contacts
    .filter(({ user }) => user && !isSignupComplete(user))
    .map((contact) => (
      <DashboardGridItem key={contact.id}>
        <ValidateContact client={client} contact={contact} />
      </DashboardGridItem>
    ))
}
