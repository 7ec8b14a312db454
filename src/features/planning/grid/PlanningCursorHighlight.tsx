/*
 * Draws a single box that is shifted to the cursor, so the cells need not know where the cursor
 * is.
 */
import { usePlanning } from '../board/planningContext'
import { usePlanningCursor } from '../cell/usePlanningCursor'

/** Marks the cell that the user is at. */
export function PlanningCursorHighlight() {
  // With columns of 60 and rows of 30 pixels, column 3 and row 2 give a shift of 180 by 61 and a
  // height of 29: the box leaves the top pixel of the row free.
  const { columnWidth } = usePlanning().sections.shifts
  const { rowHeight } = usePlanning().sections.workers
  const cursor = usePlanningCursor()
  if (!cursor) return null
  return (
    <div
      className="cursor"
      style={{
        width: columnWidth,
        height: rowHeight - 1,
        transform: `translate(${columnWidth * cursor.column}px, ${rowHeight * cursor.row + 1}px)`,
      }}
    />
  )
}
