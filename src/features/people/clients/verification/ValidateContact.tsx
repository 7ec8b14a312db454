/*
 * Introduces a client and the contact who signed it up, shows the facts of that signup and offers
 * to accept it. Both signup components get the same namespace, so their texts must exist there
 * too. Whether the signup still waits is not checked here; that is up to whoever renders it.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { formatPersonName } from '@/core/titles/personName'
import type { Client, ClientContact } from '@/domain/records/people'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Callout } from '@/ui/primitives/notices/Callout'
import { AcceptSignup } from '../../signups/AcceptSignup'
import { SignupFacts } from '../../signups/SignupFacts'

const namespace = 'modules.signup.verify-client'

/** Who signed the client up, how far that is, and the button that accepts it. */
export function ValidateContact({ client, contact }: { client: Client; contact: ClientContact }) {
  const { t } = useI18n(namespace)
  // The user may be missing from the contact. The id is read from the contact itself, so
  // AcceptSignup gets one even when the signup state is undefined.
  const { user, user_id } = contact
  return (
    <Flex vertical gap={3}>
      <Callout
        icon="user-gear"
        title={t('title')}
        message={t('intro', { client: client.name, contact: formatPersonName(user) })}
      />
      <SignupFacts user={user} texts={namespace} />
      <AcceptSignup
        user={{ id: user_id, signup_state: user?.signup_state }}
        label={t('verify')}
        texts={namespace}
      />
    </Flex>
  )
}
