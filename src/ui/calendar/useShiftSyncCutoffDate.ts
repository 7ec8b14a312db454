import { subMonths } from 'date-fns/subMonths'
import { useMemo } from 'react'
import { useAuthContext } from '@/core/auth/context'
import { AmsterdamDate } from '@/core/dates/amsterdamDate'

/** The date from which the synchronised store holds shifts: staff get those of the last month, others all. */
export function useShiftSyncCutoffDate(): Date {
  const isStaff = useAuthContext()?.isStaff ?? false
  return useMemo(() => (isStaff ? subMonths(new AmsterdamDate(Date.now()), 1) : new Date(0)), [isStaff])
}
