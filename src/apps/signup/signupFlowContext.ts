import { createContext, useContext } from 'react'
import type { User } from '@/core/auth/user'
import type { SignupFlow } from '@/domain/records/settings'

interface SignupFlowContextValue {
  user: User
  signupFlow: SignupFlow
  /** Reads the flow again; absent where a flow is only tried out. */
  readFlow?: () => Promise<unknown>
}

/** Who signs up, and what the agency asks of them. */
export const SignupFlowContext = createContext<SignupFlowContextValue | null>(null)

export function useSignupFlowContext(): SignupFlowContextValue {
  const context = useContext(SignupFlowContext)
  if (!context) throw new Error('Missing SignupFlowProvider')
  return context
}
