/*
 * Takes staff through the check of a new client. If similar clients are found, the merge form
 * comes first, and a no there moves on to validating the contact; otherwise that step comes at
 * once.
 */
import { useState } from 'react'
import type { Client } from '@/domain/records/people'
import { useSyncFilteredModels } from '@/domain/store/useSyncFilteredModels'
import { DashboardGridItem } from '@/ui/grid/DashboardGridItem'
import { Callout } from '@/ui/primitives/notices/Callout'
import { MergeSimilarClientsForm } from './MergeSimilarClientsForm'
import { useSimilarClients } from './useSimilarClients'
import { ValidateContact } from './ValidateContact'

/** Lets staff accept a client that has signed itself up, or merge it into the one that it was already. */
export function ClientVerificationCard({ client }: { client: Client }) {
  const [contact, ...otherContacts] = useSyncFilteredModels('clientContacts', { client_id: client.id })
  const [location] = useSyncFilteredModels('locations', { client_id: client.id })
  const similarClients = useSimilarClients({ client, location })
  // Lives only in this component, so the question about similar clients returns when the card is
  // mounted anew.
  const [isDifferent, setIsDifferent] = useState(false)
  // Validation is about exactly one contact, so none or several end here. The check follows the
  // hooks because returning before one would change their order.
  if (!contact || otherContacts.length) return <Callout error message="Incorrect state" />
  return (
    <DashboardGridItem>
      {similarClients.length > 0 && !isDifferent ? (
        <MergeSimilarClientsForm client={client} location={location} onNo={() => setIsDifferent(true)} />
      ) : (
        <ValidateContact client={client} contact={contact} />
      )}
    </DashboardGridItem>
  )
}
