// @vitest-environment jsdom
import { ThemeProvider } from '@emotion/react'
import { cleanup, fireEvent, render, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { type ComponentProps, StrictMode, useState } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { parseDate, toApiDate } from '@/core/dates/parse'
import { Router } from '@/core/router/context'
import { createMemoryHistory } from '@/core/router/history'
import { Popover } from '../../overlays/Popover'
import { buildTheme } from '../../theme/theme'
import type { DayComponentProps } from '../month/dayComponent'
import { DatePickerDay } from './DatePickerDay'
import { countMonths } from './DatePickerMonths'
import { MultiDatePicker } from './MultiDatePicker'

/**
 * Records the key of each day that is drawn, so that a test can tell which days were drawn again.
 */
const drawn = vi.fn()

function Day({ date, dayState }: DayComponentProps) {
  drawn(toApiDate(date))
  // The text changes once a drag covers the day.
  return dayState.isHovering ? '~' : String(date.getDate())
}

/** In place of a layout: the place (3, 0) is that of 3 June. */
const cellAt = (x: number) =>
  document.querySelector<HTMLElement>(`[data-day="2025-06-${String(x).padStart(2, '0')}"]`)!

beforeEach(() => {
  // No media query matches, which gives the row of months; the phone test replaces this.
  vi.stubGlobal('matchMedia', () => ({ matches: false }))
  // jsdom has no layout to look a point up in, so the x of a pointer is read as a day of June.
  document.elementsFromPoint = (x) => [cellAt(x)]
  window.innerWidth = 1280
})
afterEach(() => {
  cleanup()
  // Also drops the implementation that Picker gave it, which belongs to a component that is gone
  // by now.
  onChange.mockReset()
  vi.unstubAllGlobals()
})

const onChange = vi.fn()

type PickerProps = Partial<ComponentProps<typeof MultiDatePicker>>

function Picker({ picked, ...props }: PickerProps & { picked: string[] }) {
  const [dates, setDates] = useState(() => picked.map((date) => parseDate(date)))
  // Picks go into the state as in a real form, while the tests can still see whether onChange was
  // called.
  onChange.mockImplementation(setDates)
  const defaultDate = parseDate('2025-06-15')
  return (
    <MultiDatePicker
      dates={dates}
      onChange={onChange}
      defaultDate={defaultDate}
      DateComponent={Day}
      {...props}
    />
  )
}

function show(picked: string[], props?: PickerProps) {
  const history = createMemoryHistory('/')
  // Strict mode renders components twice in development, which the test that counts drawings
  // allows for.
  render(
    <StrictMode>
      <ThemeProvider theme={buildTheme()}>
        <Router history={history}>
          <Popover trigger="menu">content</Popover>
          <Picker picked={picked} {...props} />
        </Router>
      </ThemeProvider>
    </StrictMode>,
  )
  return history
}

/**
 * Leaves the pointer down, so that a test can look at the drag halfway, cancel it or release it.
 * The moves go to the document, where the hook listens during a drag.
 */
function drag(from: number, ...over: number[]) {
  fireEvent.pointerDown(cellAt(from), { button: 0, isPrimary: true })
  for (const x of over) fireEvent.pointerMove(document, { clientX: x })
}

const release = () => fireEvent.pointerUp(document)

/**
 * A day at the edge of a month can be shown in two calendars, so each number is kept once.
 */
const selectedDays = () =>
  [
    ...new Set(
      [...document.querySelectorAll<HTMLElement>('[aria-selected=true]')].map(({ dataset }) =>
        dataset.day?.slice(-2),
      ),
    ),
  ].join(' ')

// Each case has the days picked beforehand, the days the pointer passes, the first being the
// press, and the days selected afterwards. From Wednesday 11 to Thursday 26 the rectangle is two
// columns wide and three weeks high. In the last case 1 June is before the minimum, but
// markSelected keeps a picked day open.
test.each([
  ['a press adds a day', [], [3], '03'],
  [
    'a press on a selected day removes it, however often it is there',
    ['2025-06-03', '2025-06-03 08:00:00', '2025-06-04'],
    [3],
    '04',
  ],
  [
    'a drag covers the same days of each week, but for those that are closed',
    [],
    [11, 18, 26],
    '11 12 18 19 25 26',
  ],
  ['a drag that comes back covers less', [], [11, 26, 12], '11 12'],
  [
    'a drag from a selected day removes all it covers',
    ['2025-06-11', '2025-06-12', '2025-06-13'],
    [11, 12],
    '13',
  ],
  ['a press on a closed day starts nothing', [], [1, 4], ''],
  ['a selected day that has closed since can be taken back', ['2025-06-01', '2025-06-04'], [1], '04'],
] as [string, string[], number[], string][])('%s', (_, dates, [from, ...over], expected) => {
  // The minimum falls in the afternoon, yet 3 June can be picked: only the day of a bound counts.
  show(dates, { minDate: parseDate('2025-06-03 14:00:00'), maxDate: parseDate('2025-06-26') })
  drag(from!, ...over)
  release()
  expect(selectedDays()).toBe(expected)
})

test('dragging on only draws the days that it reaches', () => {
  show([])
  drag(3)
  // Forgets the first drawings and that of the press, so only those caused by the moves are left.
  drawn.mockClear()
  fireEvent.pointerMove(document, { clientX: 4 })
  // The second move stays on the same day and must not add a drawing.
  fireEvent.pointerMove(document, { clientX: 4 })
  expect(new Set(drawn.mock.calls.flat())).toEqual(new Set(['2025-06-04']))
  // One drawing, or two as strict mode repeats it.
  expect(drawn.mock.calls.length).toBeLessThanOrEqual(2)
})

test('a gesture that the browser takes over selects nothing', () => {
  show([])
  drag(3, 5)
  fireEvent.pointerCancel(document)
  // After the cancel there is no drag left for this to finish.
  release()
  expect(onChange).not.toHaveBeenCalled()
})

test('beside an open menu a press selects no day, and a drag does', () => {
  show([])
  fireEvent.click(screen.getByText('menu'))
  // The press that closes the menu starts a drag that covers nothing, so letting go at once
  // reports no days.
  drag(3)
  release()
  expect(onChange).not.toHaveBeenCalled()
  // Reaching another day computes the whole rectangle, in which the 3rd is included again.
  drag(3, 5)
  release()
  expect(selectedDays()).toBe('03 04 05')
})

test('days are selected by key, and a closed one says what leads on', async () => {
  const user = userEvent.setup()
  const history = show(['2025-06-05'], {
    DateComponent: DatePickerDay,
    minDate: parseDate('2025-06-04'),
    calendar: { disabledDateMessage: 'Te vroeg', disabledDateUri: '/diensten/direct-inplannen' },
  })
  screen.getByRole('gridcell', { selected: true }).focus()
  // From Thursday 5 June down to the 12th, then to Monday the 9th, which the space bar selects,
  // and to Sunday the 15th, which Enter selects.
  await user.keyboard('{ArrowDown}{Home} {End}{Enter}')
  expect(selectedDays()).toBe('05 09 15')
  // Two weeks up from the 15th is 1 June, whose week starts on 26 May. That is before the minimum,
  // so Enter changes nothing and doesn't follow the link either.
  await user.keyboard('{ArrowUp}{ArrowUp}{Home}{Enter}')
  expect(selectedDays()).toBe('05 09 15')
  expect(history.location.pathname).toBe('/')
  // The link in the message is the next stop of the Tab key, and only there does Enter lead on.
  await user.keyboard('{Tab}{Enter}')
  expect(history.location.pathname).toBe('/diensten/direct-inplannen')
})

// 1000 pixels leave 900 for months of 310, so two fit. At 100 nothing is left, but one month is
// still shown.
test.each([
  [1000, 2],
  [500, 1],
  [100, 1],
])('a picker %i pixels wide shows %i months', (width, expected) => {
  expect(countMonths(width)).toBe(expected)
})

test('a phone shows one month, and steps to the next', async () => {
  // Both the width and the media queries are set before the picker is drawn, so that it starts
  // with the pager.
  window.innerWidth = 390
  vi.stubGlobal('matchMedia', () => ({ matches: true }))
  show([])
  expect(screen.getAllByRole('grid')).toHaveLength(1)
  await userEvent.click(screen.getByRole('button', { name: /forward/ }))
  expect(screen.getByRole('grid', { name: 'juli 2025' })).toBeTruthy()
})

test('what a day is marked with is read aloud with its date', () => {
  show([], {
    DateComponent: DatePickerDay,
    dayStates: { '2025-06-03': { hasBooking: true, isAvailable: true }, '2025-06-04': { hasOptation: true } },
  })
  // Drops the date at the front of each label and keeps the marks; 5 June has none, so its list is
  // empty.
  const names = [3, 4, 5].map((day) => cellAt(day).getAttribute('aria-label')?.split(', ').slice(1))
  expect(names).toEqual([['[booked]', '[available]'], ['[optated]'], []])
})
