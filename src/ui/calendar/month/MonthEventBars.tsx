/*
 * Draws the bars of a month's longer events, one layer for each week. The layout is made in one go
 * for all weeks, and every layer gets that same layout together with its row number, so the order
 * of the weeks must match the order of the rows.
 */
import { useMemo } from 'react'
import { type CellSize, useCalendar, useCalendarEvents } from '../context'
import { EventRowLayer } from '../events/EventRowLayer'
import { layoutGroupedEvents } from '../events/eventLayout'
import { toDayRange } from '../viewRange'
import type { CalendarDay } from './monthGrid'

interface MonthEventBarsProps {
  weeks: readonly CalendarDay[][]
  /** Where the days begin. */
  corner: { left: number; top: number }
  cellSize: CellSize
}

const dayNumberHeight = 36

/** The events that run over several days, below the numbers of their days. */
export function MonthEventBars({ weeks, corner, cellSize }: MonthEventBarsProps) {
  const { hideWeekend } = useCalendar()
  const { groupedEvents } = useCalendarEvents()
  // The first week stands for all of them; without weeks there are no columns.
  const columns = weeks[0]?.length ?? 0
  const layouts = useMemo(
    () =>
      groupedEvents &&
      layoutGroupedEvents({
        groupedEvents,
        dateRange: toDayRange(weeks.flat().map(({ date }) => date)),
        numberOfColumns: columns,
        hideWeekend,
      }),
    [groupedEvents, weeks, columns, hideWeekend],
  )
  // With cells 100 pixels high and the corner at 40, row 2 starts at 40 + 200 + 36 = 276 and is 64
  // high.
  if (!layouts) return null
  return weeks.map((week, row) => (
    <EventRowLayer
      key={week[0]!.key}
      groupedEvents={layouts}
      row={row}
      cellSize={cellSize}
      style={{
        left: corner.left,
        top: corner.top + cellSize.height * row + dayNumberHeight,
        width: cellSize.width * columns,
        height: Math.max(0, cellSize.height - dayNumberHeight),
      }}
    />
  ))
}
