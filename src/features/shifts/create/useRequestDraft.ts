import { useState } from 'react'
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
  return {
    restored,
    save: (batch: ShiftBatchRequest) => draft.save({ day: today, batch }),
    forget: () => draft.save(undefined),
  }
}
