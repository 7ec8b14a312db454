/*
 * Reads the start, end, break and cancellation fields under one form path, and writes the end back
 * when `wrapDeclaredEnd` gives another one than the field holds.
 */
import { useEffect } from 'react'
import { wrapDeclaredEnd } from '@/domain/declarations/declaredHours'
import type { ApiDateTime } from '@/domain/records/values'
import { useFieldValue } from '@/ui/forms/useFieldValue'

/** What was worked, with the end on the day that people mean. */
export function useDeclaredTimes(name: string) {
  const [starts_at] = useFieldValue<ApiDateTime>(`${name}.starts_at`)
  const [ends_at, setEndsAt] = useFieldValue<ApiDateTime>(`${name}.ends_at`)
  const [hours_breaktime] = useFieldValue<number | null>(`${name}.hours_breaktime`)
  const [is_cancelled, setIsCancelled] = useFieldValue<boolean>(`${name}.is_cancelled`)
  const times = { starts_at, ends_at, hours_breaktime, is_cancelled }
  const wrappedEnd = starts_at && ends_at ? wrapDeclaredEnd(times) : ends_at
  useEffect(() => {
    // The effect rests once the field holds the wrapped end. Until then the hook returns the end
    // as it was read.
    if (wrappedEnd !== ends_at) setEndsAt(wrappedEnd)
  }, [wrappedEnd, ends_at, setEndsAt])
  return { ...times, setIsCancelled }
}

export type DeclaredTimes = ReturnType<typeof useDeclaredTimes>
