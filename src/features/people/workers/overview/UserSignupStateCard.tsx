/*
 * Shows the state of a user's signup, with what is still missing and a button to accept it. The
 * user record gives the state, and the synced store adds the signup flow, the roles and the worker
 * record that belongs to this user. The card asks for attention only while there is a flow and the
 * signup isn't complete.
 */
import { NothingYetNotice } from '@/blocks/settings/NothingYetNotice'
import type { User } from '@/core/auth/user'
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { useSyncModel, useSyncResource } from '@/core/store/readers'
import { formatPersonName } from '@/core/titles/personName'
import { isSignupComplete } from '@/domain/store/userState'
import { useSyncFilteredModels } from '@/domain/store/useSyncFilteredModels'
import { DashboardGridItem } from '@/ui/grid/DashboardGridItem'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Callout } from '@/ui/primitives/notices/Callout'
import { AcceptSignup } from '../../signups/AcceptSignup'
import { SignupFacts } from '../../signups/SignupFacts'

const namespace = 'components.user.grid-items.signup-state'

/** How far someone is with signing up; staff accept a worker here. */
export function UserSignupStateCard({ user }: { user: User }) {
  const { t } = useI18n(namespace)
  const ofRoles = useBundleTranslator('settings.roles')
  // Archived roles don't count. If no others exist, a worker without roles gets the notice about
  // adding roles to the settings instead of the callout about this person.
  const hasRoles = useSyncResource('roles').some(({ is_archived }) => !is_archived)
  const signupFlow = useSyncModel('signupFlows', user.signup_flow_id)
  const isComplete = isSignupComplete(user)
  // Takes the first match, or undefined if the user has no worker record yet. In that case both
  // the notices about roles and the accept button stay away.
  const [worker] = useSyncFilteredModels('workers', { user_id: user.id })
  return (
    <DashboardGridItem
      title={t('title')}
      icon="user-chart"
      color={signupFlow && !isComplete ? 'attention' : undefined}
    >
      <Flex vertical gap={3}>
        <SignupFacts user={user} texts={namespace} />
        {worker &&
          !worker.role_ids.length &&
          (hasRoles ? (
            <Callout icon="info-circle" message={t('no-roles', { name: formatPersonName(user) })} />
          ) : (
            <NothingYetNotice resource="roles" message={ofRoles('none')} label={ofRoles('add')} />
          ))}
        {worker && !isComplete && (
          <AcceptSignup
            refetch
            user={user}
            label={t('validate', { name: formatPersonName(user) })}
            texts={namespace}
          />
        )}
      </Flex>
    </DashboardGridItem>
  )
}
