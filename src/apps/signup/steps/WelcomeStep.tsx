/*
 * Tells the platform that the signup is complete as soon as the step opens, and shows a loader, an
 * error with a retry, or the welcome, depending on how that went. The welcome then waits for the
 * user: only their click syncs the store and mounts UserRecordSync. A preview skips the request
 * and starts at the welcome.
 */
import { useState } from 'react'
import { getErrorMessage } from '@/core/api/errors'
import { apiPost } from '@/core/api/request'
import { useI18n } from '@/core/i18n/useI18n'
import { useSync } from '@/core/store/context'
import { useOnOpen } from '@/core/util/useOnOpen'
import { TranslatedDocument } from '@/domain/display/TranslatedDocument'
import { UserRecordSync } from '@/shell/UserRecordSync'
import { ActionButton } from '@/ui/actions/ActionButton'
import { useIsFormPreview } from '@/ui/forms/FormPreview'
import { BlockLoader } from '@/ui/primitives/loading/BlockLoader'
import { Paragraph } from '@/ui/primitives/text/Text'
import { StepFrame } from '../StepFrame'
import { StepMessage } from '../StepMessage'
import { useSignupFlowContext } from '../signupFlowContext'
import { useSignupDraft } from '../useSignupDraft'

/** Ends the signup, and welcomes the user once the platform has heard of it. */
export function WelcomeStep() {
  const { t, word } = useI18n('signup.steps.welcome')
  const isPreview = useIsFormPreview()
  // True from the start in a preview, where no request is made that could set it.
  const [isComplete, setIsComplete] = useState(isPreview)
  const [error, setError] = useState<unknown>()
  // nothing is typed here, but the step before may have left something
  useSignupDraft('complete_signup')

  // Catches its own failure, so callers needn't handle one. A retry leaves the old error in place,
  // and its message stays on screen until the request succeeds or fails anew.
  async function complete() {
    try {
      await apiPost('/signup/complete_signup', { deserialize: false, isToldBySender: true })
      setIsComplete(true)
    } catch (failure) {
      setError(failure)
    }
  }
  useOnOpen(() => {
    if (!isPreview) void complete()
  })

  // Has to come before the look at the error, which is still set after a retry that succeeded.
  if (isComplete) return <Welcome />
  if (!error) {
    return (
      <StepFrame>
        <BlockLoader />
      </StepFrame>
    )
  }
  return (
    <StepMessage icon="exclamation-triangle" color="danger" title={t('failed')}>
      <Paragraph role="alert">{getErrorMessage(error)}</Paragraph>
      <ActionButton
        size="large"
        action={{ key: 'retry', icon: 'redo', label: word('retry'), onAction: complete }}
      />
    </StepMessage>
  )
}

/** The app opens once the user has read this, not as soon as the platform says so. */
function Welcome() {
  const { t } = useI18n('signup.steps.welcome')
  const { welcome_text } = useSignupFlowContext().signupFlow.display_options
  const isPreview = useIsFormPreview()
  const sync = useSync()
  const [isRead, setIsRead] = useState(false)

  // If the sync fails, isRead stays false and the user can press the button again.
  async function handleContinue() {
    await sync()
    setIsRead(true)
  }

  return (
    <StepMessage icon="hands-clapping" color="success" title={t('title')}>
      <div>
        <TranslatedDocument text={welcome_text} />
      </div>
      <ActionButton
        size="large"
        action={{
          key: 'home',
          rightIcon: 'arrow-right',
          label: t('submit'),
          isDisabled: isPreview,
          onAction: handleContinue,
        }}
      />
      {isRead && <UserRecordSync />}
    </StepMessage>
  )
}
