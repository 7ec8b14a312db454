/*
 * Draws the part of the roster that is in view on a sheet as large as the whole, so that the
 * scrollbars match the full period and all rows. Scrolling yields the shown rows and a range of
 * columns, and the rows slice the dates by that range. Rows and cells are placed absolutely, so
 * leaving some out does not move the others.
 */
import styled from '@emotion/styled'
import { memo } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { getWorkerName } from '@/core/titles/personName'
import { planningTransition } from '../../board/planningTransition'
import { useShownRange } from '../../board/useShownRange'
import { useRoster } from '../rosterContext'
import type { RosterRow } from '../rows/rosterRow'
import { useShownRows } from '../useShownRows'
import { useStartAtToday } from '../useStartAtToday'
import { RosterDayCell } from './RosterDayCell'
import { RosterOpenShiftsCell } from './RosterOpenShiftsCell'
import { rosterStyles } from './rosterStyles'
import { useShiftStops } from './useShiftStops'

interface RosterGridProps {
  /** The pane around the grid, which scrolls. */
  scroller: HTMLElement | null
}

/** The open shifts of each date, and below them a row for each worker; of both what is in view. */
export function RosterGrid({ scroller }: RosterGridProps) {
  const { viewDates, sections, viewIsCompact } = useRoster()
  const { columnWidth } = sections.dates
  const { shownRows, height } = useShownRows(scroller)
  const columns = useShownRange({ scroller, count: viewDates.length, size: columnWidth, horizontal: true })
  // With no columns in view this gives 0 and -1, and `slice(0, 0)` then renders no cells. As
  // `last` is inclusive, the slices add 1: columns 3 to 9 give `slice(3, 10)`, seven dates.
  const range = { first: columns[0] ?? 0, last: columns.at(-1) ?? -1 }
  const t = useBundleTranslator('modules.planning.grid')
  const stops = useShiftStops()
  useStartAtToday(scroller)
  return (
    <Sheet
      role="group"
      aria-label={t('label')}
      {...stops}
      className={viewIsCompact ? 'compact' : undefined}
      style={{ width: viewDates.length * columnWidth, height }}
    >
      <OpenShiftsRow {...range} />
      {shownRows.map(({ row, top }) => (
        <WorkerRow key={row.id} row={row} top={top} {...range} />
      ))}
    </Sheet>
  )
}

/** The columns in view. */
interface ColumnRange {
  first: number
  last: number
}

/**
 * The range arrives as two numbers rather than an array, so `memo` can skip this row while
 * scrolling stays within the same columns.
 */
const OpenShiftsRow = memo(function OpenShiftsRow({ first, last }: ColumnRange) {
  const t = useBundleTranslator('modules.roster.workers')
  const { viewDates, sections } = useRoster()
  return (
    <Row role="group" aria-label={t('open-shifts')} style={{ top: 0, height: sections.openShifts.rowHeight }}>
      {viewDates.slice(first, last + 1).map((date) => (
        <RosterOpenShiftsCell key={date} date={date} />
      ))}
    </Row>
  )
})

interface WorkerRowProps extends ColumnRange {
  row: RosterRow
  /** In pixels. */
  top: number
}

/**
 * Scrolling down leaves the props of a row that stays in view equal, provided that its `row`
 * object is the same one.
 */
const WorkerRow = memo(function WorkerRow({ row, top, first, last }: WorkerRowProps) {
  const { viewDates } = useRoster()
  return (
    <Row role="group" aria-label={getWorkerName(row)} style={{ top, height: row.rowHeight }}>
      {viewDates.slice(first, last + 1).map((date) => (
        <RosterDayCell key={date} row={row} date={date} />
      ))}
    </Row>
  )
})

/**
 * The rows take their `top` from this sheet, which `position: relative` makes their origin.
 */
const Sheet = styled.div`
  position: relative;
  overflow: hidden;

  ${rosterStyles}
`

/** What is out of view costs nothing to paint. */
const Row = styled.div`
  position: absolute;
  left: 0;
  width: 100%;
  content-visibility: auto;
  ${planningTransition('top', 'height')}
`
