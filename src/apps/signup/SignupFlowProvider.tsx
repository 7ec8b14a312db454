import { type ReactNode, useMemo } from 'react'
import type { User } from '@/core/auth/user'
import { useI18n } from '@/core/i18n/useI18n'
import { useCoreScreens } from '@/core/screens/context'
import type { SignupFlow } from '@/domain/records/settings'
import { useSignupFlow } from '@/domain/signOn/useSignupFlow'
import { RetryScreen } from '@/shell/sign-in/RetryScreen'
import { useConfirmedLogout } from '@/shell/sign-in/useConfirmedLogout'
import { Button } from '@/ui/buttons/Button'
import { SignupFlowContext } from './signupFlowContext'

interface SignupFlowProviderProps {
  user: User
  /** Takes the place of the user's own. */
  signupFlow?: SignupFlow
  children: ReactNode
}

/** Reads the flow through which the user signs up; the steps show once it is there, and then stay. */
export function SignupFlowProvider({ user, signupFlow: given, children }: SignupFlowProviderProps) {
  // the texts of the signup come with its steps
  const { t } = useI18n('main.avatar-menu')
  const { LoadingScreen } = useCoreScreens()
  const logout = useConfirmedLogout()
  const { signupFlow: own, error, isFetching, refetch } = useSignupFlow({ id: user.signup_flow_id ?? -1 })
  const signupFlow = given ?? own
  const context = useMemo(() => {
    if (!signupFlow) return undefined
    // who has begun goes on as they are, also when the agency has made the flow one for other people
    const user_type = user.type === 'Client' ? 'Client' : 'Worker'
    return { user, signupFlow: { ...signupFlow, user_type }, readFlow: refetch } as const
  }, [user, signupFlow, refetch])
  if (context) return <SignupFlowContext value={context}>{children}</SignupFlowContext>
  if (!error || isFetching) return <LoadingScreen />
  return (
    <RetryScreen error={error} onRetry={refetch}>
      <Button plain label={t('logout')} onClick={logout} />
    </RetryScreen>
  )
}
