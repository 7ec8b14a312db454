/*
 * Lists facts about a signup: the flow that was followed, the moment the user was created and the
 * state reached. It copes with a missing user, as callers may pass undefined.
 */
import type { User } from '@/core/auth/user'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncModel } from '@/core/store/readers'
import { EnumValueLabel } from '@/domain/display/values/EnumValueLabel'
import { UserSignupState } from '@/domain/enums/people'
import { KeyValueList } from '@/ui/lists/KeyValueList'

interface SignupFactsProps {
  user: User | undefined
  /** Where the labels stand. */
  texts: string
}

/** How, when and how far someone has signed up. */
export function SignupFacts({ user, texts }: SignupFactsProps) {
  const { t } = useI18n(texts)
  const { formatDateTime } = useLocale()
  // Called without a condition, as hooks must be, so the id is undefined for a missing user or one
  // without a flow. The flow's entry then drops out of the list, as does the state's when there is
  // none, while the creation date keeps its entry.
  const signupFlow = useSyncModel('signupFlows', user?.signup_flow_id)
  return (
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
  )
}
