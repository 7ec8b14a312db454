/*
 * Draws the board as a sheet of its full size in which only the rows and columns in view have
 * elements. The shown ranges follow the scroller, and each row gets the first and last column to
 * draw. The sheet itself takes the focus, the keys and the pointer events, and the shared cursor
 * tells which cell is active. The highlight lies over the rows as an element of its own.
 */
import styled from '@emotion/styled'
import { type MouseEvent, useId, useMemo } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useLongPressMenu } from '@/ui/menus/useLongPressMenu'
import { themeColor } from '@/ui/theme/styles'
import { listBoardColumns } from '../board/boardColumns'
import { usePlanning } from '../board/planningContext'
import { useShownRange } from '../board/useShownRange'
import { usePlanningCursor } from '../cell/usePlanningCursor'
import { usePlanningGridPointer } from '../selection/usePlanningGridPointer'
import { cellStyles } from './cellStyles'
import { PlanningCursorHighlight } from './PlanningCursorHighlight'
import { PlanningGridRow } from './PlanningGridRow'
import { toCellId } from './toCellId'
import { useDescribeCell } from './useDescribeCell'
import { useGridKeys } from './useGridKeys'
import { useShowAddedWorker } from './useShowAddedWorker'
import { useStartAtDate } from './useStartAtDate'

interface PlanningGridProps {
  /** The pane around the grid, which scrolls. */
  scroller: HTMLElement | null
}

/** The cells in view, one for each worker and shift. */
export function PlanningGrid({ scroller }: PlanningGridProps) {
  const id = useId()
  const t = useBundleTranslator('modules.planning.grid')
  const { shifts, workers, sections } = usePlanning()
  const { columnWidth } = sections.shifts
  const { rowHeight } = sections.workers
  // Rows are memoised and take this list as a prop. A new list on each render would draw them all
  // again whenever the cursor moves, as that renders this component.
  const columns = useMemo(() => listBoardColumns(shifts), [shifts])
  const shownRows = useShownRange({ scroller, count: workers.length, size: rowHeight })
  const shownColumns = useShownRange({ scroller, count: shifts.length, size: columnWidth, horizontal: true })
  const { eventHandlers, renderMenu } = usePlanningGridPointer(scroller)
  const longPress = useLongPressMenu()
  const handleKeyDown = useGridKeys(scroller)
  const describeCell = useDescribeCell()
  const cursor = usePlanningCursor()
  useStartAtDate(scroller)
  useShowAddedWorker(scroller)

  /** A finger has not moved there before. */
  function pointAtMenu(event: MouseEvent) {
    // The prop on the sheet comes after the spread of longPress and so replaces its handler of the
    // same name, which is why that one is called here.
    longPress.onContextMenuCapture()
    // The capture phase comes before the bubbling one, so the position is passed on before a
    // context menu handler that bubbles gets the event.
    eventHandlers.onMouseMove(event)
  }

  // The ARIA counts and the size of the sheet cover the whole board, since most of it may have no
  // elements: 40 shifts of 60 pixels make it 2400 wide, which gives the scroller its full range.
  // The active cell is named by the same toCellId that the cells use for their id, and the two
  // have to match.
  return (
    <>
      <Sheet
        role="grid"
        tabIndex={0}
        aria-label={t('label')}
        aria-multiselectable
        aria-rowcount={workers.length}
        aria-colcount={shifts.length}
        aria-activedescendant={cursor ? toCellId(id, workers[cursor.row], shifts[cursor.column]) : undefined}
        style={{ width: shifts.length * columnWidth, height: workers.length * rowHeight }}
        {...eventHandlers}
        {...longPress}
        onContextMenuCapture={pointAtMenu}
        onKeyDown={handleKeyDown}
      >
        {shownRows.map((row) => {
          // An index without a worker draws nothing. The key is the worker's id, so a row keeps
          // its elements when the worker moves to another index.
          const worker = workers[row]
          return (
            worker && (
              <PlanningGridRow
                key={worker.id}
                gridId={id}
                worker={worker}
                row={row}
                columns={columns}
                firstColumn={shownColumns[0] ?? 0}
                lastColumn={shownColumns.at(-1) ?? -1}
                describeCell={describeCell}
              />
            )
          )
        })}
        <PlanningCursorHighlight />
      </Sheet>
      {renderMenu()}
    </>
  )
}

/**
 * Positioned, so that what is placed inside it counts from the corner of the board and scrolls
 * along.
 */
const Sheet = styled.div`
  position: relative;
  min-width: 100%;
  overflow: hidden;
  outline: none;
  cursor: default;

  &:focus-visible .cursor {
    box-shadow: inset 0 0 0 2px ${themeColor('link')};
  }

  ${cellStyles}
`
