import { useLayoutEffect, useRef } from 'react'
import { toApiDate } from '@/core/dates/parse'
import { startAtLeft, whenLaidOut } from '@/ui/layout/whenLaidOut'
import { useRoster } from './rosterContext'

/** A period opens at its first day, or at today when that would be out of view. */
export function useStartAtToday(scroller: HTMLElement | null): void {
  const { viewDates, sections } = useRoster()
  const { columnWidth } = sections.dates
  const period = `${viewDates[0]} ${viewDates.at(-1)}`
  const shownPeriod = useRef<string>(undefined)

  useLayoutEffect(() => {
    if (!scroller || shownPeriod.current === period) return
    return whenLaidOut(scroller, () => {
      shownPeriod.current = period
      const left = viewDates.indexOf(toApiDate(new Date())) * columnWidth
      startAtLeft(scroller, left + columnWidth > scroller.clientWidth ? left : 0)
    })
  }, [scroller, period, viewDates, columnWidth])
}
