import { useMemo } from 'react'
import { useShownRange } from '../board/useShownRange'
import { useRoster } from './rosterContext'
import type { RosterRow } from './rows/rosterRow'

interface PlacedRow {
  row: RosterRow
  /** In pixels. */
  top: number
}

/** The rows that are in view below the open shifts, and the height of it all. */
export function useShownRows(scroller: HTMLElement | null): { shownRows: PlacedRow[]; height: number } {
  const { workers, sections } = useRoster()
  const { rowHeight } = sections.openShifts
  const { heights, placedRows, height } = useMemo(() => {
    let height = rowHeight
    const placedRows = workers.map((row) => {
      const top = height
      height += row.rowHeight
      return { row, top }
    })
    return { heights: [rowHeight, ...workers.map((row) => row.rowHeight)], placedRows, height }
  }, [workers, rowHeight])
  // the open shifts are the first line
  const shownLines = useShownRange({ scroller, count: heights.length, size: heights })
  return { shownRows: shownLines.flatMap((line) => placedRows[line - 1] ?? []), height }
}
