import { useMemo } from 'react'
import { useAuthContext } from '@/core/auth/context'
import { addMonths } from '@/core/dates/calendar'
import { parseDate } from '@/core/dates/parse'
import { useToday } from '@/core/dates/useToday'

/** The date from which the synchronised store holds shifts: staff get those of the last month, others all. */
export function useShiftSyncCutoffDate(): Date {
  const isStaff = useAuthContext()?.isStaff ?? false
  const today = useToday()
  return useMemo(() => (isStaff ? addMonths(parseDate(today), -1) : new Date(0)), [isStaff, today])
}
