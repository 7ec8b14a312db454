import styled from '@emotion/styled'
import type { CSSProperties } from 'react'
import type { CellSize } from '../context'
import type { GroupLayout } from './eventLayout'
import { PositionedEventCard } from './PositionedEventCard'

interface EventRowLayerProps {
  groupedEvents: readonly GroupLayout[]
  row: number
  cellSize: CellSize
  /** Places the layer over its week. */
  style?: CSSProperties
}

/** The event groups of one week, over its days. */
export function EventRowLayer({ groupedEvents, row, cellSize, style }: EventRowLayerProps) {
  const cards = groupedEvents.flatMap(({ group, positions }) =>
    positions
      .filter((position) => position.row === row)
      .map((position) => (
        <PositionedEventCard
          key={`${group.id};${position.x}`}
          group={group}
          position={position}
          cellSize={cellSize}
        />
      )),
  )
  if (!cards.length) return null
  return <Layer style={style}>{cards}</Layer>
}

const Layer = styled.div`
  position: absolute;
  overflow: hidden auto;
  scrollbar-width: thin;
  /* between the cards the days can be reached */
  pointer-events: none;
`
