import { useCoreScreens } from '@/core/screens/context'
import { useSignupFlow } from '@/domain/signOn/useSignupFlow'
import { NotFoundContent } from '@/ui/primitives/NotFoundContent'
import { SignupAccountStep } from './SignupAccountStep'

/** The public page of a signup flow. */
export default function SignupPage({ slug }: { slug: string }) {
  const { LoadingScreen } = useCoreScreens()
  const { signupFlow, isPending } = useSignupFlow({ slug })
  if (isPending) return <LoadingScreen />
  return signupFlow ? <SignupAccountStep flow={signupFlow} /> : <NotFoundContent />
}
