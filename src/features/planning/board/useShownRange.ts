import { clamp, range } from 'es-toolkit'
import { atom, type PrimitiveAtom, useStore } from 'jotai'
import { createContext, useCallback, useContext, useMemo, useSyncExternalStore } from 'react'
import type { ScrollPosition } from '@/shell/dataviews/table/useSyncedScroll'
import { useIsPrinting } from '@/ui/layout/printing'
import { useElementSize } from '@/ui/layout/useElementSize'

/** How far the cells of the board around a pane are scrolled. */
export const BoardScrollContext = createContext<PrimitiveAtom<ScrollPosition>>(atom({ left: 0, top: 0 }))

interface BoardLines {
  /** The pane that the user scrolls. */
  scroller: HTMLElement | null
  count: number
  /** Of every row or column, or of each, in pixels. */
  size: number | readonly number[]
  horizontal?: boolean
}

/** Those beyond the edges that are drawn already. */
const reserve = 4

function findLine(offset: number, size: BoardLines['size']): number {
  if (typeof size === 'number') return Math.floor(offset / size)
  let end = 0
  const line = size.findIndex((each) => {
    end += each
    return end > offset
  })
  return line < 0 ? size.length - 1 : line
}

/**
 * The positions of the rows, or of the columns, that are in view or about to come into it. All panes of a
 * board hear of a new position together and are drawn at once, before the browser paints.
 */
export function useShownRange({ scroller, count, size, horizontal = false }: BoardLines): number[] {
  const store = useStore()
  const positionAtom = useContext(BoardScrollContext)
  const target = useMemo(() => ({ current: scroller }), [scroller])
  const { size: view = { width: 0, height: 0 } } = useElementSize({ target, width: 800, height: 600 })
  // paper is as long as the board, and no wider than the window
  const isWhole = useIsPrinting() && !horizontal

  const subscribe = useCallback(
    (listener: () => void) => store.sub(positionAtom, listener),
    [store, positionAtom],
  )
  const getEnds = () => {
    if (isWhole) return `0 ${count}`
    const { left, top } = store.get(positionAtom)
    const [start, length] = horizontal ? [left, view.width] : [top, view.height]
    const first = findLine(start, size) - reserve
    const last = findLine(start + length, size) + reserve
    return `${clamp(first, 0, count)} ${clamp(last + 1, 0, count)}`
  }
  const ends = useSyncExternalStore(subscribe, getEnds)
  return useMemo(() => {
    const [first = 0, end = 0] = ends.split(' ').map(Number)
    return range(first, end)
  }, [ends])
}
