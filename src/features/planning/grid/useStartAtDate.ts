import { useLayoutEffect, useRef } from 'react'
import { toApiDate } from '@/core/dates/parse'
import { useQueryParam } from '@/core/query/useQueryParam'
import { startAtLeft, whenLaidOut } from '@/ui/layout/whenLaidOut'
import { usePlanning } from '../board/planningContext'

/** Brings the date in the address into view, on a board that isn't limited to a period around it. */
export function useStartAtDate(scroller: HTMLElement | null): void {
  const { shifts, sections, viewPeriod } = usePlanning()
  const [date] = useQueryParam({ name: 'datum', castAs: 'Date' })
  const day = date && !viewPeriod ? toApiDate(date) : undefined
  const left = day ? shifts.findIndex((shift) => shift.date >= day) * sections.shifts.columnWidth : -1
  const shownDay = useRef<string>(undefined)

  useLayoutEffect(() => {
    if (!scroller || left < 0 || shownDay.current === day) return
    return whenLaidOut(scroller, () => {
      shownDay.current = day
      startAtLeft(scroller, left)
    })
  }, [scroller, day, left])
}
