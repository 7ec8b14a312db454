import { clamp } from 'es-toolkit'
import { useStore } from 'jotai'
import type { KeyboardEvent } from 'react'
import { type PlanningCursor, usePlanning } from '../board/planningContext'
import { useToggleCellSelection } from '../selection/useToggleCellSelection'
import { arrowSteps } from './arrowSteps'

/** How far to scroll to bring a stretch into view. */
export const getDistance = (start: number, size: number, viewStart: number, viewSize: number): number =>
  Math.min(start - viewStart, 0) || Math.max(start + size - viewStart - viewSize, 0)

/** The arrows go from cell to cell, space selects, enter opens the menu and escape leaves the cells. */
export function useGridKeys(scroller: HTMLElement | null): (event: KeyboardEvent) => void {
  const { workers, shifts, sections, atoms } = usePlanning()
  const { columnWidth } = sections.shifts
  const { rowHeight } = sections.workers
  const toggleCell = useToggleCellSelection()
  const store = useStore()

  /** Without a cursor the first cell in view is where the arrows begin. */
  function findNext(cursor: PlanningCursor | null, step: PlanningCursor): PlanningCursor {
    const next = cursor
      ? { row: cursor.row + step.row, column: cursor.column + step.column }
      : {
          row: Math.ceil((scroller?.scrollTop ?? 0) / rowHeight),
          column: Math.ceil((scroller?.scrollLeft ?? 0) / columnWidth),
        }
    return {
      row: clamp(next.row, 0, workers.length - 1),
      column: clamp(next.column, 0, shifts.length - 1),
    }
  }

  function showCell({ row, column }: PlanningCursor) {
    if (!scroller) return
    const { scrollLeft, clientWidth, scrollTop, clientHeight } = scroller
    scroller.scrollBy(
      getDistance(column * columnWidth, columnWidth, scrollLeft, clientWidth),
      getDistance(row * rowHeight, rowHeight, scrollTop, clientHeight),
    )
  }

  /** The menu opens beside the cell, as if the pointer were there. */
  function openMenu(grid: Element, { row, column }: PlanningCursor) {
    const { left, top } = grid.getBoundingClientRect()
    const clientX = left + (column + 0.5) * columnWidth
    const clientY = top + (row + 0.5) * rowHeight
    grid.dispatchEvent(new MouseEvent('contextmenu', { bubbles: true, cancelable: true, clientX, clientY }))
  }

  return (event) => {
    if (!workers.length || !shifts.length) return
    const cursor = store.get(atoms.cursorPositionAtom)
    const step = arrowSteps[event.key]
    if (step) {
      const next = findNext(cursor, step)
      store.set(atoms.cursorPositionAtom, next)
      showCell(next)
    } else if (!cursor) return
    else if (event.key === ' ') toggleCell(cursor, {})
    else if (event.key === 'Enter') openMenu(event.currentTarget, cursor)
    else if (event.key === 'Escape') store.set(atoms.cursorPositionAtom, null)
    else return
    event.preventDefault()
  }
}
