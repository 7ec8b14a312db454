import { isApiError } from '@/core/api/errors'
import { useCoreScreens } from '@/core/screens/context'
import { useSignupFlow } from '@/domain/signOn/useSignupFlow'
import { NotFoundContent } from '@/ui/primitives/notices/NotFoundContent'
import { RetryScreen } from './RetryScreen'
import { SignupAccountStep } from './SignupAccountStep'

const isNotFound = (error: Error) => isApiError(error) && error.requestFailure.response?.status === 404

/** The public page of a signup flow. */
export default function SignupPage({ slug }: { slug: string }) {
  const { LoadingScreen } = useCoreScreens()
  const { signupFlow, error, isFetching, refetch } = useSignupFlow({ slug })
  if (signupFlow) return <SignupAccountStep flow={signupFlow} />
  if (isFetching) return <LoadingScreen />
  if (error && !isNotFound(error)) return <RetryScreen error={error} onRetry={refetch} />
  return <NotFoundContent />
}
