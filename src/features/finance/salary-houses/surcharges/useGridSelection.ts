/*
 * Turns pointer and key events into one area of days and hours. The state is a start corner and a
 * cursor: the area spans the two, and a start being set is what counts as selecting. From then on
 * the window's listeners move the cursor and the grid's own handlers stand back. Release or a
 * second Enter ends in selectTo, the one place that calls onSelect.
 */
import {
  type FocusEvent,
  type KeyboardEvent,
  type PointerEvent,
  type RefObject,
  useEffect,
  useEffectEvent,
  useState,
} from 'react'
import { findGridPoint, type GridArea, type GridPoint, moveGridPoint, spanGridArea } from './weekGrid'

interface GridSelectionOptions {
  /** The element that the days lie in. */
  days: RefObject<HTMLElement | null>
  stepMinutes: number
  onSelect: (area: GridArea) => void
}

/** Where the keyboard starts: Monday morning. */
const firstPoint: GridPoint = { minutes: 8 * 60, row: 0 }

const isOverBlock = ({ target }: { target: EventTarget }) =>
  target instanceof Element && target.closest('button') !== null

/** Selects days and hours: by dragging, or with the arrows between two presses of Enter. */
export function useGridSelection({ days, stepMinutes, onSelect }: GridSelectionOptions) {
  const [cursor, setCursor] = useState<GridPoint & { byKey?: boolean }>()
  const [start, setStart] = useState<GridPoint>()
  const isSelecting = start !== undefined

  // Measures the element at each event, so scrolling does no harm. Undefined means too far away,
  // or nothing mounted yet.
  const locate = (event: Pick<MouseEvent, 'clientX' | 'clientY'>) =>
    days.current ? findGridPoint(event, days.current.getBoundingClientRect(), stepMinutes) : undefined

  function stop() {
    setStart(undefined)
    setCursor(undefined)
  }

  // A press and release at 600 minutes spans 600 to 600: the start is cleared, but nothing is
  // selected.
  function selectTo(end: GridPoint) {
    if (!start) return
    const area = spanGridArea(start, end)
    setStart(undefined)
    if (area.untilMinutes > area.fromMinutes) onSelect(area)
  }

  // Effect events read the latest start, so the listeners needn't be added again at each move.
  const follow = useEffectEvent((event: globalThis.PointerEvent) => setCursor(locate(event)))
  const release = useEffectEvent((event: globalThis.PointerEvent) => {
    const end = locate(event)
    if (end) selectTo(end)
    // a mouse may come back to finish; a finger that is lifted is gone
    if (event.pointerType !== 'mouse') stop()
  })
  const cancel = useEffectEvent(stop)
  useEffect(() => {
    if (!isSelecting) return
    const listening = new AbortController()
    const { signal } = listening
    window.addEventListener('pointermove', (event) => follow(event), { signal })
    window.addEventListener('pointerup', (event) => release(event), { signal })
    // the finger scrolls the page
    window.addEventListener('pointercancel', () => cancel(), { signal })
    return () => listening.abort()
  }, [isSelecting])

  // Keys without a use here return before preventDefault, so Tab still leaves the grid.
  function handleKeyDown(event: KeyboardEvent) {
    const point = cursor ?? firstPoint
    const next = moveGridPoint(point, event.key, stepMinutes)
    if (next) setCursor({ ...next, byKey: true })
    else if (event.key === 'Escape' && isSelecting) setStart(undefined)
    else if (event.key !== 'Enter' && event.key !== ' ') return
    else if (isSelecting) selectTo(point)
    else {
      // The selection needs both points, and there may be no cursor yet.
      setCursor(point)
      setStart(point)
    }
    event.preventDefault()
    // the page has keys of its own
    event.stopPropagation()
  }

  return {
    cursor,
    selection: start && cursor && spanGridArea(start, cursor),
    gridHandlers: {
      onPointerMove: (event: PointerEvent) =>
        isSelecting || setCursor(isOverBlock(event) ? undefined : locate(event)),
      onPointerLeave: () => isSelecting || setCursor(undefined),
    },
    surfaceHandlers: {
      onPointerDown(event: PointerEvent) {
        // A mouse let go too far away is still selecting; pressing again must keep its first
        // corner.
        if (event.button === 0 && !isSelecting) setStart(locate(event))
      },
      onKeyDown: handleKeyDown,
      onFocus: (event: FocusEvent) =>
        event.currentTarget.matches(':focus-visible') && setCursor(cursor ?? firstPoint),
      onBlur: stop,
    },
  }
}
