import { useMemo } from 'react'
import { parseDate } from '@/core/dates/parse'
import type { Shift } from '@/domain/records/shifts'
import { isBookedShift, isOpenShift } from '@/domain/shifts/rules'
import { getWeekKey } from './weeks'

interface WeekMarks {
  open: Set<string>
  booked: Set<string>
}

/** The weeks that have open and booked shifts, by their keys. */
export function useWeekMarks(shifts: readonly Shift[] | undefined): WeekMarks {
  return useMemo(() => {
    const datesWith = (test: (shift: Shift) => boolean) =>
      new Set(shifts?.filter(test).map(({ date }) => date))
    const weeksOf = (dates: Set<string>) => new Set([...dates].map((date) => getWeekKey(parseDate(date))))
    return { open: weeksOf(datesWith(isOpenShift)), booked: weeksOf(datesWith(isBookedShift)) }
  }, [shifts])
}
