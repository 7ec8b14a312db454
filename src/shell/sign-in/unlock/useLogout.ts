import { useCallback } from 'react'
import { useAuth } from '@/core/auth/context'
import { useFeedback } from '@/core/feedback/context'

/** Logs out, and tells when the platform can't be reached for it. */
export function useLogout(): () => void {
  const { logout } = useAuth()
  const feedback = useFeedback()
  return useCallback(() => void logout().catch((error) => feedback?.showError(error)), [logout, feedback])
}
