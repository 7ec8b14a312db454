/*
 * Places one worker's row at its height on the sheet and draws only the cells from the first to
 * the last shown column. Padding on the left takes the room of the columns that are skipped, so
 * the cells need no position of their own. Being memoised, a row renders again only when its props
 * or the planning context change.
 */
import { range } from 'es-toolkit'
import { memo } from 'react'
import type { PlanningWorker } from '@/domain/planning/planningWorker'
import type { BoardColumn } from '../board/boardColumns'
import { usePlanning } from '../board/planningContext'
import { PlanningGridCell } from './PlanningGridCell'
import type { DescribeCell } from './useDescribeCell'

interface PlanningGridRowProps {
  gridId: string
  worker: PlanningWorker
  row: number
  columns: readonly BoardColumn[]
  /**
   * With 10 as the first column and columns of 60 pixels, the padding is 600 and the first cell
   * drawn is that of index 10.
   */
  firstColumn: number
  /**
   * Included in the range. When no columns are shown the grid passes 0 and -1, which makes the
   * range empty.
   */
  lastColumn: number
  describeCell: DescribeCell
}

/** The cells of a worker that are in view. */
export const PlanningGridRow = memo(function PlanningGridRow({
  gridId,
  worker,
  row,
  columns,
  firstColumn,
  lastColumn,
  describeCell,
}: PlanningGridRowProps) {
  const { sections } = usePlanning()
  const { rowHeight } = sections.workers
  return (
    // biome-ignore-start lint/a11y: the grid has the focus, and a table could not be virtual both ways
    <div
      className="row"
      role="row"
      aria-rowindex={row + 1}
      style={{
        top: row * rowHeight,
        height: rowHeight,
        paddingLeft: firstColumn * sections.shifts.columnWidth,
      }}
    >
      {range(firstColumn, lastColumn + 1).map((index) => {
        const column = columns[index]
        return (
          column && (
            <PlanningGridCell
              key={column.shift.id}
              gridId={gridId}
              worker={worker}
              shift={column.shift}
              column={index}
              isOdd={column.isOdd}
              describeCell={describeCell}
            />
          )
        )
      })}
    </div>
    // biome-ignore-end lint/a11y: as above
  )
})
