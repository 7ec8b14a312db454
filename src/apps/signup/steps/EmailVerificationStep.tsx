/*
 * Shows which address the mail went to and offers two ways on: asking for the mail again, or
 * logging out to sign up with another address. A small progress state picks between the first
 * message, its loading form and the confirmation. Nothing here notices that the address was
 * verified; that has to arrive from outside through the user. In a form preview both buttons are
 * disabled.
 */
import { useState } from 'react'
import { apiPost } from '@/core/api/request'
import { useAuth } from '@/core/auth/context'
import { useFeedback } from '@/core/feedback/context'
import { useI18n } from '@/core/i18n/useI18n'
import { useHistory } from '@/core/router/context'
import { publicRoutes } from '@/domain/publicRoutes'
import { Button } from '@/ui/buttons/Button'
import { LinkButton } from '@/ui/buttons/LinkButton'
import { useIsFormPreview } from '@/ui/forms/FormPreview'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { StepMessage } from '../StepMessage'
import { useSignupFlowContext } from '../signupFlowContext'

/** Waits until the user has followed the link in their mail, which can be sent once more. */
export function EmailVerificationStep() {
  const { t } = useI18n('signup.steps.awaiting-validation')
  const { email } = useSignupFlowContext().user
  const feedback = useFeedback()
  const isPreview = useIsFormPreview()
  // Goes from undefined to 'sending' to 'sent'. A failure returns it to undefined so that the
  // button works again, while 'sent' has no way back and shows no button.
  const [progress, setProgress] = useState<'sending' | 'sent'>()

  async function handleRetry() {
    setProgress('sending')
    try {
      await apiPost('/signup/retry_verify_email_address', { deserialize: false, isToldBySender: true })
      setProgress('sent')
    } catch (error) {
      // Reset first, so the button is usable again while the error shows.
      setProgress(undefined)
      void feedback?.showError(error)
    }
  }

  if (progress === 'sent') {
    return (
      <StepMessage icon="envelope-open" color="success" title={t('retried.title')}>
        <Markdown source={t('retried.message', { email })} />
        <WrongAddressLink />
      </StepMessage>
    )
  }
  const isSending = progress === 'sending'
  return (
    <StepMessage icon="envelope" title={t('title')} isLoading={isSending}>
      <Markdown source={t('message', { email })} />
      <Button
        size="large"
        icon="mailbox"
        label={t('retry')}
        disabled={isPreview}
        isLoading={isSending}
        onClick={handleRetry}
      />
      <WrongAddressLink />
    </StepMessage>
  )
}

/** Who made a mistake in their address never gets the mail, and starts anew. */
function WrongAddressLink() {
  const { t } = useI18n('signup.steps.account.created')
  const { signupFlow } = useSignupFlowContext()
  const { logout } = useAuth()
  const feedback = useFeedback()
  const history = useHistory()
  const isPreview = useIsFormPreview()
  async function handleClick() {
    try {
      // If this throws, the route isn't changed and the user stays on this step with the error.
      await logout()
      // The slug comes from the render in which the link was clicked, so it is still at hand after
      // the logout and leads back to the same flow.
      history.push(publicRoutes.signup.index(signupFlow.slug))
    } catch (error) {
      void feedback?.showError(error)
    }
  }
  return (
    <div>
      <LinkButton muted icon="pen" label={t('wrong-email')} disabled={isPreview} onClick={handleClick} />
    </div>
  )
}
