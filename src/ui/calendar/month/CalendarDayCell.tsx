import styled from '@emotion/styled'
import type { MouseEventHandler } from 'react'
import { AmsterdamDate } from '@/core/dates/amsterdamDate'
import { formatTime } from '@/core/dates/format'
import {
  borderLine,
  contrastColor,
  fontSize,
  ownProps,
  radius,
  readableColor,
  solidColor,
  space,
} from '../../theme/styles'
import { calendarEventKey, getEventTitle } from '../events/calendarEvent'
import type { DayComponentProps } from './dayComponent'
import { dayClassName } from './dayState'

interface CalendarDayCellProps extends Partial<Omit<DayComponentProps, 'date'>> {
  date: Date
  onClick?: MouseEventHandler<HTMLElement>
  hideDate?: boolean
  borderless?: boolean
}

const headHeight = 38
const lineHeight = 25

/** How many of a day's events are listed; when some are left out, a line tells how many. */
export function countListedEvents(numberOfEvents: number, cellHeight: number): number {
  const lines = Math.floor((cellHeight - headHeight) / lineHeight)
  return numberOfEvents > lines ? Math.max(0, lines - 1) : numberOfEvents
}

/** A day with its number and as many of its events as fit. */
export function CalendarDayCell({
  availableWidth,
  availableHeight = 100,
  date,
  events = [],
  dayState,
  onClick,
  hideDate = false,
  borderless = false,
}: CalendarDayCellProps) {
  const listed = events.slice(0, countListedEvents(events.length, availableHeight))
  return (
    <Cell
      as={onClick && 'button'}
      className={dayClassName(date, dayState)}
      borderless={borderless}
      style={{ width: availableWidth, height: availableHeight }}
      onClick={onClick}
    >
      {!hideDate && <span className="number">{new AmsterdamDate(date).getDate()}</span>}
      {listed.map((event) => {
        const title = getEventTitle(event)
        return (
          <EventLine key={calendarEventKey(event)} title={title}>
            <time>{formatTime(event.startsAt)}</time> {title}
          </EventLine>
        )
      })}
      {listed.length < events.length && <Others>+{events.length - listed.length}</Others>}
    </Cell>
  )
}

const Cell = styled('div', ownProps())<{ borderless: boolean }>`
  display: block;
  overflow: hidden;
  border: 0 solid transparent;
  ${({ borderless, theme }) =>
    !borderless && `border-top: ${borderLine({ theme })}; border-left: ${borderLine({ theme })};`}
  font: inherit;
  font-size: ${fontSize(1)};
  text-align: left;

  > .number {
    display: inline-flex;
    align-items: center;
    justify-content: center;
    width: 26px;
    height: 26px;
    margin: 6px;
    border-radius: ${radius('full')};
  }

  &.isToday > .number {
    background: ${solidColor('secondary')};
    color: ${contrastColor('secondary')};
  }

  &.isOutsideView > .number {
    color: ${readableColor('muted')};
  }
`

const EventLine = styled.span`
  display: block;
  height: ${lineHeight}px;
  padding: ${space(0, 1)};
  overflow: hidden;
  line-height: ${lineHeight}px;
  text-overflow: ellipsis;
  white-space: nowrap;

  time {
    color: ${readableColor('muted')};
  }
`

const Others = styled.span`
  display: inline-block;
  margin: ${space(0, 1)};
  padding: ${space(0, 1)};
  border-radius: ${radius('small')};
  background: ${solidColor('tertiary')};
  color: ${contrastColor('tertiary')};
  font-size: ${fontSize(0)};
`
