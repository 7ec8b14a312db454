import { useMemo } from 'react'
import { type CellSize, useCalendar } from '../context'
import { EventRowLayer } from '../events/EventRowLayer'
import { layoutGroupedEvents } from '../events/eventLayout'
import type { DateRange } from '../viewRange'

interface MonthEventBarsProps {
  range: DateRange
  rows: number
  columns: number
  /** Where the days begin. */
  corner: { left: number; top: number }
  cellSize: CellSize
}

const dayNumberHeight = 36

/** The events that run over several days, below the numbers of their days. */
export function MonthEventBars({
  range: [start, end],
  rows,
  columns,
  corner,
  cellSize,
}: MonthEventBarsProps) {
  const { groupedEvents, hideWeekend } = useCalendar()
  const [startTime, endTime] = [start.getTime(), end.getTime()]
  const layouts = useMemo(
    () =>
      groupedEvents &&
      layoutGroupedEvents({
        groupedEvents,
        dateRange: [new Date(startTime), new Date(endTime)],
        numberOfColumns: columns,
        hideWeekend,
      }),
    [groupedEvents, startTime, endTime, columns, hideWeekend],
  )
  if (!layouts) return null
  return Array.from({ length: rows }, (_, row) => (
    <EventRowLayer
      // biome-ignore lint/suspicious/noArrayIndexKey: a row is its place
      key={row}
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
