import { range } from 'es-toolkit'
import { useAtomValue, useStore } from 'jotai'
import { type MouseEvent, useEffect, useEffectEvent, useLayoutEffect, useMemo, useRef } from 'react'
import { useElementRect } from '@/ui/layout/useElementRect'
import { useContextMenuAtPointer } from '@/ui/menus/useContextMenuAtPointer'
import { isClosingPress } from '@/ui/overlays/useOutsidePress'
import { type PlanningContextValue, type PlanningCursor, usePlanning } from '../board/planningContext'
import { usePlanningCellMenuItems } from '../cell/usePlanningCellMenuItems'
import { useSteadyColumns } from '../grid/useSteadyColumns'
import type { SelectionModeHolder } from './selection'
import { useToggleCellSelection } from './useToggleCellSelection'

const isSamePlace = (one: PlanningCursor | null, other: PlanningCursor | null): boolean =>
  one?.row === other?.row && one?.column === other?.column

/** The cells on the way to another, which a quick pointer skips. */
function listPassedCells(from: PlanningCursor, to: PlanningCursor): PlanningCursor[] {
  const [rows, columns] = [to.row - from.row, to.column - from.column]
  const steps = Math.max(Math.abs(rows), Math.abs(columns))
  return range(1, steps + 1).map((step) => ({
    row: from.row + Math.round((rows * step) / steps),
    column: from.column + Math.round((columns * step) / steps),
  }))
}

type Lines = Pick<PlanningContextValue, 'workers' | 'shifts'>

/** Where the worker and the shift of a cell are now; null when one of them is gone. */
function findCellAgain({ row, column }: PlanningCursor, before: Lines, now: Lines): PlanningCursor | null {
  const place = {
    row: now.workers.findIndex(({ id }) => id === before.workers[row]?.id),
    column: now.shifts.findIndex(({ id }) => id === before.shifts[column]?.id),
  }
  return place.row < 0 || place.column < 0 ? null : place
}

/** Rows glide to their new place: until then someone else is seen where a worker is already. */
function isOnGlidingRow({ target }: MouseEvent): boolean {
  const row = target instanceof Element && target.closest<HTMLElement>('[role=row]')
  return row ? Math.abs(row.offsetTop - Number.parseFloat(row.style.top)) >= 1 : false
}

/** Moves the board's cursor with the mouse, selects what is clicked or dragged over, and opens the cell menu. */
export function usePlanningGridPointer(scroller: HTMLElement | null) {
  const { rect } = useElementRect({ target: useMemo(() => ({ current: scroller }), [scroller]) })
  const { shifts, workers, sections, atoms } = usePlanning()
  const store = useStore()
  const toggleCell = useToggleCellSelection()
  const isOnMovedColumn = useSteadyColumns(scroller)
  const menu = useContextMenuAtPointer({ items: usePlanningCellMenuItems(), wide: true })
  const hasWorkerMenu = useAtomValue(atoms.showContextMenuForWorkerAtom) !== null
  const isFrozen = menu.isOpen || hasWorkerMenu

  const pointer = useRef<{ x: number; y: number } | null>(null)
  /** Where the mouse put the cursor; the keyboard may have taken it elsewhere. */
  const pointedCell = useRef<PlanningCursor | null>(null)
  const gesture = useRef<SelectionModeHolder | null>(null)

  function findPointedCell(): PlanningCursor | null {
    if (!scroller || !pointer.current) return null
    // a page that slides in, with the board on it, changes no sizes
    const { left, top } = scroller.getBoundingClientRect()
    // a press can come before the news that the board has scrolled
    const { scrollLeft, scrollTop } = scroller
    const column = (pointer.current.x - left + scrollLeft) / sections.shifts.columnWidth
    const row = (pointer.current.y - top + scrollTop) / sections.workers.rowHeight
    const cell = { row: Math.floor(row), column: Math.floor(column) }
    return workers[cell.row] && shifts[cell.column] ? cell : null
  }

  function followPointer() {
    if (!scroller || isFrozen) return
    const cursor = store.get(atoms.cursorPositionAtom)
    const cell = findPointedCell()
    pointedCell.current = isSamePlace(cursor, cell) ? cursor : cell
    if (pointedCell.current === cursor) return
    store.set(atoms.cursorPositionAtom, cell)
    const mode = gesture.current
    if (mode && cell) {
      for (const passed of cursor ? listPassedCells(cursor, cell) : [cell]) toggleCell(passed, mode)
    }
  }

  const lines = useRef<Lines>({ workers, shifts })
  /** Who chose a cell with the keyboard, or opened its menu, is still at that cell after others changed the order. */
  const followCell = useEffectEvent(() => {
    const before = lines.current
    lines.current = { workers, shifts }
    const cursor = store.get(atoms.cursorPositionAtom)
    const place = cursor && findCellAgain(cursor, before, lines.current)
    if (isSamePlace(cursor, place)) return
    // a drag would go on with someone else
    gesture.current = null
    if (cursor !== pointedCell.current || isFrozen) store.set(atoms.cursorPositionAtom, place)
  })
  // biome-ignore lint/correctness/useExhaustiveDependencies: the order has changed
  useLayoutEffect(() => followCell(), [workers, shifts])

  const followWhilePointing = useEffectEvent(() => {
    if (store.get(atoms.cursorPositionAtom) === pointedCell.current) followPointer()
  })
  // biome-ignore lint/correctness/useExhaustiveDependencies: what lies under a resting pointer has changed
  useEffect(() => followWhilePointing(), [rect, sections, shifts, workers, isFrozen])
  useEffect(() => store.sub(atoms.scrollPositionAtom, () => followWhilePointing()), [store, atoms])

  function handleMouseMove({ clientX: x, clientY: y }: MouseEvent) {
    // browsers repeat the last move when something scrolls under the pointer
    if (pointer.current?.x === x && pointer.current.y === y) return
    pointer.current = { x, y }
    followPointer()
  }

  function handleMouseLeave() {
    pointer.current = null
    followWhilePointing()
  }

  function handleMouseDown(event: MouseEvent) {
    if (event.ctrlKey || event.button === 2 || isClosingPress()) return
    pointer.current = { x: event.clientX, y: event.clientY }
    followPointer()
    if (isOnGlidingRow(event) || isOnMovedColumn(event)) return
    const mode: SelectionModeHolder = {}
    gesture.current = mode
    const cursor = store.get(atoms.cursorPositionAtom)
    if (cursor) toggleCell(cursor, mode)
    const endGesture = () => {
      gesture.current = null
    }
    window.addEventListener('mouseup', endGesture, { once: true })
  }

  return {
    eventHandlers: {
      ...menu.triggerProps,
      onMouseDown: handleMouseDown,
      onMouseMove: handleMouseMove,
      onMouseLeave: handleMouseLeave,
    },
    renderMenu: menu.renderMenu,
  }
}
