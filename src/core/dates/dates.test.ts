/*
 * Checks the reading, calculating and showing of dates against fixed Amsterdam results. The first
 * group runs in full for three device zones, so that a calculation that leans on the device's
 * clock can show up as a difference between them; the tests after it run in whatever zone the
 * process has. Where the present day matters, a test sets a fake clock first. That clock and the
 * stubbed zone are undone after each test.
 */
import { Temporal } from 'temporal-polyfill'
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest'
import { addDays, addMonths, endOfDay, isSameISOWeek, isWeekend, startOfISOWeek } from './calendar'
import {
  formatDate,
  formatHours,
  formatShiftTimes,
  formatTime,
  formatWeekDays,
  getIsoWeekNumber,
  getShiftDurationSeconds,
  isSameDayOrAfter,
} from './format'
import { parseDate, setTimeOfDay, toApiDate, toApiDateTime, toApiTime, toFileTimestamp } from './parse'
import { formatDateRange } from './range'
import { fromWallClock, toWallClock } from './zone'

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllEnvs()
})

// The number is what `getTimezoneOffset` gives in January: minutes, negative east of UTC.
describe.each([
  ['Europe/Amsterdam', -60],
  ['America/New_York', 300],
  ['Asia/Tokyo', -540],
])('with the device in %s', (deviceZone, offset) => {
  beforeEach(() => {
    vi.stubEnv('TZ', deviceZone)
    // Proves that the stubbed zone took effect; without this the three runs could all test the
    // same zone and still pass.
    expect(new Date(2024, 0).getTimezoneOffset()).toBe(offset)
  })

  test('the wall clock in Amsterdam agrees with Temporal, clock changes included', () => {
    // 400 steps of ten minutes from 22:00Z on the day before, which takes in the clock change at
    // 01:00Z and the days around it.
    const nearChange = (date: string) =>
      Array.from({ length: 400 }, (_, index) => Date.parse(`${date}T00:00Z`) - 7_200_000 + index * 600_000)
    // The second series takes a step of 20 days from 1990 into 2039, so it meets both summer and
    // winter time.
    const moments = [
      ...['2024-03-31', '2024-10-27', '2026-03-29', '2026-10-25'].flatMap(nearChange),
      ...Array.from({ length: 900 }, (_, index) => Date.UTC(1990, 0, 1, 0, 30) + index * 20 * 86_400_000),
    ]
    for (const moment of moments) {
      const wallClock = Temporal.Instant.fromEpochMilliseconds(moment)
        .toZonedDateTimeISO('Europe/Amsterdam')
        .toPlainDateTime()
      // The UTC parts of the result hold the Amsterdam clock; the slice cuts off the milliseconds
      // and the "Z".
      expect(toWallClock(moment).toISOString().slice(0, -5)).toBe(
        wallClock.toString({ smallestUnit: 'second' }),
      )

      // Now the same number is taken as a clock time typed in Amsterdam. Some of these are skipped
      // or come twice: Temporal moves 02:30 on 31 March 2024 on to 03:30 (01:30Z), and takes the
      // first 02:30 on 27 October (00:30Z). `fromWallClock` has to choose likewise.
      const asTyped = Temporal.Instant.fromEpochMilliseconds(moment)
        .toZonedDateTimeISO('UTC')
        .toPlainDateTime()
      expect(fromWallClock(moment)).toBe(asTyped.toZonedDateTime('Europe/Amsterdam').epochMilliseconds)
    }
  })

  test('dates are read and written in Amsterdam', () => {
    expect(parseDate('2024-05-01 08:00:00').toISOString()).toBe('2024-05-01T06:00:00.000Z')
    // In Amsterdam it is already 01:30:15 on the first of April, so the UTC date would be wrong
    // here.
    const lateInMarch = new Date('2024-03-31T23:30:15Z')
    expect(toApiDate(lateInMarch)).toBe('2024-04-01')
    expect(toApiDateTime(lateInMarch)).toBe('2024-04-01 01:30:15')
    expect(toApiTime(lateInMarch)).toBe('01:30:15')
    expect(toFileTimestamp(lateInMarch)).toBe('20240401_013015')
    expect([toApiDate(undefined), toApiDateTime(new Date('?')), toApiTime(null)]).toEqual(
      Array(3).fill('INVALID'),
    )
  })

  test.each([
    ['2024-05-01 08:15:20', '17:30', '2024-05-01 17:30:00'],
    ['2024-05-01', '17:30:45', '2024-05-01 17:30:45'],
    ['2024-12-31', '24:00', '2025-01-01 00:00:00'],
    // these hours lie around a clock change in Amsterdam, or in New York
    ['2024-03-31', '03:00', '2024-03-31 03:00:00'],
    ['2024-10-27', '04:00', '2024-10-27 04:00:00'],
    ['2024-03-10', '02:30', '2024-03-10 02:30:00'],
  ])('%s at %s', (date, time, expected) => {
    expect(toApiDateTime(setTimeOfDay(date, time))).toBe(expected)
  })

  test('a named day is that day in Amsterdam', () => {
    // This is 00:30 on 29 February in Amsterdam, while New York still has the 28th.
    vi.useFakeTimers({ now: new Date('2024-02-28T23:30:00Z') })
    expect(['Yesterday', 'Today', 'Tomorrow'].map((name) => toApiDateTime(parseDate(name)))).toEqual([
      '2024-02-28 00:00:00',
      '2024-02-29 00:00:00',
      '2024-03-01 00:00:00',
    ])
  })

  test.each([
    ['PPP', '10 maart 2024'],
    ['PPPPpppp', 'zondag 10 maart 2024 om 02:30:00 GMT+01:00'],
    ['cccccc d MMMM yyyy', 'zo 10 maart 2024'],
    ["d MMM ''yy", "10 mrt. '24"],
    ['w yy', '10 24'],
    [{ time: true }, '02:30:00'],
    [{ timeAndDate: true, short: true }, '10-03-2024, 02:30'],
    [{ long: true }, 'zondag 10 maart 2024'],
  ])('shows %j as %s', (format, expected) => {
    // New York skips 02:30 on this date, so a text made from the device's clock parts would differ
    // there.
    expect(formatDate('2024-03-10 02:30:00', 'nl', format)).toBe(expected)
  })

  // Whole months lose their days, a shared month or year is written once, and ends in reverse
  // order are swapped.
  test.each([
    ['2024-01-01', '2024-01-31', {}, 'januari 2024'],
    ['2024-01-01', '2024-02-29', {}, 'januari - februari 2024'],
    ['2024-01-01', '2024-02-29', { short: true }, 'jan. - feb. 24'],
    ['2023-12-05', '2024-01-03', { short: true }, "5 dec. '23 - 3 jan. '24"],
    ['2024-01-05', '2024-01-03', {}, '3 - 5 januari 2024'],
    ['2024-01-03', '2024-02-05', { locale: 'en', divider: 'and' }, '3 January and 5 February 2024'],
    ['2024-01-03', '2024-01-05', { locale: 'de' }, '3. - 5. Januar 2024'],
    ['2024-01-01', '2024-01-05', { locale: 'fr' }, '1er - 5 janvier 2024'],
    ['2024-01-31', '2024-02-01', { locale: 'fr' }, '31 janvier - 1er février 2024'],
    ['2024-01-03', '2024-01-05', { onlyMonthAndYear: true }, 'januari 2024'],
    ['2024-01-03 00:30:00', '2024-01-03 23:30:00', {}, '3 januari 2024'],
  ] as const)('from %s to %s %j is %s', (start, end, options, expected) => {
    // The row's options come last, so a locale among them replaces the Dutch one.
    expect(formatDateRange(start, end, { locale: 'nl', ...options })).toBe(expected)
  })

  test('days are counted in Amsterdam, where this one has 25 hours', () => {
    // 00:30 on Sunday 25 October in Amsterdam, still in summer time.
    vi.useFakeTimers({ now: new Date('2026-10-24T22:30:00Z') })
    const today = new Date()
    const dates = [addDays(today, 1), addMonths(today, -1), startOfISOWeek(today), endOfDay(today)]
    // `map` also passes an index. `toApiDateTime` ignores it, but `toApiDate` would take it for
    // `withTime`.
    expect(dates.map(toApiDateTime)).toEqual([
      '2026-10-26 00:30:00',
      '2026-09-25 00:30:00',
      '2026-10-19 00:00:00',
      '2026-10-25 23:59:59',
    ])
    expect([isWeekend('2026-10-25'), isWeekend('2026-10-26')]).toEqual([true, false])
    expect([isSameISOWeek('2026-10-25', today), isSameISOWeek('2026-10-26', today)]).toEqual([true, false])
  })

  test('week numbers and names of days', () => {
    // The Sunday belongs to the last week of 2020, the Monday to the first of 2025.
    expect(['2021-01-03', '2024-12-30'].map(getIsoWeekNumber)).toEqual([53, 1])
    // Days are sorted first: 1, 2, 3 is a run, as 3 - 1 equals the length less one. Two days are
    // too few for one, and 1, 2, 4 has a gap.
    expect(formatWeekDays([3, 1, 2], 'nl')).toBe('maandag - woensdag')
    expect(formatWeekDays([2, 1], 'nl', true)).toBe('ma, di')
    expect(formatWeekDays([1, 2, 4], 'nl', true)).toBe('ma, di, do')
    expect(formatWeekDays([5, 1, 3], 'de')).toBe('Montag, Mittwoch, Freitag')
    expect(formatWeekDays([], 'nl')).toBe('')
  })

  test('times show how many days they are from a reference date', () => {
    // still the day before in New York, and already the next one in Tokyo
    const reference = parseDate('2024-05-01 02:00:00')
    expect(formatTime('2024-05-02 01:30:00', reference)).toBe('01:30 (+1d)')
    // Only three hours earlier, but on another calendar day: days are counted, not periods of 24
    // hours.
    expect(formatTime('2024-04-30 23:00:00', reference)).toBe('23:00 (-1d)')
    expect(formatTime('2024-05-01 23:00:00', reference)).toBe('23:00')
    expect(isSameDayOrAfter(parseDate('2024-05-01'), reference)).toBe(true)
    expect(isSameDayOrAfter(parseDate('2024-04-30 23:00:00'), reference)).toBe(false)
  })
})

test.each([
  ['5-3-2024', 'd-M-yyyy', '2024-03-05'],
  ['5 Maart 2024', 'dd LLLL yyyy', '2024-03-05'],
  ['05 mrt', 'dd LLL', '2026-03-05'],
  ['03-05-2024', 'MM-dd-yyyy', '2024-03-05'],
  ['30-02-2024', 'dd-MM-yyyy', 'INVALID'],
  ['5 maar 2024', 'dd LLLL yyyy', 'INVALID'],
  ['05-03-24', 'dd-MM-yyyy', 'INVALID'],
  ['2024-02-30', undefined, 'INVALID'],
  ['2024-02-28 25:00:00', undefined, 'INVALID'],
  ['constructor', undefined, 'INVALID'],
])('reads %s in %s as %s', (text, pattern, expected) => {
  // "05 mrt" has no year and gets that of the present day, so the clock has to stand still in
  // 2026.
  vi.useFakeTimers({ now: new Date('2026-06-01T12:00:00Z') })
  expect(toApiDate(parseDate(text, pattern))).toBe(expected)
})

test('what is no text is returned as it is', () => {
  const date = new Date()
  // The very same object, not a copy: whoever changes the result changes the argument.
  expect(parseDate(date)).toBe(date)
  expect(parseDate(null)).toBeNull()
})

test('an unreadable date is shown as it is, with a warning', () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {})
  expect(formatDate('binnenkort', 'nl')).toBe('binnenkort')
  expect(formatDate(undefined, 'nl')).toBe('')
  // A missing date warns as well: it becomes an invalid date, on which date-fns throws.
  expect(warn).toHaveBeenCalledTimes(2)
})

// Hours need two digits and end at 24, minutes at 59.
test.each(['8:00', '25:00', '08:60', 'noon'])('%s is no time of day', (time) => {
  expect(() => setTimeOfDay('2024-05-01', time)).toThrow(`Invalid time string: "${time}"`)
})

test('a shift gives its times and its duration', () => {
  const shift = {
    starts_at: '2024-03-30 22:00:00',
    ends_at: '2024-03-31 06:00:00',
    on_call_starts_at: '2024-03-30 20:00:00',
    hours_breaktime: 0.5,
  }
  expect(formatShiftTimes(shift)).toBe('22:00 - 06:00')
  // The shift has no on-call end, so its ordinary end is shown.
  expect(formatShiftTimes(shift, true)).toBe('20:00 - 06:00')
  // summer time begins that night
  expect(getShiftDurationSeconds(shift)).toBe(6.5 * 3600)
  // 22:00 to 06:00 looks like eight hours, but 02:00 to 03:00 is skipped: 21:00Z to 04:00Z is
  // seven, and the break takes off another half.
  expect(getShiftDurationSeconds(shift, { doNotSubtractBreaktime: true })).toBe(7 * 3600)
})

// The third sum leaves a tiny negative rest that rounds to 0 minutes, so it gets no minus. For
// 1.999 the rest of 59.94 minutes rounds to 60 and carries over: 60 + 60 = 120, "2:00".
test.each([
  [1.5, {}, '1:30'],
  [-0.75, {}, '-0:45'],
  [0.3 - 0.2 - 0.1, { showSign: true }, '+0:00'],
  [2, { allowRound: true }, '2'],
  [1.999, {}, '2:00'],
  [0, { showSign: true }, '+0:00'],
  [undefined, {}, ''],
])('%s hours %j read %s', (hours, options, expected) => {
  expect(formatHours(hours, options)).toBe(expected)
})
