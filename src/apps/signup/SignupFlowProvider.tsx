import { type ReactNode, useMemo } from 'react'
import type { User } from '@/core/auth/user'
import { useI18n } from '@/core/i18n/useI18n'
import { useCoreScreens } from '@/core/screens/context'
import type { SignupFlow } from '@/domain/records/settings'
import { useSignupFlow } from '@/domain/signOn/useSignupFlow'
import { useLogout } from '@/shell/sign-in/useLogout'
import { ErrorDialog } from '@/ui/feedback/ErrorDialog'
import { SignupFlowContext } from './signupFlowContext'

interface SignupFlowProviderProps {
  user: User
  /** Takes the place of the user's own. */
  signupFlow?: SignupFlow
  children: ReactNode
}

/** Reads the flow through which the user signs up; the steps show once it is there, and then stay. */
export function SignupFlowProvider({ user, signupFlow: given, children }: SignupFlowProviderProps) {
  const { word } = useI18n()
  const { t } = useI18n('signup.layout')
  const { LoadingScreen } = useCoreScreens()
  const logout = useLogout()
  const { signupFlow: own, error, isFetching, refetch } = useSignupFlow({ id: user.signup_flow_id ?? -1 })
  const signupFlow = given ?? own
  const context = useMemo(() => signupFlow && { user, signupFlow }, [user, signupFlow])
  if (context) return <SignupFlowContext value={context}>{children}</SignupFlowContext>
  if (!error || isFetching) return <LoadingScreen />
  return (
    <ErrorDialog
      error={error}
      buttons={[
        { key: 'retry', label: word('retry'), icon: 'redo', value: true },
        { key: 'logout', label: t('logout'), value: false },
      ]}
      onResult={(isRetry) => void (isRetry ? refetch() : logout())}
    />
  )
}
