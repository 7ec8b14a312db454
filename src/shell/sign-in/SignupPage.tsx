/*
 * Looks up the signup flow for a slug and shows its account step, with the loading, retry and
 * not-found screens as fallbacks.
 */
import { isNotFoundError } from '@/core/api/errors'
import { useCoreScreens } from '@/core/screens/context'
import { useSignupFlow } from '@/domain/signOn/useSignupFlow'
import { NotFoundContent } from '@/ui/primitives/notices/NotFoundContent'
import { RetryScreen } from './RetryScreen'
import { SignupAccountStep } from './SignupAccountStep'

/** The public page of a signup flow. */
export default function SignupPage({ slug }: { slug: string }) {
  const { LoadingScreen } = useCoreScreens()
  const { signupFlow, error, isFetching, refetch } = useSignupFlow({ slug })
  // A flow at hand goes first, so neither a running fetch nor an error takes the step away.
  if (signupFlow) return <SignupAccountStep flow={signupFlow} />
  if (isFetching) return <LoadingScreen />
  if (error && !isNotFoundError(error)) return <RetryScreen error={error} onRetry={refetch} />
  return <NotFoundContent />
}
