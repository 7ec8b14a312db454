import { isEqual } from 'es-toolkit'
import { useStore } from 'jotai'
import { type MouseEvent, useLayoutEffect, useRef } from 'react'
import type { Shift } from '@/domain/records/shifts'
import { usePlanning } from '../board/planningContext'

/** In milliseconds: who presses this soon after seeing a change still aims at what was there before. */
const reactionTime = 350

const toId = ({ id }: Shift) => id

/**
 * Keeps the columns in view at their place when colleagues book or add shifts before them, as far as the
 * board can scroll. Returns whether a press is on a column where another shift was until just now.
 */
export function useSteadyColumns(scroller: HTMLElement | null): (press: MouseEvent) => boolean {
  const { shifts, sections, atoms } = usePlanning()
  const { columnWidth } = sections.shifts
  const store = useStore()
  const shown = useRef(shifts)
  const earlier = useRef({ shifts, left: 0, until: 0 })

  useLayoutEffect(() => {
    const before = shown.current
    shown.current = shifts
    if (!scroller || isEqual(before.map(toId), shifts.map(toId))) return
    // a board that has become narrower may have scrolled by itself
    const { left } = store.get(atoms.scrollPositionAtom)
    const change = { shifts: before, left, until: Number.POSITIVE_INFINITY }
    earlier.current = change
    requestAnimationFrame(() => {
      change.until = performance.now() + reactionTime
    })
    // at its start a board shows what comes in there
    if (left < columnWidth) return
    const columns = new Map(shifts.map(({ id }, column) => [id, column]))
    const firstInView = Math.floor(left / columnWidth)
    const kept = before.findIndex(({ id }, column) => column >= firstInView && columns.has(id))
    const moved = kept < 0 ? 0 : columns.get(before[kept]!.id)! - kept
    if (moved) scroller.scrollLeft = left + moved * columnWidth
  }, [scroller, shifts, columnWidth, store, atoms])

  return ({ clientX, timeStamp }) => {
    if (!scroller || timeStamp > earlier.current.until) return false
    const x = clientX - scroller.getBoundingClientRect().left
    const findShiftId = (list: typeof shifts, left: number) => list[Math.floor((x + left) / columnWidth)]?.id
    const shiftId = findShiftId(earlier.current.shifts, earlier.current.left)
    return shiftId !== undefined && shiftId !== findShiftId(shifts, scroller.scrollLeft)
  }
}
