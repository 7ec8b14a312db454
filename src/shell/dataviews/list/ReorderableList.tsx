/*
 * Shows cards whose order the user changes, by dragging a handle or by pressing keys on it. Items
 * and children are first joined into one sequence of rows, each with an id. Both ways of moving
 * end in the same function, which hands the ids in their new order to the parent and keeps no
 * order itself. The cards therefore move only once the parent renders the list in that order;
 * after that render the handle at the row's new place gets the focus.
 */
import { DragDropProvider, type DragEndEvent } from '@dnd-kit/react'
import styled from '@emotion/styled'
import { Children, isValidElement, type ReactNode, useContext, useLayoutEffect, useMemo, useRef } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { moveListItem } from '@/ui/inputs/lists/moveListItem'
import { dragByHandle, type ReorderLook, useReorderableRow } from '@/ui/lists/reordering'
import type { SelectionKey } from '@/ui/selection/selectionRules'
import {
  ownProps,
  radius,
  readableColor,
  space,
  type Themed,
  themeColor,
  visibleColor,
} from '@/ui/theme/styles'
import { handleMoveKeys } from '../handleMoveKeys'
import { CardList, type CardListProps, CardOfItem, getCardKey } from './CardList'
import { CardListContext } from './cardListContext'

export interface ReorderableListProps extends Omit<CardListProps, 'virtualize'> {
  /** Gets the ids of all rows in their new order. */
  onReordered?: (ids: SelectionKey[]) => void
}

interface Row {
  id: SelectionKey
  isLocked?: boolean
  content: ReactNode
}

/**
 * Text and other children that are no elements have no props to read, and an `id` that is neither
 * text nor a number doesn't count.
 */
function readId(child: ReactNode): SelectionKey | undefined {
  if (!isValidElement<{ id?: unknown }>(child)) return undefined
  const { id } = child.props
  return typeof id === 'string' || typeof id === 'number' ? id : undefined
}

/**
 * Items come before children. A child without an id is named by its place, such as `child-0`, so
 * that name stays with the place and not with the child when the order changes.
 */
const listRows = ({ items = [], children }: CardListProps): Row[] => [
  ...items.map((item, index) => ({
    id: item.id ?? getCardKey(item, index),
    isLocked: item.locked,
    content: <CardOfItem item={item} />,
  })),
  ...Children.toArray(children).map((content, index) => ({
    id: readId(content) ?? `child-${index}`,
    content,
  })),
]

/** Cards, or other elements, whose order the user decides. */
export function ReorderableList({ items, children, onReordered, ...list }: ReorderableListProps) {
  const rows = listRows({ items, children })
  const movedId = useRef<SelectionKey>(undefined)
  const frame = useRef<HTMLDivElement>(null)

  // the row that was moved by key keeps the focus, for the next step
  useLayoutEffect(() => {
    // The effect has no dependencies and so runs after every render; this leaves at once unless a
    // move came before it.
    if (movedId.current === undefined) return
    const index = rows.findIndex(({ id }) => id === movedId.current)
    frame.current?.querySelector<HTMLElement>(`[data-handle="${index}"]`)?.focus()
    // Without this every later render would pull the focus back to the handle.
    movedId.current = undefined
  })

  function move(from: number, to: number) {
    // Steps past either end stop here: with three rows, both -1 and 3 find no row, and the parent
    // hears nothing.
    if (!rows[to]) return
    movedId.current = rows[from]?.id
    onReordered?.(
      moveListItem(
        rows.map(({ id }) => id),
        from,
        to,
      ),
    )
  }

  // A drop outside the rows has no target and changes nothing.
  function handleDragEnd({ operation: { source, target }, canceled }: DragEndEvent) {
    if (!canceled && source && target) move(source.data.index, target.data.index)
  }

  return (
    <DragDropProvider {...dragByHandle} onDragEnd={handleDragEnd}>
      <div ref={frame}>
        <CardList {...list}>
          {rows.map((row, index) => (
            <ReorderableRow key={row.id} row={row} index={index} onMove={move} />
          ))}
        </CardList>
      </div>
    </DragDropProvider>
  )
}

interface ReorderableRowProps {
  row: Row
  index: number
  onMove: (from: number, to: number) => void
}

function ReorderableRow({ row: { id, isLocked = false, content }, index, onMove }: ReorderableRowProps) {
  const { t } = useI18n('components.table')
  const { attach, handleRef, look } = useReorderableRow({ id, index, isLocked })
  const list = useContext(CardListContext)
  // The same object as long as the list's context is the same, so that cards reading it don't
  // render again with each row.
  const inItem = useMemo(() => list && { ...list, isInItem: true }, [list])

  return (
    <Slot ref={attach} role="listitem" data-row {...look}>
      {isLocked ? (
        <Lock>
          <IconGlyph icon="lock" />
        </Lock>
      ) : (
        <Handle
          ref={handleRef}
          type="button"
          data-handle={index}
          aria-label={t('move-row', { position: index + 1 })}
          onKeyDown={(event) => handleMoveKeys(event, (step) => onMove(index, index + step))}
        >
          <IconGlyph icon="grip-dots-vertical" size="lg" />
        </Handle>
      )}
      <Content>
        <CardListContext value={inItem}>{content}</CardListContext>
      </Content>
    </Slot>
  )
}

/**
 * A shadow takes no room, so the rows stay where they are while the line shows: -3px puts it above
 * the row, 3px below.
 */
const dropLine = ({ dropSide, theme }: ReorderLook & Themed) =>
  dropSide && `box-shadow: 0 ${dropSide === 'above' ? -3 : 3}px ${themeColor('primary')({ theme })};`

const Slot = styled('div', ownProps())<ReorderLook>`
  display: flex;
  border-radius: ${radius()};
  ${({ isDragged, theme }) => isDragged && `background: ${themeColor('windowBackground')({ theme })}; opacity: 0.9;`}
  ${dropLine}
`

const Content = styled.div`
  flex: 1 1 auto;
  min-width: 0;
`

const Lock = styled.span`
  flex: none;
  display: flex;
  align-items: center;
  justify-content: center;
  width: 2.25rem;
  color: ${readableColor('muted')};
`

/**
 * Takes over the width of the lock, so that the content of locked and movable rows lines up.
 * Without `touch-action: none` a touch on the handle could scroll the page instead of dragging the
 * row.
 */
const Handle = styled(Lock.withComponent('button'))`
  padding: ${space(0)};
  border: none;
  border-radius: ${radius('small')};
  background: none;
  cursor: grab;
  touch-action: none;

  &:focus-visible {
    outline: 2px solid ${visibleColor('link')};
    outline-offset: -2px;
  }
`
