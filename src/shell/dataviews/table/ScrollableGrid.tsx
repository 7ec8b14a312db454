import styled from '@emotion/styled'
import { useVirtualizer } from '@tanstack/react-virtual'
import { type ComponentType, type ReactNode, useState, type WheelEvent } from 'react'
import { isObject } from '@/core/util/isObject'
import { readLetterScale } from '@/ui/layout/letterScale'
import { handleRowKeys } from '@/ui/lists/rowKeys'
import { borderLine, fontSize, ownProps, space, surfaceBackground } from '@/ui/theme/styles'
import { useSyncedScroll } from './useSyncedScroll'

interface ScrollableGridProps<Column, Row> {
  /** Above the headers of the rows. */
  corner?: ReactNode
  columns: readonly Column[]
  rows: readonly Row[]
  ColumnHeader: ComponentType<{ column: Column; columnIndex: number }>
  RowHeader: ComponentType<{ row: Row; rowIndex: number }>
  Cell: ComponentType<{ column: Column; row: Row; columnIndex: number; rowIndex: number }>
  /** In pixels, for letters of the usual size, as the other sizes. */
  columnWidth: number
  rowHeight: number
  columnHeaderHeight?: number
  rowHeaderWidth?: number
  /** Draws only the cells in view. */
  virtualized?: boolean
  /** The cells bring their own padding. */
  unpadded?: boolean
}

type Key = string | number

const isKey = (value: unknown): value is Key => typeof value === 'string' || typeof value === 'number'

function getGridItemKey(item: unknown, position: number): Key {
  const { id, key } = isObject(item) ? item : {}
  return [item, id, key].find(isKey) ?? position
}

/** Cells that scroll both ways, below the headers of their columns and beside those of their rows. */
export function ScrollableGrid<Column, Row>({
  corner,
  columns,
  rows,
  ColumnHeader,
  RowHeader,
  Cell,
  columnHeaderHeight = 70,
  rowHeaderWidth = 200,
  virtualized = false,
  unpadded = false,
  ...sizes
}: ScrollableGridProps<Column, Row>) {
  const [letterScale] = useState(readLetterScale)
  const columnWidth = sizes.columnWidth * letterScale
  const rowHeight = sizes.rowHeight * letterScale
  const [header, setHeader] = useState<HTMLElement | null>(null)
  const [side, setSide] = useState<HTMLElement | null>(null)
  const [cells, setCells] = useState<HTMLElement | null>(null)
  useSyncedScroll(cells, { horizontal: [header], vertical: [side] })
  const scrollCells = ({ deltaX, deltaY }: WheelEvent) => cells?.scrollBy(deltaX, deltaY)
  const scrollSideways = ({ deltaX }: WheelEvent) => cells?.scrollBy(deltaX, 0)

  const inView = {
    getScrollElement: () => cells,
    overscan: virtualized ? 2 : Math.max(rows.length, columns.length),
  }
  const shownRows = useVirtualizer({ ...inView, count: rows.length, estimateSize: () => rowHeight })
  const shownColumns = useVirtualizer({
    ...inView,
    count: columns.length,
    estimateSize: () => columnWidth,
    horizontal: true,
  })
  const columnItems = shownColumns.getVirtualItems()

  return (
    <Frame
      style={{
        gridTemplate: `${columnHeaderHeight / 16}rem minmax(0, 1fr) / min(${rowHeaderWidth / 16}rem, 50%) minmax(0, 1fr)`,
      }}
    >
      <CellBox>{corner}</CellBox>
      <HeaderPane ref={setHeader} onWheel={scrollCells}>
        {columns.map((column, columnIndex) => (
          <CellBox key={getGridItemKey(column, columnIndex)} style={{ width: columnWidth }}>
            <ColumnHeader column={column} columnIndex={columnIndex} />
          </CellBox>
        ))}
        <ScrollbarRoom />
      </HeaderPane>
      {/* a finger scrolls it too; without an index it would be a stop of the Tab key */}
      <SidePane ref={setSide} tabIndex={-1} onWheel={scrollSideways}>
        {rows.map((row, rowIndex) => (
          <Line key={getGridItemKey(row, rowIndex)} isOdd={rowIndex % 2 === 1} style={{ height: rowHeight }}>
            <CellBox style={{ width: '100%' }}>
              <RowHeader row={row} rowIndex={rowIndex} />
            </CellBox>
          </Line>
        ))}
      </SidePane>
      <CellsPane ref={setCells} onKeyDown={handleRowKeys}>
        <Sheet style={{ width: columns.length * columnWidth, height: rows.length * rowHeight }}>
          {shownRows.getVirtualItems().map(({ index: rowIndex, start }) => (
            <Line
              key={getGridItemKey(rows[rowIndex], rowIndex)}
              isOdd={rowIndex % 2 === 1}
              style={{ top: start, height: rowHeight, paddingLeft: columnItems[0]?.start }}
            >
              {columnItems.map(({ index: columnIndex }) => (
                <CellBox
                  key={getGridItemKey(columns[columnIndex], columnIndex)}
                  unpadded={unpadded}
                  style={{ width: columnWidth }}
                >
                  <Cell
                    column={columns[columnIndex]!}
                    row={rows[rowIndex]!}
                    columnIndex={columnIndex}
                    rowIndex={rowIndex}
                  />
                </CellBox>
              ))}
            </Line>
          ))}
        </Sheet>
      </CellsPane>
    </Frame>
  )
}

const Frame = styled.div`
  flex: 1 1 auto;
  display: grid;
  min-height: 0;
  min-width: 0;
  font-size: ${fontSize(2)};
`

const HeaderPane = styled.div`
  display: flex;
  overflow: hidden;
  border-bottom: ${borderLine};
`

const SidePane = styled.div`
  overflow: hidden auto;
  scrollbar-width: none;
  border-right: ${borderLine};
`

const CellsPane = styled.div`
  overflow: auto;
  overscroll-behavior-x: contain;
`

const Sheet = styled.div`
  position: relative;

  > * {
    position: absolute;
    width: 100%;
  }
`

/** The cells scroll further by the width of their scrollbar. */
const ScrollbarRoom = styled.div`
  flex: none;
  width: 40px;
`

const Line = styled('div', ownProps())<{ isOdd: boolean }>`
  display: flex;
  background: ${({ isOdd, theme }) => (isOdd ? surfaceBackground('OddItem')({ theme }) : 'none')};
`

const CellBox = styled('div', ownProps())<{ unpadded?: boolean }>`
  flex: none;
  display: flex;
  flex-direction: column;
  justify-content: center;
  min-width: 0;
  padding: ${({ unpadded, theme }) => (unpadded ? 0 : space(1, 2)({ theme }))};
  overflow: hidden;
`
