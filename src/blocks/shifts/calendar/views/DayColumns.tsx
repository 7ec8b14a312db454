import styled from '@emotion/styled'
import { useMemo, useState } from 'react'
import { isMonday } from '@/core/dates/calendar'
import { dateFormats } from '@/core/dates/format'
import { toApiDate } from '@/core/dates/parse'
import { useLocale } from '@/core/i18n/locale'
import { useCalendar, useCalendarEvents } from '@/ui/calendar/context'
import type { CalendarEvent } from '@/ui/calendar/events/calendarEvent'
import { EventRowLayer } from '@/ui/calendar/events/EventRowLayer'
import { layoutGroupedEvents } from '@/ui/calendar/events/eventLayout'
import { CalendarDayCell } from '@/ui/calendar/month/CalendarDayCell'
import { isToday } from '@/ui/calendar/month/dayState'
import { type DateRange, datesInRange } from '@/ui/calendar/viewRange'
import { readLetterScale } from '@/ui/layout/letterScale'
import { useIsPrinting } from '@/ui/layout/printing'
import { borderLine, fontSize, ownProps, readableColor, space, surfaceBackground } from '@/ui/theme/styles'

interface DayColumnsProps {
  dateRange: DateRange
  /** The room that there is, in pixels. */
  viewWidth: number
  viewHeight: number
}

/** With letters of the usual size. */
const usualHeaderHeight = 56

const noEvents: readonly CalendarEvent[] = []

/** Days beside each other, with the events of each, or the groups that run over them. */
export function DayColumns({ dateRange, viewWidth, viewHeight }: DayColumnsProps) {
  const { hideWeekend } = useCalendar()
  const isPrinting = useIsPrinting()
  const [headerHeight] = useState(() => usualHeaderHeight * readLetterScale())
  const { events = noEvents, groupedEvents } = useCalendarEvents()
  const days = datesInRange(dateRange, hideWeekend)
  const numberOfColumns = days.length
  const cellSize = useMemo(
    () => ({ width: viewWidth / numberOfColumns, height: Math.max(0, viewHeight - headerHeight) }),
    [viewWidth, viewHeight, headerHeight, numberOfColumns],
  )
  const [start, end] = dateRange.map((date) => date.getTime())
  const layouts = useMemo(
    () =>
      layoutGroupedEvents({
        groupedEvents: groupedEvents ?? [],
        dateRange: [new Date(start!), new Date(end!)],
        numberOfColumns,
        hideWeekend,
      }),
    [groupedEvents, start, end, numberOfColumns, hideWeekend],
  )
  return (
    // on wider paper the days stay with their cards, which keep their places
    <Frame style={isPrinting ? { width: viewWidth, height: '100%' } : { height: viewHeight }}>
      {days.map((date, index) => (
        <Column key={toApiDate(date)} beginsWeek={index > 0 && isMonday(date)}>
          <DayHeader date={date} />
          {!groupedEvents && (
            <CalendarDayCell
              hideDate
              borderless
              date={date}
              events={events.filter(({ startsAt }) => toApiDate(startsAt) === toApiDate(date))}
              availableWidth={cellSize.width}
              availableHeight={cellSize.height}
            />
          )}
        </Column>
      ))}
      <EventRowLayer
        groupedEvents={layouts}
        row={0}
        cellSize={cellSize}
        growsOnPaper
        // a wheel turns anywhere over the days
        style={{ inset: `${headerHeight}px 0 0`, pointerEvents: 'auto' }}
      />
    </Frame>
  )
}

function DayHeader({ date }: { date: Date }) {
  const { formatDate } = useLocale()
  return (
    <Header dateTime={toApiDate(date)} aria-current={isToday(date) ? 'date' : undefined}>
      <small>{formatDate(date, dateFormats.weekDay)}</small>
      {formatDate(date, 'dd')}
    </Header>
  )
}

const Frame = styled.div`
  position: relative;
  display: flex;
`

const Column = styled('div', ownProps())<{ beginsWeek: boolean }>`
  flex: 1 1 0;
  min-width: 0;
  ${({ beginsWeek, theme }) => beginsWeek && `border-left: ${borderLine({ theme })};`}

  &:nth-of-type(odd) {
    background: ${surfaceBackground('OddItem')};
  }
`

const Header = styled.time`
  display: flex;
  flex-direction: column;
  align-items: center;
  justify-content: center;
  height: ${usualHeaderHeight / 16}rem;
  font-size: ${fontSize(3)};
  line-height: 1.2;
  color: ${readableColor('primary')};

  &[aria-current] {
    color: ${readableColor('secondary')};
  }

  small {
    max-width: 100%;
    padding: ${space(0, 1)};
    overflow: hidden;
    font-size: ${fontSize(1)};
    text-overflow: ellipsis;
    color: ${readableColor('muted')};
  }
`
