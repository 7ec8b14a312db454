import { useRef, useState } from 'react'
import { apiPost } from '@/core/api/request'
import { useI18n } from '@/core/i18n/useI18n'
import { useSync } from '@/core/store/context'
import { useOnOpen } from '@/core/util/useOnOpen'
import { TranslatedDocument } from '@/domain/display/TranslatedDocument'
import { UserRecordSync } from '@/shell/UserRecordSync'
import { ActionButton } from '@/ui/actions/ActionButton'
import { useIsFormPreview } from '@/ui/forms/FormPreview'
import { Callout } from '@/ui/primitives/Callout'
import { StepMessage } from '../StepMessage'
import { useSignupFlowContext } from '../signupFlowContext'
import { useSignupDraft } from '../useSignupDraft'

/** Ends the signup. The app opens once the user has read the welcome, not as soon as the platform says so. */
export function WelcomeStep() {
  const { t } = useI18n('signup.steps.welcome')
  const { signupFlow } = useSignupFlowContext()
  const isPreview = useIsFormPreview()
  const sync = useSync()
  const { complete, error } = useCompletion()
  const [isRead, setIsRead] = useState(false)
  useOnOpen(() => {
    if (!isPreview) void complete()
  })

  async function handleContinue() {
    if (!(await complete())) return
    await sync()
    setIsRead(true)
  }

  return (
    <StepMessage icon="hands-clapping" color="success" title={t('title')}>
      <div>
        <TranslatedDocument text={signupFlow.display_options.welcome_text} />
      </div>
      {Boolean(error) && <Callout error={error} title={t('failed')} />}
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

/** Tells the platform that all steps are done, again whenever that has failed. */
function useCompletion() {
  const draft = useSignupDraft('complete_signup')
  const request = useRef<Promise<unknown>>(undefined)
  const [error, setError] = useState<unknown>()

  async function complete(): Promise<boolean> {
    setError(undefined)
    request.current ??= apiPost('/signup/complete_signup', { deserialize: false, isToldBySender: true })
    try {
      await request.current
      draft.forget()
      return true
    } catch (failure) {
      request.current = undefined
      setError(failure)
      return false
    }
  }
  return { complete, error }
}
