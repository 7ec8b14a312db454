import { pointerIntersection } from '@dnd-kit/collision'
import { Accessibility, defaultPreset } from '@dnd-kit/dom'
import {
  DragDropProvider,
  type DragEndEvent,
  DragOverlay,
  type DragStartEvent,
  PointerSensor,
  useDraggable,
  useDragOperation,
  useDroppable,
} from '@dnd-kit/react'
import styled from '@emotion/styled'
import { createContext, type ReactNode, useCallback, useContext, useMemo } from 'react'
import { moveListItem } from '@/ui/inputs/moveListItem'
import { ownProps, shadow, type Themed, themeColor } from '@/ui/theme/styles'
import { TableRow, type TableRowProps } from './TableRow'
import { useTableContext } from './tableContext'
import { useRowKey } from './useRowKey'

// only the handle drags, so there is no doubt about what a press on it means
const sensors = [PointerSensor.configure({ activationConstraints: () => undefined })]

/** Its texts are English, and name keys that do something else here. */
const plugins = defaultPreset.plugins.filter((plugin) => plugin !== Accessibility)

type MoveRow = (from: number, to: number) => void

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
      if (rows[to]) onReordered?.(moveListItem(rows.map(getKey), from, to))
    },
    [rows, getKey, onReordered],
  )

  function handleDragStart({ operation: { source } }: DragStartEvent) {
    // a list that draws only what is in view keeps the row that has the focus
    const handle = source && 'handle' in source ? source.handle : undefined
    if (handle instanceof HTMLElement) handle.focus({ preventScroll: true })
  }

  function handleDragEnd({ operation: { source, target }, canceled }: DragEndEvent) {
    if (canceled || !source) return
    moveRow(source.data.index, target?.data.index ?? source.data.index)
  }

  return (
    <DragDropProvider
      sensors={sensors}
      plugins={plugins}
      onDragStart={handleDragStart}
      onDragEnd={handleDragEnd}
    >
      <MoveRowContext value={moveRow}>{children}</MoveRowContext>
      <DragOverlay>
        {(source) => {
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
  const id = useRowKey()(props.row)
  const { ref: dragRef, handleRef, isDragSource } = useDraggable({ id, data: { index } })
  const { ref: dropRef, isDropTarget } = useDroppable({
    id,
    data: { index },
    collisionDetector: pointerIntersection,
  })
  const { source } = useDragOperation()
  const moveRow = useContext(MoveRowContext)
  const draggableProvided = useMemo(
    () => ({ handleRef, moveBy: (step: number) => moveRow(index, index + step) }),
    [handleRef, moveRow, index],
  )
  const attach = useCallback(
    (element: HTMLElement | null) => {
      dragRef(element)
      dropRef(element)
    },
    [dragRef, dropRef],
  )
  return (
    <Slot
      ref={attach}
      role="presentation"
      isDragged={isDragSource}
      dropSide={isDropTarget && !isDragSource ? (source?.data.index < index ? 'below' : 'above') : undefined}
    >
      <TableRow {...props} draggableProvided={draggableProvided} />
    </Slot>
  )
}

interface SlotLook {
  isDragged: boolean
  /** Where the dragged row would come. */
  dropSide?: 'above' | 'below'
}

const dropLine = ({ dropSide, theme }: SlotLook & Themed) =>
  dropSide &&
  `&::after {
    content: '';
    position: absolute;
    inset: ${dropSide === 'above' ? '-1px 0 auto' : 'auto 0 -1px'};
    z-index: 1;
    height: 3px;
    background: ${themeColor('primary')({ theme })};
  }`

const Slot = styled('div', ownProps())<SlotLook>`
  position: relative;
  opacity: ${({ isDragged }) => (isDragged ? 0.4 : 1)};
  ${dropLine}
`

const Copy = styled.div`
  border-radius: 4px;
  background: ${themeColor('windowBackground')};
  box-shadow: ${shadow('card')};
`
