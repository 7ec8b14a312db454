import { useEffect, useEffectEvent } from 'react'
import { useFeedback } from '@/core/feedback/context'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncModel } from '@/core/store/readers'
import { useSignupFlowContext } from './signupFlowContext'

/** Staff may accept someone who is still busy: the app opens then, without what was filled in here. */
export function AcceptanceNotice() {
  const { t } = useI18n('signup.accepted')
  const feedback = useFeedback()
  const { user, signupFlow } = useSignupFlowContext()
  const isAccepted = useSyncModel('users', user.id)?.signup_state === 'Complete'
  const tell = useEffectEvent(() => {
    feedback?.toast.info(t(signupFlow.user_type === 'Client' ? 'client' : 'worker'), { autoClose: false })
  })
  useEffect(() => {
    if (isAccepted) tell()
  }, [isAccepted])
  return null
}
