import { useState } from 'react'
import { type HttpRequest, httpClient } from '@/core/api/client'
import { getRefusedTokenState } from '@/core/auth/tokenState'
import { useToday } from '@/core/dates/useToday'
import type { ShiftBatchRequest } from '@/domain/actions/shifts'
import type { ApiDate } from '@/domain/records/values'
import { useFormDraft } from '@/ui/forms/useFormDraft'

interface RequestDraft {
  /** On which it was filled in. */
  day: ApiDate
  batch: ShiftBatchRequest
}

const isOfBatch = ({ url }: HttpRequest) => url.endsWith('/create_shift_batch')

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

  return {
    restored,
    save,
    forget,
    /** If the phone ends the app while it is sent, it may be saved: nobody should send it a second time. */
    async forgetWhile(batch: ShiftBatchRequest, send: () => Promise<void>): Promise<void> {
      const endings = [
        httpClient.addRequestHandler((request) => {
          if (isOfBatch(request)) forget()
        }),
        httpClient.addResponseHandler({
          failure(failure) {
            // it is sent again once its user is back
            if (isOfBatch(failure.request) && getRefusedTokenState(failure.response)) save(batch)
            return failure
          },
        }),
      ]
      try {
        await send()
      } finally {
        for (const end of endings) end()
      }
    },
  }
}
