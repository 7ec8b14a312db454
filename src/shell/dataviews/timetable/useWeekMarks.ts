/*
 * Turns shifts into two sets of week keys, one for open and one for booked shifts. Dates are
 * gathered first, so that each distinct date is parsed only once per set.
 */
import { useMemo } from 'react'
import { parseDate } from '@/core/dates/parse'
import type { Shift } from '@/domain/records/shifts'
import { isBookedShift, isOpenShift } from '@/domain/shifts/rules'
import { getWeekKey } from './weeks'

export interface WeekMarks {
  open: Set<string>
  booked: Set<string>
}

/** The weeks that have open and booked shifts, by their keys. */
export function useWeekMarks(shifts: readonly Shift[] | undefined): WeekMarks {
  return useMemo(() => {
    const [open, booked] = [new Set<string>(), new Set<string>()]
    for (const shift of shifts ?? []) {
      if (isOpenShift(shift)) open.add(shift.date)
      else if (isBookedShift(shift)) booked.add(shift.date)
    }
    // Dates of one week merge here: 2026-01-07 and 2026-01-09 both become 2026-01-05.
    const weeksOf = (dates: Set<string>) => new Set([...dates].map((date) => getWeekKey(parseDate(date))))
    return { open: weeksOf(open), booked: weeksOf(booked) }
  }, [shifts])
}
