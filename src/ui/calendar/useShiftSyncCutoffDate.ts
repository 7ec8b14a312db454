import { useMemo } from 'react'
import { useAuthContext } from '@/core/auth/context'
import { addMonths } from '@/core/dates/calendar'

/** The date from which the synchronised store holds shifts: staff get those of the last month, others all. */
export function useShiftSyncCutoffDate(): Date {
  const isStaff = useAuthContext()?.isStaff ?? false
  return useMemo(() => (isStaff ? addMonths(new Date(), -1) : new Date(0)), [isStaff])
}
