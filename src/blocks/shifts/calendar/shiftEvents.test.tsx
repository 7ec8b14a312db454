// @vitest-environment jsdom
import { fireEvent, screen } from '@testing-library/react'
import { expect, test } from 'vitest'
import { parseDate } from '@/core/dates/parse'
import { buildShift } from '@/domain/rates/fixtures'
import type { ShiftType } from '@/domain/records/rates'
import { CalendarProvider } from '@/ui/calendar/CalendarProvider'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { CalendarEventDataContext } from './eventData'
import { renderShiftEventGroup } from './ShiftEventCard'
import { formatTimesOfDay, listShiftDays } from './shiftEvents'

/**
 * Both times fall on the shift's own date, so no shift built here runs past midnight.
 */
const shiftOn = (id: number, date: string, start = '08:00', end = '17:00') =>
  buildShift({ id, date, starts_at: `${date} ${start}:00`, ends_at: `${date} ${end}:00` })

test('without weekends Monday stands next to Friday', () => {
  // A Friday, a Saturday and the Monday after. The Sunday is left out of the dates too, so with
  // weekends shown Monday would stand in column 2.
  const days = ['2025-01-10', '2025-01-11', '2025-01-13']
  const shifts = days.map((date, index) => shiftOn(index, date))
  const dates = days.map((date) => parseDate(date))
  const columns = (hideWeekend: boolean) =>
    listShiftDays(shifts, dates, hideWeekend).map((day) => [day.shifts[0]?.date, day.column])
  expect(columns(true)).toEqual([
    ['2025-01-10', 0],
    ['2025-01-13', 1],
  ])
  expect(columns(false)).toHaveLength(3)
})

test('the times of a day name each once, and types of shift win', () => {
  const early = shiftOn(1, '2025-01-10')
  const late = shiftOn(2, '2025-01-10', '09:30')
  // The early shift is passed twice, yet 08:00 appears once; the shared end, 17:00, is not
  // repeated either.
  expect(formatTimesOfDay([early, late, early])).toBe('08:00/09:30 - 17:00')
  // A single code is enough to replace the times of all shifts, including those of the early one,
  // which has no code. The cast is there because only the code of the type is read.
  expect(formatTimesOfDay([early, { ...late, shift_type: { code: 'L' } as ShiftType }])).toBe('L')
})

test('a card tells of each day its date and active responses, and is selected by a click', () => {
  const records = [shiftOn(1, '2025-01-09'), { ...shiftOn(2, '2025-01-10'), number_of_workers: 3 }]
  const dates = records.map(({ date }) => date)
  const [startsAt, endsAt] = [parseDate('2025-01-09'), parseDate('2025-01-10')]
  const group = { type: 'Shift', id: '1+2', records, dates, startsAt, endsAt }
  // Only the first response counts: the second is cancelled and the third belongs to shift 9,
  // which is not on the card. So the strip of 10 January gets a line of responses and that of 9
  // January gets none.
  const optations = [
    { id: 1, shift_id: 2, worker_id: 1, status: 'Active' },
    { id: 2, shift_id: 2, worker_id: 2, status: 'Cancelled' },
    { id: 3, shift_id: 9, worker_id: 3, status: 'Active' },
  ] as const
  const cellSize = { width: 150, height: 120 }

  renderInTheme(
    <CalendarProvider>
      <CalendarEventDataContext value={{ optations }}>
        {renderShiftEventGroup({ group, dates: [startsAt, endsAt], cellSize })}
        {renderShiftEventGroup({ group: { ...group, type: 'Holiday' }, dates: [startsAt], cellSize })}
      </CalendarEventDataContext>
    </CalendarProvider>,
  )

  // This query fails on more than one match, so it also proves that the group of type Holiday drew
  // no card.
  const card = screen.getByRole('button')
  expect(screen.getAllByText(/x-optations/)).toHaveLength(1)
  // The pattern fixes the order within a strip: hidden date, responses if there are some, number
  // of workers, times. The 3 comes from the second shift's own number of workers.
  expect(card.textContent).toMatch(
    /9 januari 2025 .*1 *08:00 - 17:00.*10 januari 2025 .*x-optations.*3 *08:00 - 17:00/,
  )
  fireEvent.click(card)
  expect(card.getAttribute('aria-pressed')).toBe('true')
})
