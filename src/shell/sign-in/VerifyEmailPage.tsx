import { useAuth } from '@/core/auth/context'
import { useI18n } from '@/core/i18n/useI18n'
import { useHistory } from '@/core/router/context'
import { useTenant } from '@/core/tenant/context'
import { useOnOpen } from '@/core/util/useOnOpen'
import { publicRoutes } from '@/domain/publicRoutes'
import { Button } from '@/ui/buttons/Button'
import { BlockLoader } from '@/ui/primitives/loading/BlockLoader'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { isRefusal } from './isRefusal'
import { RetryScreen } from './RetryScreen'
import { SignInWindow } from './SignInWindow'

interface VerifyEmailPageProps {
  /** None when the link is damaged. */
  email: string | undefined
  secret: string
}

/** Where the link in the mail to a new user leads: confirms the address and logs in. */
export default function VerifyEmailPage({ email = '', secret }: VerifyEmailPageProps) {
  const { t } = useI18n('signup.verify-email')
  const { t: errorText } = useI18n('errors')
  const { tenant } = useTenant()
  const { error, state, user, verifyEmailAndLogin } = useAuth()
  const history = useHistory()
  // the link is followed once more on the way back to the signup
  const isConfirmed =
    state === 'Active' &&
    user?.email.toLowerCase() === email.toLowerCase() &&
    user.signup_state !== 'PendingEmailVerification'
  async function confirm() {
    if (isConfirmed || (await verifyEmailAndLogin(tenant.id, email, secret)))
      history.replace(publicRoutes.home)
  }
  // the secret works only once
  useOnOpen(confirm)
  if (!error) return <BlockLoader />
  if (!isRefusal(error)) return <RetryScreen error={error} onRetry={confirm} />
  return (
    <SignInWindow title={error.message} titleColor="danger" icon="exclamation-triangle">
      <Markdown source={t('error.message')} />
      {/* the page starts anew: this failure is none of the login form's */}
      <Button
        icon="arrow-left"
        label={errorText(state === 'Active' ? 'back-to-dashboard' : 'back-to-login')}
        href={publicRoutes.home}
      />
    </SignInWindow>
  )
}
