import { type RefObject, useLayoutEffect, useRef, useState } from 'react'
import type { CellSize } from '../context'

interface Room {
  viewWidth: number
  viewHeight: number
  columns: number
  rows: number
}

/** Where the days begin: right of the week numbers, below the heads. */
interface Corner {
  left: number
  top: number
}

/** Divides the room that a calendar has over its days. The reference is for the table's body. */
export function useCellSize({ viewWidth, viewHeight, columns, rows }: Room): {
  bodyRef: RefObject<HTMLTableSectionElement | null>
  corner: Corner
  cellSize: CellSize
} {
  const bodyRef = useRef<HTMLTableSectionElement>(null)
  const [corner, setCorner] = useState<Corner>()
  // before it is painted: the heads may have changed
  useLayoutEffect(() => {
    const firstDay = bodyRef.current?.querySelector<HTMLElement>('[data-day]')
    if (!firstDay) return
    const left = firstDay.offsetLeft
    const top = firstDay.offsetTop + (bodyRef.current?.closest('table')?.offsetTop ?? 0)
    setCorner((known) => (known?.left === left && known.top === top ? known : { left, top }))
  })
  return {
    bodyRef,
    corner: corner ?? { left: 0, top: 0 },
    cellSize: corner
      ? {
          width: Math.max(0, Math.floor((viewWidth - corner.left) / columns)),
          height: Math.max(0, Math.floor((viewHeight - corner.top) / rows)),
        }
      : { width: 100, height: 100 },
  }
}
