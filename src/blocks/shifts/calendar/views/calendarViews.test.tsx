// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { parseDate, toApiDate } from '@/core/dates/parse'
import { renderForUser } from '@/domain/display/testSurroundings'
import type { GroupShiftsBy } from '@/domain/enums/shiftGroups'
import { buildShift } from '@/domain/rates/fixtures'
import { CalendarProvider } from '@/ui/calendar/CalendarProvider'
import { datesInRange } from '@/ui/calendar/viewRange'
import { groupShiftsForCalendar } from '../groupShiftsForCalendar'
import { calendarViews } from './calendarViews'
import { GroupDatesCell } from './GroupDatesCell'
import { getShownWeek } from './weekRange'

/**
 * The extra fields are spread last, so they win over the date, times and id set here.
 */
const shiftOn = (id: number, date: string, fields: object = {}) =>
  buildShift({ id, date, starts_at: `${date} 08:00:00`, ends_at: `${date} 17:00:00`, ...fields })

/**
 * The order is deliberately not that of the dates: shift 12 falls on 4 March and comes before
 * shift 11 on 2 March. Shift 14 shares its day with 12 but has another job.
 */
const shifts = [
  shiftOn(12, '2026-03-04'),
  shiftOn(11, '2026-03-02'),
  shiftOn(13, '2026-03-06'),
  shiftOn(14, '2026-03-04', { job_id: 9 }),
]

// Each id joins the shift ids in the order they were given, so it shows both the members and their
// order. Grouping by location splits off shift 14 because of its job, while grouping by role keeps
// all four together.
test.each<[GroupShiftsBy, ids: string[]]>([
  ['Location', ['12+11+13', '14']],
  ['None', ['12', '11', '13', '14']],
  ['Role', ['12+11+13+14']],
])('grouped by %s', (grouping, ids) => {
  expect(groupShiftsForCalendar(shifts, grouping).map(({ id }) => id)).toEqual(ids)
})

test('an event whose shifts are the same stays the same one, so that its card stays at rest', () => {
  // Only shift 11 becomes a new object. The first group is still looked up by shift 12, which is
  // unchanged, but its records now differ, so it is built anew; the group of shift 14 is returned
  // as it was.
  const changed = shifts.map((shift) => (shift.id === 11 ? { ...shift, comments: 'Bel aan' } : shift))
  const before = groupShiftsForCalendar(shifts, 'Location')
  const after = groupShiftsForCalendar(changed, 'Location')
  expect(after.map((event, index) => event === before[index])).toEqual([false, true])
  expect(after[0]?.records).toContain(changed[1])
})

test('an event runs from its first to its last shift, with a dot for each day between', () => {
  const [event] = groupShiftsForCalendar(shifts, 'Location')
  if (!event) throw new Error('No event')
  // The dates come out sorted although the first record is that of 4 March.
  expect(event.dates).toEqual(['2026-03-02', '2026-03-04', '2026-03-06'])
  expect(event.startsAt).toEqual(parseDate('2026-03-02 08:00:00'))
  expect(event.endsAt).toEqual(parseDate('2026-03-06 17:00:00'))
  const { container } = renderForUser(<GroupDatesCell row={event} />)
  expect(container.textContent).toBe('2 maart 2026 - 6 maart 2026')
  // Five dots for 2 to 6 March: the 3rd and the 5th have no shift but still get one.
  expect(container.querySelectorAll('[aria-hidden] > *')).toHaveLength(5)
})

// 5 March 2026 is a Thursday, and the week that holds today starts there and runs on to Wednesday
// the 11th. 15 March is a Sunday, so its week goes back to Monday the 9th, and hiding the weekend
// leaves five days.
test.each([
  ['this week from today', '2026-03-05', false, '2026-03-05', '2026-03-11', 7],
  ['a later week from Monday', '2026-03-15', false, '2026-03-09', '2026-03-15', 7],
  ['a later week without its weekend', '2026-03-15', true, '2026-03-09', '2026-03-13', 5],
] as const)('%s', (_title, date, hideWeekend, first, last, count) => {
  const today = parseDate('2026-03-05 12:00:00')
  const days = datesInRange(getShownWeek(parseDate(date), today, hideWeekend), hideWeekend)
  expect([toApiDate(days[0]), toApiDate(days.at(-1)), days.length]).toEqual([first, last, count])
})

test('on a Saturday without weekends the week begins on Monday', () => {
  // A hidden Saturday cannot be the first day shown, so the range moves on to Monday the 9th
  // instead of starting today.
  const today = parseDate('2026-03-07')
  const days = datesInRange(getShownWeek(today, today, true), true)
  expect(days.map((day) => toApiDate(day))).toEqual(
    [9, 10, 11, 12, 13].map((day) => `2026-03-${day === 9 ? '09' : day}`),
  )
})

test('without groups each day lists its own events', () => {
  // An event half an hour before midnight must stay under its own day. The pattern below checks
  // this by order: it stands after the heading of Tuesday the 3rd and before that of Wednesday the
  // 4th.
  const startsAt = parseDate('2026-03-03 23:30:00')
  const events = [{ type: 'Meeting', title: 'Overleg', startsAt }]
  const { container } = renderForUser(
    <CalendarProvider currentDate={parseDate('2026-03-04')} events={events}>
      <calendarViews.Week viewWidth={700} viewHeight={456} />
    </CalendarProvider>,
  )
  expect(container.textContent).toMatch(/dinsdag03 ?23:30 Overleg.*woensdag04/)
})
