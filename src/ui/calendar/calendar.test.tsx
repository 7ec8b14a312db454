// @vitest-environment jsdom
import { ThemeProvider } from '@emotion/react'
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import { type ReactNode, useState } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { AuthContext, type Authentication } from '@/core/auth/context'
import { parseDate, toApiDate } from '@/core/dates/parse'
import { Router } from '@/core/router/context'
import { createMemoryHistory } from '@/core/router/history'
import { buildTheme } from '../theme/theme'
import { CalendarPeriodNavigator } from './CalendarPeriodNavigator'
import { CalendarProvider } from './CalendarProvider'
import type { EventCardProps } from './context'
import type { CalendarEventGroup } from './events/calendarEvent'
import { EventGroupCard } from './events/EventGroupCard'
import { EventRowLayer } from './events/EventRowLayer'
import { countListedEvents } from './month/CalendarDayCell'
import { MonthCalendar } from './month/MonthCalendar'

// The tests below count on today being Wednesday 8 January 2025, both for the steps that are
// closed and for the day marked as today.
beforeEach(() => {
  vi.useFakeTimers({ now: new Date('2025-01-08T12:00:00Z') })
  // jsdom has no matchMedia of its own; here no media query ever matches.
  vi.stubGlobal('matchMedia', () => ({ matches: false }))
})
// The components are unmounted while the fake clock still runs, so that they clear their timers on
// the clock that set them.
afterEach(() => {
  cleanup()
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

/**
 * Only isStaff is filled in, hence the cast. The history is returned for tests that read the
 * address.
 */
function show(children: ReactNode, isStaff = true) {
  const history = createMemoryHistory('/')
  render(
    <ThemeProvider theme={buildTheme()}>
      <AuthContext value={{ isStaff } as Authentication}>
        <Router history={history}>{children}</Router>
      </AuthContext>
    </ThemeProvider>,
  )
  return history
}

// A week back from Wednesday 8 January is 1 January, whose week begins on Monday 30 December. A
// month back from 31 December ends on 30 November, which is too early for staff, while 1 December
// is open because its month ends on the 31st. A month on from 31 January stops at 28 February.
test.each([
  ['2025-01-08', { weeks: 1 }, true, '2024-12-30', '2025-01-13'],
  // of December the last days are known
  ['2025-01-01', { months: 1 }, true, '2024-12-01', '2025-02-01'],
  ['2024-12-31', { months: 1 }, true, 'closed', '2025-01-31'],
  ['2024-12-09', { weeks: 1 }, true, 'closed', '2024-12-16'],
  ['2024-12-01', { months: 1 }, false, '2024-11-01', '2025-01-01'],
  ['2025-01-31', { months: 1 }, true, '2024-12-31', '2025-02-28'],
])(
  'from %s steps of %j (staff: %s) lead back to %s and on to %s',
  (date, duration, isStaff, before, after) => {
    // The mock leaves the date as it is, so the steps back and forward both start from the same
    // day.
    const onChange = vi.fn()
    show(
      <CalendarPeriodNavigator
        date={parseDate(date)}
        duration={duration}
        onChange={onChange}
        forSyncShifts
      />,
      isStaff,
    )
    const back = screen.getByRole('button', { name: /back/ })
    // A closed button is only marked with aria-disabled and still receives the click; the list of
    // calls below proves that it led nowhere.
    fireEvent.click(back)
    if (before === 'closed') expect(back.getAttribute('aria-disabled')).toBe('true')
    fireEvent.click(screen.getByRole('button', { name: /forward/ }))
    const reached = onChange.mock.calls.map(([next]) => toApiDate(next))
    expect(reached).toEqual(before === 'closed' ? [after] : [before, after])
  },
)

/**
 * Keeps the date in state, so that a press on today really arrives there and turns the button off.
 */
function Navigator() {
  const [date, setDate] = useState(parseDate('2025-02-12'))
  return <CalendarPeriodNavigator date={date} duration={{ months: 1 }} onChange={setDate} />
}

test('the way back to today keeps the focus when it leads nowhere any more', () => {
  show(<Navigator />)
  const findToday = () => screen.getByRole('button', { name: /today/ })
  findToday().focus()
  fireEvent.click(findToday())
  expect(findToday().getAttribute('aria-disabled')).toBe('true')
  // If StepButton passed on disabled itself, IconButton would draw a span in place of the button,
  // and the focused element would be gone.
  expect(document.activeElement).toBe(findToday())
})

// The same 100 pixels list both of two events but only one of four, so the height alone doesn't
// settle the number.
test.each([
  [4, 100, 1],
  [2, 100, 2],
  [3, 60, 0],
  [0, 20, 0],
])('of %i events a cell %i pixels high lists %i', (events, height, expected) => {
  expect(countListedEvents(events, height)).toBe(expected)
})

/**
 * 12 January 2025 is a Sunday and the 13th a Monday, so a month view draws the group as two cards.
 */
const createGroup = (id: string, type: string): CalendarEventGroup => ({
  type,
  id,
  records: [{ id: 12 }],
  // over two weeks
  dates: ['2025-01-12', '2025-01-13'],
  startsAt: parseDate('2025-01-12'),
  endsAt: parseDate('2025-01-13'),
})

/**
 * The card writes its state into its text, where the tests can read hovering and selection.
 */
const renderShifts = ({ group }: EventCardProps) =>
  group.type === 'Shift' ? (
    <EventGroupCard group={group}>
      {({ isHovering, isSelected }) =>
        `${group.id}${isHovering ? ' hovered' : ''}${isSelected ? ' selected' : ''}`
      }
    </EventGroupCard>
  ) : null

test('the parts of an event group act as one, and a type without a card shows nothing', () => {
  const onDoubleClick = vi.fn()
  const history = show(
    <CalendarProvider
      groupedEvents={[createGroup('12+13', 'Shift'), createGroup('14', 'Holiday')]}
      renderEventGroup={renderShifts}
      onDoubleClick={onDoubleClick}
    >
      <MonthCalendar month={parseDate('2025-01-08')} viewWidth={700} viewHeight={700} />
    </CalendarProvider>,
  )
  const texts = () => screen.getAllByRole('button').map(({ textContent }) => textContent)
  expect(texts()).toEqual(['12+13', '12+13'])

  const [first] = screen.getAllByRole('button')
  // The pointer enters the first part only, yet both parts must report it.
  fireEvent.mouseEnter(first!)
  expect(texts()).toEqual(['12+13 hovered', '12+13 hovered'])
  fireEvent.mouseLeave(first!)
  fireEvent.click(first!)
  expect(texts()).toEqual(['12+13 selected', '12+13 selected'])
  // The selection stands in the hash as a JSON list, even though only a single group can be
  // selected.
  expect(new URLSearchParams(history.location.hash.slice(1)).get('selectie')).toBe('["12+13"]')

  fireEvent.doubleClick(first!)
  expect(onDoubleClick).toHaveBeenCalledWith([{ id: 12 }])
})

test('of many events only those in view are drawn, and the one with the focus', () => {
  // One group to a lane, so the id of a card also tells its place from the top.
  const groupedEvents = Array.from({ length: 200 }, (_, index) => createGroup(`${index}`, 'Shift'))
  const layouts = groupedEvents.map((group, y) => ({
    group,
    positions: [{ row: 0, x: 0, y, width: 1, dates: [] }],
  }))
  show(
    <CalendarProvider renderEventGroup={renderShifts}>
      <EventRowLayer groupedEvents={layouts} row={0} cellSize={{ width: 100, height: 880 }} />
    </CalendarProvider>,
  )
  const cards = () => screen.getAllByRole('button').map(({ textContent }) => textContent)
  // Lanes are 88 pixels high, so 880 pixels have room for 10; the other cards lie beyond the lower
  // edge.
  expect(cards()).toHaveLength(14)
  const [first] = screen.getAllByRole('button')
  fireEvent.click(first!)
  // A click made by fireEvent doesn't move the focus, so that is done apart.
  act(() => first!.focus())

  const layer = first!.parentElement!.parentElement!
  fireEvent.scroll(layer, { target: { scrollTop: 8800 } })
  // 8800 pixels are 100 lanes of 88, and drawing begins three lanes earlier, at 97. Card 0 stays
  // because it has the focus, and its neighbour 1 with it.
  expect(cards().slice(0, 3)).toEqual(['0 selected', '1', '97'])
  expect(document.activeElement).toBe(first)
  act(() => screen.getByText('100').focus())
  expect(screen.queryByText('0 selected')).toBeNull()
  // Card 0 was taken out of the page in between, so its selection has to be kept outside the card.
  fireEvent.scroll(layer, { target: { scrollTop: 0 } })
  expect(screen.getByText('0 selected')).toBeTruthy()
})

// The usual lane of 88 pixels doubles to 176 with letters of 32px, but doesn't shrink with letters
// of 12px.
test.each([
  ['twice the usual size have twice the room', '32px', 176],
  ['a smaller size have the usual room', '12px', 88],
])('letters of %s in an event', (_, fontSize, laneHeight) => {
  vi.stubGlobal('getComputedStyle', () => ({ fontSize }))
  const position = { row: 0, x: 0, width: 1, dates: [] }
  const layouts = [0, 1].map((y) => ({
    group: createGroup(`${y}`, 'Shift'),
    positions: [{ ...position, y }],
  }))
  show(
    <CalendarProvider renderEventGroup={renderShifts}>
      <EventRowLayer groupedEvents={layouts} row={0} cellSize={{ width: 100, height: 880 }} />
    </CalendarProvider>,
  )
  const [first, second] = [...document.querySelectorAll<HTMLElement>('[data-card]')]
  // A card may be up to 6 pixels lower than its lane: at least 170 of 176, or 82 of 88.
  expect(Number.parseFloat(first!.style.height)).toBeGreaterThanOrEqual(laneHeight - 6)
  expect(second!.style.transform).toBe(`translate(0px, ${laneHeight}px)`)
})

test('a month that stays open marks the new day as today', () => {
  show(<MonthCalendar month={parseDate('2025-01-01')} viewWidth={700} viewHeight={700} />)
  const readToday = () => document.querySelector('[aria-current]')?.getAttribute('data-day')
  expect(readToday()).toBe('2025-01-08')
  // Setting the time fires no timers, so the minute that follows gives the calendar its chance to
  // notice the new day. The month it was given stays the same.
  vi.setSystemTime('2025-01-09T08:00:00Z')
  act(() => vi.advanceTimersByTime(60_000))
  expect(readToday()).toBe('2025-01-09')
})
