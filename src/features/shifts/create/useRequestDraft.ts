import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { useAuthContext } from '@/core/auth/context'
import { useToday } from '@/core/dates/useToday'
import type { ShiftBatchRequest } from '@/domain/actions/shifts'
import type { ApiDate } from '@/domain/records/values'
import { useFormDraft } from '@/ui/forms/useFormDraft'

interface RequestDraft {
  /** On which it was filled in. */
  day: ApiDate
  batch: ShiftBatchRequest
}

/**
 * What a client had filled in of a request when the phone ended the app. Who leaves the page gives it up, as does who
 * comes back another day: its dates would go along unseen with new ones.
 */
export function useRequestDraft(isKept: boolean) {
  const today = useToday()
  const draft = useFormDraft<RequestDraft>(isKept ? 'request' : undefined)
  const [restored] = useState(() => (draft.restored?.day === today ? draft.restored.batch : undefined))
  const save = (batch: ShiftBatchRequest) => draft.save({ day: today, batch })
  const forget = () => draft.save(undefined)

  const sent = useRef<ShiftBatchRequest>(undefined)
  const hasSignInEnded = useAuthContext()?.state === 'NoToken'
  const followSignIn = useEffectEvent((hasEnded: boolean) => {
    if (!sent.current) return
    // the platform has refused it, until its user is back
    if (hasEnded) save(sent.current)
    else forget()
  })
  useEffect(() => followSignIn(hasSignInEnded), [hasSignInEnded])

  return {
    restored,
    save,
    forget,
    /** If the phone ends the app while it is sent, it may be saved: nobody should send it a second time. */
    async forgetWhile(batch: ShiftBatchRequest, send: () => Promise<void>): Promise<void> {
      sent.current = batch
      forget()
      try {
        await send()
      } finally {
        sent.current = undefined
      }
    },
  }
}
