import styled from '@emotion/styled'
import { isEqual } from 'es-toolkit'
import { memo } from 'react'
import { NotImplementedNotice } from '@/ui/primitives/notices/NotImplementedNotice'
import { fontSize } from '../../theme/styles'
import { type CellSize, useCalendar } from '../context'
import type { CalendarEventGroup } from './calendarEvent'
import type { EventPosition } from './eventLayout'

interface PositionedEventCardProps {
  /** Finds the card again when it has the focus. */
  cardKey: string
  group: CalendarEventGroup
  position: EventPosition
  cellSize: CellSize
  laneHeight: number
}

const laneGap = 3

/** Places are worked out anew whenever an event changes, and most come out the same. */
const hasSamePlace = (one: PositionedEventCardProps, other: PositionedEventCardProps): boolean =>
  one.group === other.group &&
  one.cellSize === other.cellSize &&
  one.laneHeight === other.laneHeight &&
  isEqual(one.position, other.position)

/** One part of an event group, in its place over the week. */
export const PositionedEventCard = memo(function PositionedEventCard({
  cardKey,
  group,
  position,
  cellSize,
  laneHeight,
}: PositionedEventCardProps) {
  const { renderEventGroup } = useCalendar()
  const { x, y, width, dates } = position
  return (
    <Place
      data-card={cardKey}
      style={{
        transform: `translate(${x * cellSize.width}px, ${y * laneHeight}px)`,
        width: width * cellSize.width,
        height: laneHeight - laneGap,
      }}
    >
      {renderEventGroup?.({ group, dates, cellSize }) ?? (
        <NotImplementedNotice message={`Not implemented: ${group.type}`} />
      )}
    </Place>
  )
}, hasSamePlace)

const Place = styled.div`
  position: absolute;
  top: 0;
  left: 0;
  display: flex;
  pointer-events: auto;
  font-size: ${fontSize(1)};

  > * {
    flex: 1 1 auto;
    min-width: 0;
  }
`
