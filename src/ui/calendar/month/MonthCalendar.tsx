/*
 * Turns a month, or a custom range of weeks, into a table with weekday heads, day cells and a
 * layer of event bars. The range is first split into weeks, from which the state of each day and
 * the cell size follow. The same weeks and cell size then go to both the days and the bars, which
 * keeps the two aligned. Limits, hidden weekends and given day states come from the calendar
 * context.
 */
import styled from '@emotion/styled'
import { type Ref, useMemo } from 'react'
import { dateFormats } from '@/core/dates/format'
import { useToday } from '@/core/dates/useToday'
import { useLocale } from '@/core/i18n/locale'
import {
  borderLine,
  fontSize,
  fontWeight,
  ownProps,
  readableColor,
  space,
  surfaceBackground,
} from '../../theme/styles'
import { type CellSize, useCalendar } from '../context'
import { type DateRange, getViewDateRange } from '../viewRange'
import { CalendarDayCell } from './CalendarDayCell'
import { WeekdayHeaderCell, WeekNumberCell } from './dateHeaders'
import type { DateHeaderComponent, DayComponent } from './dayComponent'
import { buildDayStates, isWeekendDay } from './dayState'
import { MonthDays } from './MonthDays'
import { MonthEventBars } from './MonthEventBars'
import { listWeeks } from './monthGrid'
import { useCellSize } from './useCellSize'
import type { SelectDates } from './useDaySelection'

export interface MonthCalendarProps {
  /**
   * Reaches the outer frame; the table's body has a separate ref that comes with the cell size.
   */
  ref?: Ref<HTMLDivElement>
  /** Any date in the month. */
  month: Date
  /** The room that there is, in pixels. */
  viewWidth: number
  viewHeight: number
  /** How many weeks the height is for, so that the weeks of months beside each other line up. */
  weeksInView?: number
  showMonthHeader?: boolean
  hideWeekNumbers?: boolean
  /**
   * The three components replace the standard day, weekday head and week number.
   */
  DateComponent?: DayComponent
  WeekDayHeaderComponent?: DateHeaderComponent
  WeekNumberComponent?: DateHeaderComponent
  /** Lets the user select days; `select` is false when they are to be removed. */
  onSelectDate?: SelectDates
  disableMultiDaySelection?: boolean
  /** Muted heads without background. */
  plain?: boolean
  /** Whole weeks that are shown in place of the month. */
  customDateRange?: DateRange
}

/** A month as a table of weeks, with what the calendar around it knows of each day. */
export function MonthCalendar({
  ref,
  month,
  viewWidth,
  viewHeight,
  weeksInView,
  showMonthHeader = false,
  hideWeekNumbers = false,
  DateComponent = CalendarDayCell,
  WeekDayHeaderComponent = WeekdayHeaderCell,
  WeekNumberComponent = WeekNumberCell,
  onSelectDate,
  disableMultiDaySelection = false,
  plain = false,
  customDateRange,
}: MonthCalendarProps) {
  const { formatDate, formatDateRange } = useLocale()
  // A custom range wins over `month`, which then isn't passed on for the day states either.
  const range = customDateRange ?? getViewDateRange(month, 'Month')
  const { weeks, dayStates } = useMonthDays(range, customDateRange ? undefined : month)
  // The first week stands for all: its days give the heads and the number of columns.
  const columns = weeks[0] ?? []
  // With `weeksInView` at 6, a month of five weeks is sized for six rows, just as its neighbour of
  // six weeks is.
  const { bodyRef, corner, cellSize } = useCellSize({
    viewWidth,
    viewHeight,
    columns: columns.length,
    rows: weeksInView ?? weeks.length,
  })
  // Names the table for screen readers even when the visible header is off.
  const title = customDateRange
    ? formatDateRange(...customDateRange)
    : formatDate(month, dateFormats.monthAndYear)

  // The grid role is set under the same condition as the `gridcell` role of the days, so the two
  // go together. The empty head cell stands above the week numbers; without it the weekday heads
  // would shift by one column.
  return (
    <Frame ref={ref} plain={plain} cellSize={cellSize}>
      {showMonthHeader && <Title>{title}</Title>}
      <table aria-label={title} {...(onSelectDate && { role: 'grid', 'aria-multiselectable': true })}>
        <thead>
          <tr>
            {!hideWeekNumbers && <td />}
            {columns.map(({ key, date }) => (
              <th key={key} scope="col" className={isWeekendDay(date) ? 'isWeekend' : undefined}>
                <WeekDayHeaderComponent date={date} />
              </th>
            ))}
          </tr>
        </thead>
        <MonthDays
          ref={bodyRef}
          weeks={weeks}
          dayStates={dayStates}
          cellSize={cellSize}
          DateComponent={DateComponent}
          WeekNumberComponent={hideWeekNumbers ? undefined : WeekNumberComponent}
          onSelectDate={onSelectDate}
          disableMultiDaySelection={disableMultiDaySelection}
        />
      </table>
      <MonthEventBars weeks={weeks} corner={corner} cellSize={cellSize} />
    </Frame>
  )
}

/**
 * Keeps the weeks and their states the same objects between renders. The days rely on that: they
 * are memoized, and a drag looks its days up by identity.
 */
function useMonthDays(range: DateRange, month: Date | undefined) {
  const { hideWeekend, minDate, maxDate, dayStates: givenStates } = useCalendar()
  // A range may be a new array on each render, so the memo depends on its timestamps, which
  // compare by value. `month`, `minDate` and `maxDate` below are compared as objects: a caller
  // that makes new dates on every render has the states built each time.
  const [start, end] = [range[0].getTime(), range[1].getTime()]
  const weeks = useMemo(
    () => listWeeks([new Date(start), new Date(end)], hideWeekend),
    [start, end, hideWeekend],
  )
  const today = useToday()
  // biome-ignore lint/correctness/useExhaustiveDependencies: one of the days is marked as today
  const dayStates = useMemo(
    () => buildDayStates(weeks.flat(), { month, minDate, maxDate, dayStates: givenStates }),
    [weeks, month, minDate, maxDate, givenStates, today],
  )
  return { weeks, dayStates }
}

interface FrameLook {
  plain: boolean
  cellSize: CellSize
}

/**
 * The two custom properties carry the cell size down to the heads and to the body that `MonthDays`
 * draws, so a new size needs no new styles there. `position: relative` makes the frame the
 * reference for absolutely placed layers inside it. A standard day draws only its top and left
 * line, so the last column and the last row get the closing ones here, unless the look is plain.
 */
const Frame = styled('div', ownProps())<FrameLook>`
  --cell-width: ${({ cellSize }) => cellSize.width}px;
  --cell-height: ${({ cellSize }) => cellSize.height}px;
  position: relative;
  width: max-content;

  table {
    border-collapse: collapse;
    table-layout: fixed;
  }

  th,
  td {
    padding: 0;
  }

  thead th {
    width: var(--cell-width);
    padding: ${space(1, 0)};
    font-size: ${fontSize(1)};
    font-weight: ${fontWeight('body')};
    text-align: center;
    ${({ plain, theme }) =>
      plain
        ? `color: ${readableColor('muted')({ theme })};`
        : `background: ${surfaceBackground()({ theme })};`}

    &.isWeekend {
      color: ${readableColor('muted')};
    }
  }

  abbr {
    text-decoration: none;
  }

  /* the days draw their own lines at the top and the left */
  ${({ plain, theme }) =>
    !plain &&
    `tbody td:last-child {
      border-right: ${borderLine({ theme })};
    }
    tbody tr:last-child td {
      border-bottom: ${borderLine({ theme })};
    }`}
`

const Title = styled.div`
  padding: ${space(1, 0, 2)};
  font-weight: ${fontWeight('bold')};
  text-align: center;
`
