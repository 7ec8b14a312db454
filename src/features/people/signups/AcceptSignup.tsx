import { useServerAction } from '@/core/actions/useServerAction'
import type { User } from '@/core/auth/user'
import { useI18n } from '@/core/i18n/useI18n'
import { ActionButton } from '@/ui/actions/ActionButton'
import { Callout } from '@/ui/primitives/notices/Callout'

interface AcceptSignupProps {
  user: Pick<User, 'id' | 'signup_state'>
  label: string
  /** Where the texts stand. */
  texts: string
  /** The page has read the user by itself. */
  refetch?: boolean
}

/** Accepts who signed up, also before they are through all steps. */
export function AcceptSignup({ user, label, texts, refetch }: AcceptSignupProps) {
  const { t } = useI18n(texts)
  const validateUser = useServerAction({
    action: 'validate_user',
    refetch,
    toastMessage: t('validated'),
    redirectTo: null,
  })
  return (
    <>
      {user.signup_state !== 'PendingStaffValidation' && (
        <Callout icon="info-circle" message={t('signup-flow-not-completed.explainer')} />
      )}
      <ActionButton
        action={{
          key: 'validate',
          icon: 'check-circle',
          variant: 'success',
          label,
          onAction: () => validateUser({ user_id: user.id }),
        }}
      />
    </>
  )
}
