import styled from '@emotion/styled'
import type { PrimitiveAtom } from 'jotai'
import { type ReactNode, useState, type WheelEvent } from 'react'
import { type ScrollPosition, useSyncedScroll } from '@/shell/dataviews/table/useSyncedScroll'
import { borderLine, fontSize, visibleColor } from '@/ui/theme/styles'
import { planningTransition } from './planningTransition'
import { BoardScrollContext } from './useShownRange'

/** Gets the pane with the cells, once it is there, to draw what is in view. */
type RenderPane = (cells: HTMLElement | null) => ReactNode

interface BoardPanesProps {
  /** Of the workers, in pixels. */
  width: number
  /** Of the header, in pixels. */
  height: number
  scrollPositionAtom: PrimitiveAtom<ScrollPosition>
  corner: ReactNode
  renderHeader: RenderPane
  renderWorkers: RenderPane
  renderCells: RenderPane
}

/** Cells that scroll both ways, below a header and beside workers that stay in view. */
export function BoardPanes({
  width,
  height,
  scrollPositionAtom,
  corner,
  renderHeader,
  renderWorkers,
  renderCells,
}: BoardPanesProps) {
  const [header, setHeader] = useState<HTMLElement | null>(null)
  const [workers, setWorkers] = useState<HTMLElement | null>(null)
  const [cells, setCells] = useState<HTMLElement | null>(null)
  useSyncedScroll(cells, { horizontal: [header], vertical: [workers], scrollPositionAtom })
  const workersWidth = `min(${width}px, ${largestWorkersShare})`
  const scrollCells = ({ deltaX, deltaY }: WheelEvent) => cells?.scrollBy(deltaX, deltaY)
  const scrollSideways = ({ deltaX }: WheelEvent) => cells?.scrollBy(deltaX, 0)

  return (
    <BoardScrollContext value={scrollPositionAtom}>
      <Area style={{ minHeight: height + leastCellsHeight }}>
        <Corner style={{ width: workersWidth, height }}>{corner}</Corner>
        {/* before all the menus of its columns and rows, for those who come with the keyboard */}
        <CellsPane ref={setCells} style={{ left: workersWidth, top: height }}>
          {renderCells(cells)}
        </CellsPane>
        <HeaderPane ref={setHeader} style={{ left: workersWidth, height }} onWheel={scrollCells}>
          {renderHeader(cells)}
        </HeaderPane>
        {/* a finger scrolls it too; without an index it would be a stop of the Tab key */}
        <WorkersPane
          ref={setWorkers}
          tabIndex={-1}
          style={{ top: height, width: workersWidth }}
          onWheel={scrollSideways}
        >
          {renderWorkers(cells)}
        </WorkersPane>
      </Area>
    </BoardScrollContext>
  )
}

/** In pixels: where a low window, or a zoomed one, leaves less, what is around the board scrolls away. */
const leastCellsHeight = 160

/** A small phone, or large letters on any phone, would have no room for cells otherwise. */
const largestWorkersShare = '55%'

const Area = styled.div`
  position: relative;
  flex: 1 0 auto;
  overflow: hidden;
  font-size: ${fontSize(1)};
  user-select: none;
  /* who can work shows in colours, which browsers leave off paper otherwise */
  print-color-adjust: exact;

  > * {
    position: absolute;
    overflow: hidden;
  }
`

const Corner = styled.div`
  top: 0;
  left: 0;
  display: flex;
  flex-direction: column;
  overflow: hidden auto;
  ${planningTransition('width', 'height')}

  /* keeps what there is at the bottom, and all of it within reach */
  &::before {
    content: '';
    margin-top: auto;
  }
`

const HeaderPane = styled.div`
  top: 0;
  right: 0;
  ${planningTransition('left', 'height')}
`

const WorkersPane = styled.div`
  left: 0;
  bottom: 0;
  container-type: inline-size;
  overflow: hidden auto;
  scrollbar-width: none;
  border-right: ${borderLine};
  ${planningTransition('top', 'width')}
`

const CellsPane = styled.div`
  right: 0;
  bottom: 0;
  overflow: auto;
  overscroll-behavior-x: contain;
  ${planningTransition('left', 'top')}

  /* until an arrow leads to a cell, the focus shows on all of them; the grid itself is larger than its pane */
  &:has(> [role='grid']:focus-visible:not([aria-activedescendant])) {
    outline: 2px solid ${visibleColor('link')};
    outline-offset: -2px;
  }
`
