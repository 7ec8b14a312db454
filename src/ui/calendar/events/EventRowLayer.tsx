import styled from '@emotion/styled'
import { type CSSProperties, type FocusEvent, type UIEvent, useMemo, useState } from 'react'
import { readLetterScale } from '../../layout/letterScale'
import { useIsPrinting } from '../../layout/printing'
import { ownProps } from '../../theme/styles'
import type { CellSize } from '../context'
import type { GroupLayout } from './eventLayout'
import { PositionedEventCard } from './PositionedEventCard'

type Card = ReturnType<typeof listCards>[number]

interface EventRowLayerProps {
  groupedEvents: readonly GroupLayout[]
  row: number
  cellSize: CellSize
  /** Places the layer over its week; it is no higher than a cell. */
  style?: CSSProperties
  /** On paper the layer has room for all its lanes. */
  growsOnPaper?: boolean
}

/** With letters of the usual size; smaller ones need no less, as what stands around them gets no smaller. */
const usualLaneHeight = 88

/** Lanes that are drawn above and below those in view, so that there is something to scroll to. */
const spareLanes = 3

/** The event groups of one week, over its days: those in view, however many there are. */
export function EventRowLayer({ groupedEvents, row, ...layer }: EventRowLayerProps) {
  const cards = useMemo(() => listCards(groupedEvents, row), [groupedEvents, row])
  return cards.length > 0 && <CardLayer cards={cards} {...layer} />
}

interface CardLayerProps extends Pick<EventRowLayerProps, 'cellSize' | 'style' | 'growsOnPaper'> {
  cards: readonly Card[]
}

function CardLayer({ cards, cellSize, style, growsOnPaper = false }: CardLayerProps) {
  const [laneHeight] = useState(() => usualLaneHeight * Math.max(1, readLetterScale()))
  const [firstLane, setFirstLane] = useState(0)
  const [focusedKey, setFocusedKey] = useState<string>()
  const isWhole = useIsPrinting() && growsOnPaper
  const numberOfLanes = 1 + Math.max(...cards.map(({ position }) => position.y))
  const lastLane = firstLane + cellSize.height / laneHeight
  const focusedIndex = cards.findIndex(({ key }) => key === focusedKey)
  const isDrawn = ({ position: { y } }: Card, index: number) =>
    isWhole ||
    (y >= firstLane - spareLanes && y <= lastLane + spareLanes) ||
    // scrolling away doesn't take the focus with it, and the keyboard reaches the next one
    (focusedIndex >= 0 && Math.abs(index - focusedIndex) <= 1)

  const handleScroll = ({ currentTarget }: UIEvent) =>
    setFirstLane(Math.floor(currentTarget.scrollTop / laneHeight))
  const handleFocus = ({ target }: FocusEvent) =>
    setFocusedKey(target.closest<HTMLElement>('[data-card]')?.dataset.card)

  return (
    <Layer isWhole={isWhole} style={style} onScroll={handleScroll} onFocus={handleFocus}>
      <div style={{ height: laneHeight * numberOfLanes }} />
      {cards.filter(isDrawn).map(({ key, ...card }) => (
        <PositionedEventCard key={key} cardKey={key} cellSize={cellSize} laneHeight={laneHeight} {...card} />
      ))}
    </Layer>
  )
}

const listCards = (groupedEvents: readonly GroupLayout[], row: number) =>
  groupedEvents.flatMap(({ group, positions }) =>
    positions
      .filter((position) => position.row === row)
      .map((position) => ({ key: `${group.id};${position.x}`, group, position })),
  )

const Layer = styled('div', ownProps())<{ isWhole: boolean }>`
  position: absolute;
  overflow: hidden auto;
  scrollbar-width: thin;
  /* between the cards the days can be reached */
  pointer-events: none;

  /* what scrolls isn't divided over sheets */
  @media print {
    ${({ isWhole }) => isWhole && 'overflow: visible;'}
  }
`
