import { useState } from 'react'
import { useServerAction } from '@/core/actions/useServerAction'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncModel } from '@/core/store/readers'
import { formatPersonName } from '@/core/titles/personName'
import { EnumValueLabel } from '@/domain/display/values/EnumValueLabel'
import { UserSignupState } from '@/domain/enums/people'
import type { Client, ClientContact } from '@/domain/records/people'
import { useSyncFilteredModels } from '@/domain/store/useSyncFilteredModels'
import { ActionButton } from '@/ui/actions/ActionButton'
import { DashboardGridItem } from '@/ui/grid/DashboardGridItem'
import { KeyValueList } from '@/ui/lists/KeyValueList'
import { Callout } from '@/ui/primitives/Callout'
import { Flex } from '@/ui/primitives/Flex'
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

const namespace = 'modules.signup.verify-client'

/** Who signed the client up, how far that is, and the button that accepts it. */
function ValidateContact({ client, contact }: { client: Client; contact: ClientContact }) {
  const { t } = useI18n(namespace)
  const { formatDateTime } = useLocale()
  const { user } = contact
  const signupFlow = useSyncModel('signupFlows', user?.signup_flow_id)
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
      <KeyValueList
        items={[
          signupFlow && {
            key: 'signup-flow',
            label: t('signup-flow'),
            icon: 'user-chart',
            title: signupFlow.title,
          },
          {
            key: 'created-at',
            label: t('created-at'),
            icon: 'calendar',
            title: formatDateTime(user?.created_at),
          },
          user?.signup_state && {
            key: 'signup-state',
            label: t('signup-state'),
            title: <EnumValueLabel enumeration={UserSignupState} value={user.signup_state} />,
          },
        ]}
      />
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
