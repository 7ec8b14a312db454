import styled from '@emotion/styled'
import { Children, memo, type ReactNode, type RefObject, useMemo, useState } from 'react'
import { growsOnPaper } from '@/ui/layout/printing'
import { handleRowKeys } from '@/ui/lists/rowKeys'
import { VirtualRows } from '@/ui/lists/VirtualRows'
import { NoContent } from '@/ui/primitives/notices/NoContent'
import type { SelectionKey } from '@/ui/selection/selectionRules'
import { ownProps, type SpaceProps, spaceProp } from '@/ui/theme/styles'
import { useTopOfNewPage } from '../useTopOfNewPage'
import { CardListItem, type CardListItemProps } from './CardListItem'
import { CardListContext, type CardListContextValue } from './cardListContext'

export interface Card extends CardListItemProps {
  id?: SelectionKey
  key?: SelectionKey
  /** Can't be dragged in a list that can be reordered. */
  locked?: boolean
  /** Gives the rest of the card once it is drawn: of a long list most cards never are. */
  fill?: () => CardListItemProps
}

export interface CardListProps extends SpaceProps, Partial<Omit<CardListContextValue, 'isInItem'>> {
  items?: readonly Card[]
  /** Fills the height there is and draws only the cards in view: for long lists. */
  virtualize?: boolean
  /** Of a long list that is shown again at the same place: how far it was scrolled. */
  leftAt?: RefObject<number>
  /** Shows in place of cards when there are none. */
  noContentMessage?: ReactNode
  /** After the items. */
  children?: ReactNode
}

const noItems: readonly Card[] = []

export const getCardKey = ({ key, id }: Card, index: number): SelectionKey => key ?? id ?? index

/** Drawn anew only for another item: not for each card that scrolls into view. */
export const CardOfItem = memo(function CardOfItem({ item }: { item: Card }) {
  const { id: _id, key: _key, locked: _locked, fill, ...card } = item
  return <CardListItem {...card} {...fill?.()} />
})

/** Records as cards below each other. */
export function CardList({ items = noItems, virtualize = false, leftAt, children, ...props }: CardListProps) {
  const { enableSelection = false, selectionAs, noContentMessage, ...room } = props
  const [scroller, setScroller] = useState<HTMLElement | null>(null)
  useTopOfNewPage(scroller)
  const context = useMemo(() => ({ enableSelection, selectionAs }), [enableSelection, selectionAs])
  if (!items.length && !Children.toArray(children).length) {
    return <NoContent message={noContentMessage} margin={room.margin ?? usualMargin} />
  }
  return (
    <CardListContext value={context}>
      <Cards ref={setScroller} role="list" fills={virtualize} onKeyDown={handleRowKeys} {...room}>
        {virtualize ? (
          <div role="presentation">
            <VirtualRows
              scroller={scroller}
              leftAt={leftAt}
              count={items.length}
              estimatedHeight={110}
              getKey={(index) => getCardKey(items[index] ?? {}, index)}
              renderRow={(index) => (
                <Spaced role="presentation" gap={room.gap}>
                  <CardOfItem item={items[index] ?? {}} />
                </Spaced>
              )}
            />
          </div>
        ) : (
          items.map((item, index) => <CardOfItem key={getCardKey(item, index)} item={item} />)
        )}
        {children}
      </Cards>
    </CardListContext>
  )
}

const usualMargin = 2

const Cards = styled('div', ownProps())<SpaceProps & { fills: boolean }>`
  flex: ${({ fills }) => (fills ? '1 1 0' : 'none')};
  display: flex;
  flex-direction: column;
  gap: ${spaceProp('gap', 1)};
  min-height: 0;
  margin: ${spaceProp('margin', usualMargin)};
  padding: ${spaceProp('padding')};
  ${({ fills }) => (fills ? 'overflow: hidden auto;' : growsOnPaper)}

  @media print {
    > * + * {
      margin-top: ${(props) => (props.fills ? 0 : spaceProp('gap', 1)(props))};
    }
  }
`

/** The rows of a long list each bring the room below them. */
const Spaced = styled('div', ownProps())<SpaceProps>`
  padding-bottom: ${spaceProp('gap', 1)};
`
