import { useServerAction } from '@/core/actions/useServerAction'
import { useI18n } from '@/core/i18n/useI18n'
import { formatPersonName } from '@/core/titles/personName'
import type { Client, ClientContact } from '@/domain/records/people'
import { ActionButton } from '@/ui/actions/ActionButton'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Callout } from '@/ui/primitives/notices/Callout'
import { SignupFacts } from '../../signups/SignupFacts'

const namespace = 'modules.signup.verify-client'

/** Who signed the client up, how far that is, and the button that accepts it. */
export function ValidateContact({ client, contact }: { client: Client; contact: ClientContact }) {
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
