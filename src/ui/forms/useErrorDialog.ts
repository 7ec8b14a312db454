import { useEffect, useRef } from 'react'
import { isAuthenticationError } from '@/core/api/errors'
import { useFeedback } from '@/core/feedback/context'

/** Tells of each new error, unless it is told otherwise at that moment. */
export function useErrorDialog(error: unknown, isOff = false): void {
  const feedback = useFeedback()
  const seen = useRef(error)
  useEffect(() => {
    if (seen.current === error) return
    seen.current = error
    if (!error || isOff || isAuthenticationError(error, 'InvalidCredentials')) return
    void feedback?.showError(error)
  }, [error, isOff, feedback])
}
