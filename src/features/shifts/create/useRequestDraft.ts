import { useRef, useState } from 'react'
import { UnansweredWrite } from '@/core/actions/unansweredWrite'
import { AnswerForNobody, type HttpRequest, httpClient } from '@/core/api/client'
import { isApiError } from '@/core/api/errors'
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

/** Whether a request that failed can be sent again without anyone asking for people twice. */
function isUnsaved(error: unknown): boolean {
  if (error instanceof UnansweredWrite) return !error.question
  // the sign-in had ended, and somebody else took the device
  if (error instanceof AnswerForNobody) return error.isRefusal
  return isApiError(error)
}

/**
 * What a client had filled in of a request when the phone ended the app. Who leaves the page gives it up, as does who
 * comes back another day: its dates would go along unseen with new ones.
 */
export function useRequestDraft(isKept: boolean) {
  const today = useToday()
  const draft = useFormDraft<RequestDraft>(isKept ? 'request' : undefined)
  const [restored] = useState(() => (draft.restored?.day === today ? draft.restored.batch : undefined))
  /** From then on the form holds what nobody should send a second time, whatever is changed in it. */
  const mayBeSaved = useRef(false)
  const save = (batch: ShiftBatchRequest) => {
    if (!mayBeSaved.current) draft.save({ day: today, batch })
  }
  const forget = () => draft.save(undefined)
  const takeBack = (batch: ShiftBatchRequest) => {
    mayBeSaved.current = false
    save(batch)
  }

  return {
    restored,
    save,
    forget,
    /** Keeps it no longer once it is sent, unless the platform refuses it. */
    async sendOnce(batch: ShiftBatchRequest, send: () => Promise<void>): Promise<void> {
      const endings = [
        httpClient.addRequestHandler((request) => {
          if (!isOfBatch(request)) return
          mayBeSaved.current = true
          forget()
        }),
        httpClient.addResponseHandler({
          failure(failure) {
            // it is sent again once its user is back
            if (isOfBatch(failure.request) && getRefusedTokenState(failure.response)) takeBack(batch)
            return failure
          },
        }),
      ]
      try {
        await send()
      } catch (error) {
        if (isUnsaved(error)) takeBack(batch)
        throw error
      } finally {
        for (const end of endings) end()
      }
    },
  }
}
