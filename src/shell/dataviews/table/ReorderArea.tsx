/*
 * Lets table rows be moved by dragging their handle or step by step, and reports the keys in their
 * new order. Both ways end in one moveRow function, which the area shares with its rows through a
 * context. No order is kept here: the rows stay as they are until the parent passes them in
 * another order.
 */
import { DragDropProvider, type DragEndEvent, DragOverlay, type DragStartEvent } from '@dnd-kit/react'
import styled from '@emotion/styled'
import { createContext, type ReactNode, useCallback, useContext, useMemo } from 'react'
import { moveListItem } from '@/ui/inputs/lists/moveListItem'
import { dragByHandle, type ReorderLook, useReorderableRow } from '@/ui/lists/reordering'
import { ownProps, shadow, type Themed, themeColor } from '@/ui/theme/styles'
import { TableRow, type TableRowProps } from './TableRow'
import { useTableContext } from './tableContext'
import { useRowKey } from './useRowKey'

/**
 * Both are indexes in the rows as they now stand.
 */
type MoveRow = (from: number, to: number) => void

/**
 * Outside a ReorderArea a row can still be drawn, but moving it does nothing.
 */
const MoveRowContext = createContext<MoveRow>(() => {})

interface ReorderAreaProps {
  rows: readonly object[]
  children: ReactNode
}

/** Lets the rows in it be moved, and tells the page of the new order. */
export function ReorderArea({ rows, children }: ReorderAreaProps) {
  const { onReordered } = useTableContext()
  const getKey = useRowKey()
  const moveRow = useCallback<MoveRow>(
    (from, to) => {
      // A step beyond either end finds no row and is dropped: -1 above the first, 4 below the last
      // of four.
      if (rows[to]) onReordered?.(moveListItem(rows.map(getKey), from, to))
    },
    [rows, getKey, onReordered],
  )

  function handleDragStart({ operation: { source } }: DragStartEvent) {
    // a list that draws only what is in view keeps the row that has the focus
    const handle = source && 'handle' in source ? source.handle : undefined
    // Without preventScroll the browser could scroll the list just as the drag begins.
    if (handle instanceof HTMLElement) handle.focus({ preventScroll: true })
  }

  function handleDragEnd({ operation: { source, target }, canceled }: DragEndEvent) {
    if (canceled || !source) return
    // Dropped on no target, the row counts as staying at its own index.
    moveRow(source.data.index, target?.data.index ?? source.data.index)
  }

  return (
    <DragDropProvider {...dragByHandle} onDragStart={handleDragStart} onDragEnd={handleDragEnd}>
      <MoveRowContext value={moveRow}>{children}</MoveRowContext>
      <DragOverlay>
        {(source) => {
          // The list may have become shorter during the drag; then there is no copy to draw. It is
          // a plain TableRow, so it doesn't register as a second draggable one.
          const row = rows[source.data.index]
          return (
            row && (
              <Copy aria-hidden>
                <TableRow row={row} index={source.data.index} isDragging />
              </Copy>
            )
          )
        }}
      </DragOverlay>
    </DragDropProvider>
  )
}

/** A row that its handle moves. */
export function DraggableRow(props: TableRowProps) {
  const { index } = props
  // The id comes from the record, not from its place, so it stays with the row when the order
  // changes.
  const id = useRowKey()(props.row)
  const { attach, handleRef, look } = useReorderableRow({ id, index })
  const moveRow = useContext(MoveRowContext)
  // Made anew only when the handle, the move or the index changes. At index 2, moveBy(-1) asks for
  // a move from 2 to 1.
  const draggableProvided = useMemo(
    () => ({ handleRef, moveBy: (step: number) => moveRow(index, index + step) }),
    [handleRef, moveRow, index],
  )
  // The presentation role keeps this extra element from standing between the table and its row for
  // screen readers.
  return (
    <Slot ref={attach} role="presentation" {...look}>
      <TableRow {...props} draggableProvided={draggableProvided} />
    </Slot>
  )
}

/**
 * The line is 3px high and starts 1px outside the row, so it lies across the border between two
 * rows.
 */
const dropLine = ({ dropSide, theme }: ReorderLook & Themed) =>
  dropSide &&
  `&::after {
    content: '';
    position: absolute;
    inset: ${dropSide === 'above' ? '-1px 0 auto' : 'auto 0 -1px'};
    z-index: 1;
    height: 3px;
    background: ${themeColor('primary')({ theme })};
  }`

const Slot = styled('div', ownProps())<ReorderLook>`
  position: relative;
  opacity: ${({ isDragged }) => (isDragged ? 0.4 : 1)};
  ${dropLine}
`

const Copy = styled.div`
  border-radius: 4px;
  background: ${themeColor('windowBackground')};
  box-shadow: ${shadow('card')};
`
