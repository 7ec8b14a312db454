import { useCallback } from 'react'
import { useAuth } from '@/core/auth/context'
import { useFeedback } from '@/core/feedback/context'

/** Logs out, and tells when that fails. What the user had filled in waits for them when somebody else does it. */
export function useLogout(options?: { isOther: boolean }): () => Promise<unknown> {
  const { logout } = useAuth()
  const feedback = useFeedback()
  const isOther = options?.isOther
  return useCallback(
    () => logout({ isOther }).catch((error) => feedback?.showError(error)),
    [logout, feedback, isOther],
  )
}
