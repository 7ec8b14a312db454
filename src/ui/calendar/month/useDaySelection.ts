/*
 * Turns pointer events into one call of onSelectDate. A press starts a drag, moves recompute the
 * days it covers, and letting go reports them; a cancelled pointer drops them. The press is
 * handled on the calendar, but the rest is heard on the document, so a drag goes on when the
 * pointer leaves the calendar.
 */
import { type PointerEvent as ReactPointerEvent, useEffect, useEffectEvent } from 'react'
import { useStateRef } from '@/core/util/useStateRef'
import { isClosingPress } from '../../overlays/useOutsidePress'
import type { DayStates } from './dayState'
import { type CalendarDay, coverDays } from './monthGrid'

export type SelectDates = (dates: Date[], select: boolean) => void

interface DaySelectionOptions {
  weeks: readonly CalendarDay[][]
  dayStates: DayStates
  onSelectDate?: SelectDates
  disableMultiDaySelection?: boolean
}

interface Drag {
  /** The calendar that it began in: its neighbours may show the same days. */
  calendar: Element
  /**
   * Set by the first day and kept for the whole drag: starting on a selected day deselects
   * everything covered.
   */
  select: boolean
  start: string
  end: string
  covered: CalendarDay[]
}

const dayKeyOf = (element: Element | null | undefined) =>
  element?.closest<HTMLElement>('[data-day]')?.dataset.day

/** The day under the pointer, also when an event lies over it. */
function findDayKey(calendar: Element, { clientX, clientY }: PointerEvent): string | undefined {
  // The search goes through all elements at the point, from the top down, and skips those outside
  // the calendar where the drag began.
  const elements = document.elementsFromPoint(clientX, clientY)
  return dayKeyOf(elements.find((element) => calendar.contains(element) && dayKeyOf(element)))
}

/** Selects days with the mouse or a finger: one by a press, a rectangle of them by dragging. */
export function useDaySelection({
  weeks,
  dayStates,
  onSelectDate,
  disableMultiDaySelection,
}: DaySelectionOptions) {
  const [drag, setDrag, currentDrag] = useStateRef<Drag | null>(null)

  function handlePointerDown(event: ReactPointerEvent) {
    // Other buttons and further fingers start nothing.
    if (!onSelectDate || event.button !== 0 || !event.isPrimary) return
    const key = event.target instanceof Element ? dayKeyOf(event.target) : undefined
    const day = weeks.flat().find((other) => other.key === key)
    if (!day || dayStates[day.key]?.isDisabled) return
    const select = !dayStates[day.key]?.isSelected
    // who only closes a menu means no day, but who drags on means all of them
    const covered = isClosingPress() ? [] : [day]
    if (disableMultiDaySelection) {
      if (covered.length) onSelectDate([day.date], select)
    } else setDrag({ calendar: event.currentTarget, select, start: day.key, end: day.key, covered })
  }

  const moveDrag = useEffectEvent((event: PointerEvent) => {
    const current = currentDrag.current
    const key = current && findDayKey(current.calendar, event)
    // Moves within one day end here, so nothing is drawn again for them; between days or outside
    // the calendar the last rectangle stays.
    if (!key || key === current.end) return
    // Computed from the start each time, so a drag that comes back lets go of days.
    const covered = coverDays(weeks, current.start, key).filter((day) => !dayStates[day.key]?.isDisabled)
    setDrag({ ...current, end: key, covered })
  })
  const finishDrag = useEffectEvent(() => {
    // Taken before the drag is cleared, as the days to report are in it.
    const finished = currentDrag.current
    setDrag(null)
    if (finished?.covered.length)
      onSelectDate?.(
        finished.covered.map(({ date }) => date),
        finished.select,
      )
  })

  // The effect depends on this flag and not on the drag itself, so the listeners stay in place
  // while the covered days change.
  const isDragging = drag !== null
  useEffect(() => {
    if (!isDragging) return
    const listeners = new AbortController()
    const { signal } = listeners
    document.addEventListener('pointermove', (event) => moveDrag(event), { signal })
    document.addEventListener('pointerup', () => finishDrag(), { signal })
    document.addEventListener('pointercancel', () => setDrag(null), { signal })
    return () => listeners.abort()
  }, [isDragging, setDrag])

  return { covered: drag?.covered, handlePointerDown }
}
