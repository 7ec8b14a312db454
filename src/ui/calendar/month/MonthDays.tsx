/*
 * Draws the body of the month table and lets the user select days by pointer or keyboard. One
 * listener of each kind on the body serves all the days; a key press is traced to its day through
 * the `data-day` cells. Events are grouped per day beforehand, and the day cells are memoized, so
 * that their props have to keep their identity for a redraw to be skipped. Without `onSelectDate`
 * the days are plain table cells that can't take the focus.
 */
import styled from '@emotion/styled'
import { groupBy } from 'es-toolkit/array'
import { type KeyboardEvent, memo, type Ref, useMemo, useState } from 'react'
import { dateFormats } from '@/core/dates/format'
import { toApiDate } from '@/core/dates/parse'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { compact } from '@/core/util/lists'
import { lowMedia } from '../../layout/breakpoints'
import { radius } from '../../theme/styles'
import { type CellSize, useCalendar, useCalendarEvents } from '../context'
import type { CalendarEvent } from '../events/calendarEvent'
import type { DateHeaderComponent, DayComponent } from './dayComponent'
import { type DayState, type DayStates, isToday } from './dayState'
import type { CalendarDay } from './monthGrid'
import { type SelectDates, useDaySelection } from './useDaySelection'

interface MonthDaysProps {
  ref: Ref<HTMLTableSectionElement>
  weeks: readonly CalendarDay[][]
  dayStates: DayStates
  cellSize: CellSize
  DateComponent: DayComponent
  /**
   * When absent, the rows have no head cell; the table's head has to leave out its empty corner as
   * well.
   */
  WeekNumberComponent?: DateHeaderComponent
  onSelectDate?: SelectDates
  disableMultiDaySelection: boolean
}

/** The weeks of a month. Apart from its heads, so that a drag only draws the days that it reaches. */
export function MonthDays({
  ref,
  cellSize,
  DateComponent,
  WeekNumberComponent,
  ...selection
}: MonthDaysProps) {
  const { weeks, dayStates, onSelectDate } = selection
  const eventsByDay = useEventsByDay()
  const { covered, handlePointerDown } = useDaySelection(selection)
  const { tabStop, handleKeyDown } = useDayKeys(selection)
  // `covered` holds the days under a drag, if there are any. One day gets tab index 0 and the
  // others -1, which still lets the arrows focus them from code.
  return (
    <Body ref={ref} onPointerDown={handlePointerDown} onKeyDown={handleKeyDown}>
      {weeks.map((week) => (
        <tr key={week[0]!.key}>
          {WeekNumberComponent && (
            <th scope="row">
              <WeekNumberComponent date={week[0]!.date} />
            </th>
          )}
          {week.map((day) => (
            <MonthDay
              key={day.key}
              day={day}
              dayState={dayStates[day.key] ?? noState}
              isHovering={covered?.includes(day) ?? false}
              tabIndex={onSelectDate && (day.key === tabStop ? 0 : -1)}
              events={eventsByDay[day.key] ?? noEvents}
              width={cellSize.width}
              height={cellSize.height}
              DateComponent={DateComponent}
            />
          ))}
        </tr>
      ))}
    </Body>
  )
}

/**
 * Shared constants, because a new `{}` or `[]` on each render would defeat the memo of `MonthDay`.
 */
const noState: DayState = {}
const noEvents: readonly CalendarEvent[] = []

/**
 * An event is listed on the day it starts, and found only if the day's key has the form that
 * `toApiDate` gives. The lists stay the same objects until the events change.
 */
function useEventsByDay(): { [dayKey: string]: CalendarEvent[] | undefined } {
  const { events = noEvents } = useCalendarEvents()
  return useMemo(() => groupBy(events, ({ startsAt }) => toApiDate(startsAt)), [events])
}

type DayKeyOptions = Pick<MonthDaysProps, 'weeks' | 'dayStates' | 'onSelectDate'>

/** The arrows move over the days, space and Enter select one; the Tab key stops at one day only. */
function useDayKeys({ weeks, dayStates, onSelectDate }: DayKeyOptions) {
  // A key rather than an index: when other weeks are shown and the day is no longer among them,
  // the tab stop falls back to the first choice.
  const [reached, setReached] = useState<string>()
  const days = weeks.flat()
  const tabStop = days.find(({ key }) => key === reached) ?? findFirstStop(days, dayStates)

  function handleKeyDown(event: KeyboardEvent<HTMLElement>) {
    // Cells and days share one index, so every day has to draw exactly one `data-day` element, in
    // the order of the weeks.
    const cells = [...event.currentTarget.querySelectorAll<HTMLElement>('[data-day]')]
    // Only a key pressed on the cell itself counts. From a button inside a day the index is -1, no
    // day is found, and the key keeps its usual effect there.
    const index = event.target instanceof HTMLElement ? cells.indexOf(event.target) : -1
    const day = days[index]
    if (!day || !onSelectDate) return
    if (event.key === 'Enter' || event.key === ' ') {
      // Selecting works as a toggle: the second argument is true for a day that isn't selected
      // yet.
      const { isDisabled, isSelected } = dayStates[day.key] ?? noState
      // a day that can't be selected may say why
      if (isDisabled) cells[index]?.querySelector<HTMLElement>('[data-explained]')?.click()
      else onSelectDate([day.date], !isSelected)
    } else {
      // A step of 0, as for Tab or for Home in the first column, returns before `preventDefault`,
      // so the browser still handles the key.
      const next = index + stepOfKey(event.key, index, weeks[0]?.length ?? 0)
      if (next === index) return
      cells[next]?.focus()
      // Past either end there is no cell to focus, so the current day stays the tab stop. The key
      // is still held back, which stops the page from scrolling.
      setReached(days[next]?.key ?? day.key)
    }
    event.preventDefault()
    // the page has keys of its own
    event.stopPropagation()
  }
  return { tabStop: tabStop?.key, handleKeyDown }
}

/**
 * Prefers a selected day, then today, then the first day that is neither disabled nor outside the
 * view. If none is open the very first day serves, so the Tab key can always enter a grid that has
 * days.
 */
function findFirstStop(days: readonly CalendarDay[], dayStates: DayStates): CalendarDay | undefined {
  const open = days.filter(({ key }) => !dayStates[key]?.isDisabled && !dayStates[key]?.isOutsideView)
  return (
    open.find(({ key }) => dayStates[key]?.isSelected) ??
    open.find(({ date }) => isToday(date)) ??
    open[0] ??
    days[0]
  )
}

/** How many days a key moves on. */
function stepOfKey(key: string, index: number, columns: number): number {
  // With 7 columns, index 9 is in column 2: Home steps -2 to 7, End steps 4 to 13, and ArrowUp
  // goes to 2. ArrowLeft from 7 goes to 6, the last day of the week before.
  const column = index % columns
  const steps: { [key: string]: number } = {
    ArrowLeft: -1,
    ArrowRight: 1,
    ArrowUp: -columns,
    ArrowDown: columns,
    Home: -column,
    End: columns - 1 - column,
  }
  return steps[key] ?? 0
}

interface MonthDayProps {
  day: CalendarDay
  dayState: DayState
  isHovering: boolean
  /** Only where days can be selected. */
  tabIndex: number | undefined
  events: readonly CalendarEvent[]
  width: number
  height: number
  DateComponent: DayComponent
}

/**
 * The memo compares props one by one. During a drag only `isHovering` changes, and only for days
 * that enter or leave the covered span, so the others are skipped.
 */
const MonthDay = memo(function MonthDay({
  day: { key, date },
  dayState,
  isHovering,
  tabIndex,
  events,
  width,
  height,
  DateComponent,
}: MonthDayProps) {
  const { disabledDateMessage, disabledDateUri } = useCalendar()
  const { formatDate } = useLocale()
  const word = useBundleTranslator('words')
  const { isAvailable, isUnavailable, hasOptation, hasBooking } = dayState
  // False where days can't be selected, and spreading false adds nothing. The label takes the
  // place of the cell's content for screen readers, so the states are put into words here.
  const gridAttributes = tabIndex !== undefined && {
    tabIndex,
    role: 'gridcell',
    'aria-label': compact([
      formatDate(date, dateFormats.friendlyWithWeekDay),
      hasBooking && word('booked'),
      hasOptation && word('optated'),
      isAvailable && word('available'),
      isUnavailable && word('unavailable'),
    ]).join(', '),
    'aria-selected': Boolean(dayState.isSelected),
  }
  // `isHovering` is merged in for covered days only; the others hand on the same state object,
  // which helps a memoized `DateComponent`.
  return (
    <td
      data-day={key}
      {...gridAttributes}
      aria-disabled={dayState.isDisabled || undefined}
      aria-current={isToday(date) ? 'date' : undefined}
    >
      <DateComponent
        availableWidth={width}
        availableHeight={height}
        date={date}
        dayState={isHovering ? { ...dayState, isHovering } : dayState}
        events={events}
        disabledDateMessage={disabledDateMessage}
        disabledDateUri={disabledDateUri}
      />
    </td>
  )
})

/**
 * The sizes come from custom properties that the frame around the table sets, so this body depends
 * on being inside it. The negative offset draws the focus outline within the cell.
 */
const Body = styled.tbody`
  td {
    vertical-align: top;
    width: var(--cell-width);
    height: var(--cell-height);
  }

  th {
    width: 24px;
    vertical-align: top;
    font-weight: inherit;
  }

  /* a finger selects days here: the page stays where it is */
  td[role='gridcell'] {
    touch-action: none;
    user-select: none;
    -webkit-touch-callout: none;
    cursor: pointer;

    &:focus-visible {
      border-radius: ${radius()};
      outline-offset: -4px;
    }
  }

  /* where the days fill the window, up and down moves the page: nobody could leave them otherwise */
  ${lowMedia} {
    td[role='gridcell'] {
      touch-action: pan-y;
    }
  }
`
