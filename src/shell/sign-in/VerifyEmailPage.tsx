import { useState } from 'react'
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

/**
 * Where the link in the mail to a new user leads: confirms the address and logs in. Who is signed in as somebody
 * else decides first: the link may have come from the owner of that account, who would read what they fill in.
 */
export default function VerifyEmailPage({ email = '', secret }: VerifyEmailPageProps) {
  const { t } = useI18n('signup.verify-email')
  const { tenant } = useTenant()
  const { error, state, user, verifyEmailAndLogin } = useAuth()
  const history = useHistory()
  const [replacedUser, setReplacedUser] = useState(() =>
    user && user.email.toLowerCase() !== email.toLowerCase() ? user : undefined,
  )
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
  useOnOpen(() => {
    if (!replacedUser) void confirm()
  })
  function handleLogin() {
    setReplacedUser(undefined)
    void confirm()
  }
  if (replacedUser) return <OtherAccountQuestion email={replacedUser.email} onLogin={handleLogin} />
  if (!error) return <BlockLoader />
  if (!isRefusal(error)) return <RetryScreen error={error} onRetry={confirm} />
  return (
    <SignInWindow title={error.message} titleColor="danger" icon="exclamation-triangle">
      <Markdown source={t('error.message')} />
      <HomeButton />
    </SignInWindow>
  )
}

function OtherAccountQuestion({ email, onLogin }: { email: string; onLogin: () => void }) {
  const { t } = useI18n('signup.verify-email.other-account')
  return (
    <SignInWindow title={t('title')} icon="exclamation-triangle">
      <Markdown source={t('message', { email })} />
      <HomeButton />
      <Button plain icon="sign-in-alt" label={t('login')} onClick={onLogin} />
    </SignInWindow>
  )
}

/** The page starts anew: a failure here is none of the login form's. */
function HomeButton() {
  const { t } = useI18n('errors')
  const { state } = useAuth()
  return (
    <Button
      icon="arrow-left"
      label={t(state === 'Active' ? 'back-to-dashboard' : 'back-to-login')}
      href={publicRoutes.home}
    />
  )
}
