import { useEffect, useEffectEvent } from 'react'
import { useAuthContext } from '@/core/auth/context'
import { useOnOpen } from '@/core/util/useOnOpen'
import type { ShiftBatchRequest } from '@/domain/actions/shifts'
import type { FormApi } from '@/ui/forms/engine/form'
import { useFollowFormData } from '@/ui/forms/useFollowFormData'
import { addCopies } from './shiftRows'
import type { useRequestDraft } from './useRequestDraft'

interface RequestKeeperProps {
  form: FormApi<ShiftBatchRequest>
  draft: ReturnType<typeof useRequestDraft>
}

/**
 * Puts the dates of the draft into the form, and keeps it as the form is for as long as the page is open. It comes after
 * the list of dates, which is there first then.
 */
export function RequestKeeper({ form, draft: { restored, save, forget } }: RequestKeeperProps) {
  useOnOpen(() => {
    if (restored) form.arrangeItems('shifts', () => addCopies(0, restored.shifts, null))
  })
  useFollowFormData(form, save)
  const state = useAuthContext()?.state
  const leave = useEffectEvent(() => {
    // who was locked out, and made way for somebody else, hasn't given it up
    if (state === 'Active') forget()
  })
  useEffect(() => () => leave(), [])
  return null
}
