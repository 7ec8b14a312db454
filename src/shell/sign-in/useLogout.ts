import { useCallback } from 'react'
import { useAuth } from '@/core/auth/context'
import { useFeedback } from '@/core/feedback/context'

/** Logs out, and tells when that fails. */
export function useLogout(): () => Promise<unknown> {
  const { logout } = useAuth()
  const feedback = useFeedback()
  return useCallback(() => logout().catch((error) => feedback?.showError(error)), [logout, feedback])
}
