import { useState } from 'react'
import { useServerAction } from '@/core/actions/useServerAction'
import { useI18n } from '@/core/i18n/useI18n'
import { formatPersonName } from '@/core/titles/personName'
import type { Client, ClientContact } from '@/domain/records/people'
import { isSignupComplete } from '@/domain/store/userState'
import { useSyncFilteredModels } from '@/domain/store/useSyncFilteredModels'
import { ActionButton } from '@/ui/actions/ActionButton'
import { DashboardGridItem } from '@/ui/grid/DashboardGridItem'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Callout } from '@/ui/primitives/notices/Callout'
import { SignupFacts } from '../../signups/SignupFacts'
import { MergeSimilarClientsForm } from './MergeSimilarClientsForm'
import { useSimilarClients } from './useSimilarClients'

/** Lets staff accept a client that has signed itself up, or merge it into the one that it was already. */
export function ClientVerificationCard({ client }: { client: Client }) {
  const [contact, ...otherContacts] = useSyncFilteredModels('clientContacts', { client_id: client.id })
  const [location] = useSyncFilteredModels('locations', { client_id: client.id })
  const similarClients = useSimilarClients({ client, location })
  const [isDifferent, setIsDifferent] = useState(false)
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

/** Accepts who signed up for a client that has got other contacts meanwhile. */
export function WaitingContactCards({ client }: { client: Client }) {
  const contacts = useSyncFilteredModels('clientContacts', { client_id: client.id })
  return contacts
    .filter(({ user }) => user && !isSignupComplete(user))
    .map((contact) => (
      <DashboardGridItem key={contact.id}>
        <ValidateContact client={client} contact={contact} />
      </DashboardGridItem>
    ))
}

const namespace = 'modules.signup.verify-client'

/** Who signed the client up, how far that is, and the button that accepts it. */
function ValidateContact({ client, contact }: { client: Client; contact: ClientContact }) {
  const { t } = useI18n(namespace)
  const { user } = contact
  const validateUser = useServerAction({
    action: 'validate_user',
    toastMessage: t('validated'),
    redirectTo: null,
  })
  return (
    <Flex vertical gap={3}>
      <Callout
        icon="user-gear"
        title={t('title')}
        message={t('intro', { client: client.name, contact: formatPersonName(user) })}
      />
      <SignupFacts user={user} texts={namespace} />
      {user?.signup_state !== 'PendingStaffValidation' && (
        <Callout icon="info-circle" message={t('signup-flow-not-completed.explainer')} />
      )}
      <ActionButton
        action={{
          key: 'validate',
          icon: 'check-circle',
          variant: 'success',
          label: t('verify'),
          onAction: () => validateUser({ user_id: contact.user_id }),
        }}
      />
    </Flex>
  )
}
