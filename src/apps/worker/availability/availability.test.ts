/*
 * Checks the date logic behind the availability screens without rendering anything: open requests,
 * the last date filled in, the proposed period, changes of times and the texts and form fields
 * made from an entry. The functions take today as an argument where they need it, so a fixed date
 * is enough and no clock has to be faked. Cases share one request, next, which runs from 20
 * through 26 March.
 */
import { expect, test } from 'vitest'
import { daysBetween, daysFrom, listDays } from '@/core/dates/days'
import { parseDate } from '@/core/dates/parse'
import type { DayAvailability } from '@/domain/availability/calendar'
import type { AvailabilityRequest } from '@/domain/records/planning'
import type { ShiftType } from '@/domain/records/rates'
import { toDateFields } from './AvailabilityDateForm'
import { formatAvailability } from './formatAvailability'
import { findOpenRequests } from './openRequests'
import { findLastEnteredDate } from './useLastEnteredAvailabilityDate'
import { proposePeriod } from './wizard/AvailabilityUpdateStartForm'
import { changeTimes, listTimeOptions } from './wizard/timeOptions'

/**
 * A Monday, which the cases about this week and about weekends count on.
 */
const today = '2027-03-15'

const requestFor = (id: number, from_date: string, through_date: string, shift_type_set_id?: number) => ({
  ...{ id, from_date, through_date, shift_type_set_id, created_by_user_id: 1 },
})

/**
 * Wraps a request as a record sent to worker 5. Leaving out responded_at means it is unanswered.
 */
const ask = (request: AvailabilityRequest, responded_at?: string) => ({
  ...{ id: request.id, worker_id: 5, availability_request_id: request.id },
  ...{ availability_request: request, responded_at },
})

const next = requestFor(1, '2027-03-20', '2027-03-26')
const answeredAt = '2027-03-14 10:00:00'

// The last column lists the ids that stay open. Of two equal periods the first one is kept, and an
// answer to either closes both; a different shift type set makes an unanswered request count
// separately.
test.each([
  ['what ends today is over', [ask(requestFor(2, '2027-03-01', today))], []],
  ['what ends tomorrow is open', [ask(requestFor(2, '2027-03-01', '2027-03-16'))], [2]],
  ['the same period counts once', [ask(next), ask({ ...next, id: 2 })], [1]],
  ['other shift types are asked apart', [ask(next), ask({ ...next, id: 2, shift_type_set_id: 4 })], [1, 2]],
  ['answered', [ask(next, answeredAt)], []],
  ['answered for another request', [ask(next), ask({ ...next, id: 2 }, answeredAt)], []],
])('open requests: %s', (_, recipients, ids) => {
  expect(findOpenRequests(recipients, today).map(({ id }) => id)).toEqual(ids)
})

// The date wanted is the end of the stretch around today, not simply the latest one. A weekend's
// gap doesn't break it, as from Friday 19 to Monday 22 March, but a lone date in August doesn't
// extend it.
test.each([
  ['nothing', [], undefined],
  ['from today on', ['2027-03-15', '2027-03-16', '2027-03-17'], '2027-03-17'],
  ['without its weekends', ['2027-03-18', '2027-03-19', '2027-03-22'], '2027-03-22'],
  ['this week, and a holiday months ahead', ['2027-03-16', '2027-08-15'], '2027-03-16'],
  ['only a holiday months ahead', ['2027-08-15'], undefined],
  ['up to last month', ['2027-02-01'], '2027-02-01'],
])('the calendar is filled in: %s', (_, dates, last) => {
  // False stands for a day on which the worker can't come, which counts as filled in just as well.
  const availability = Object.fromEntries(dates.map((date) => [date, false as const]))
  expect(findLastEnteredDate({ availability }, today)).toBe(last)
})

// The proposal starts the day after the last known date, but not before today, and takes over the
// length of the request. With 20 March filled in and a request of seven days it runs from 21
// through 27 March; without a request it ends fourteen days after its start.
test.each([
  ['without anything known', undefined, undefined, ['2027-03-15', '2027-03-29']],
  ['after the last date that was filled in', '2027-03-20', next, ['2027-03-21', '2027-03-27']],
  ['after the newest request', undefined, next, ['2027-03-27', '2027-04-02']],
  ['from today when that is long ago', '2027-02-01', next, ['2027-03-15', '2027-03-21']],
])('a period is proposed %s', (_, lastEnteredDate, request, [from_date, through_date]) => {
  expect(proposePeriod({ lastEnteredDate, request, today })).toMatchObject({ from_date, through_date })
})

// The user changes one time after the other, so halfway there is a mix of old and new, such as
// 07:00 - 06:00. The flag has to come out right after the second change.
test.each([
  ['a night that becomes a day', '22:00-06:00+1', '07:00-15:30', false],
  ['a night that becomes a morning', '22:00-06:00+1', '07:00-11:00', false],
  ['a night that ends later', '22:00-06:00+1', '22:00-07:00', true],
  ['a day and a night, meant so', '07:00-08:00+1', '07:00-09:00', true],
  ['a day and a night that ends in the afternoon', '07:00-08:00+1', '07:00-15:00', false],
])('%s: is the end on the next day?', (_, from, to, expected) => {
  // Cuts fixed positions: '22:00-06:00+1' gives '22:00' and '06:00', and the '+1' is read apart.
  const read = (text: string) => ({ start_time: text.slice(0, 5), end_time: text.slice(6, 11) })
  const first = { ...read(from), end_time_is_next_day: from.endsWith('+1') }
  const { start_time, end_time } = read(to)
  // Both orders of typing are tried, as they pass through different halfway states and must end
  // the same.
  const startFirst = changeTimes(changeTimes(first, { start_time }), { end_time })
  const endFirst = changeTimes(changeTimes(first, { end_time }), { start_time })
  expect([startFirst, endFirst]).toEqual(Array(2).fill({ ...read(to), end_time_is_next_day: expected }))
})

// The start at 07:00 is shared and listed once, while the ends 15:30 and 17:00 are both offered.
// Without shift types both lists are empty, so known times are never offered by themselves.
test('the times that the calendar knows can be chosen beside those of shift types', () => {
  const early = { shift_attributes: { start_time: '07:00', end_time: '15:30' } } as ShiftType
  const known = { start_time: '07:00', end_time: '17:00', end_time_is_next_day: false }
  const listValues = (shiftTypes: ShiftType[]) =>
    Object.values(listTimeOptions(shiftTypes, '07:00', known)).map((options) =>
      options.map(({ value }) => value),
    )
  expect(listValues([early])).toEqual([['07:00'], ['15:30', '17:00']])
  expect(listValues([])).toEqual([[], []])
})

/**
 * In Central European time the clock goes forward during this night, so its end can't be found by
 * adding eight hours to its start.
 */
const night: DayAvailability = {
  type: 'Available',
  start: parseDate('2027-03-27 22:00:00'),
  end: parseDate('2027-03-28 06:00:00'),
  endIsNextDay: true,
}

// The first two values are calendar entries, the last two are the stored form, in which false
// means unavailable and times are plain text.
test.each([
  [night, '22:00 - 06:00 (+1d)'],
  [{ type: 'Unavailable' } as const, '-'],
  [false as const, '-'],
  [['22:00', '06:00', '+1'] satisfies [string, string, '+1'], '22:00 - 06:00 (+1)'],
])('the availability of a date reads %#', (value, text) => {
  expect(formatAvailability(value)).toBe(text)
})

// toMatchObject compares only the fields named here, so an unavailable date is checked for its
// answer and not for its times.
test('the form of a date begins with what is known of it', () => {
  const night_ = { start_time: '22:00', end_time: '06:00', end_time_is_next_day: true }
  expect(toDateFields('2027-03-27', night)).toMatchObject({ available: true, ...night_ })
  expect(toDateFields('2027-03-27', undefined)).toMatchObject({ available: true, start_time: '' })
  expect(toDateFields('2027-03-27', { type: 'Unavailable' })).toMatchObject({ available: false })
})

// Crosses both European clock changes of 2027, on 28 March and 31 October. From 30 October to 2
// November takes 73 hours there but must count as 3 days. A range that ends before it starts is
// empty.
test('days are counted by name, also when the clock is moved', () => {
  expect(listDays('2027-03-27', '2027-03-29')).toEqual(['2027-03-27', '2027-03-28', '2027-03-29'])
  expect([daysFrom('2027-11-01', -1), daysBetween('2027-10-30', '2027-11-02')]).toEqual(['2027-10-31', 3])
  expect(listDays('2027-03-29', '2027-03-27')).toEqual([])
})
