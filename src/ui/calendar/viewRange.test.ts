/*
 * Checks that view ranges, day lists and overlaps are counted in days of Amsterdam, whatever the
 * zone of the device. The view and list tests run again for each zone in the table, while the
 * expected texts stay the same. The zone is set inside a test and put back after it.
 */
import { afterEach, describe, expect, test, vi } from 'vitest'
import { parseDate, toApiDateTime } from '@/core/dates/parse'
import { type DateRange, datesInRange, getViewDateRange, rangesOverlap, toDayRange } from './viewRange'

const range = (start: string, end: string): DateRange => [parseDate(start), parseDate(end)]
const days = (dates: Date[]) => dates.map((date) => toApiDateTime(date).slice(5, 10)).join(' ')

afterEach(() => vi.unstubAllEnvs())

describe.each(['Europe/Amsterdam', 'America/New_York', 'Asia/Tokyo'])(
  'with the device in %s',
  (deviceZone) => {
    // With weekends hidden, Saturday 11 January moves on to Monday 13, and nine business days
    // later is Friday 24; with them shown it stays, and ends on the 20th.
    test.each([
      ['2025-01-08', 'Day', false, '2025-01-08', '2025-01-08'],
      ['2025-01-08', 'Week', false, '2025-01-06', '2025-01-12'],
      ['2025-01-08', 'TwoWeeks', false, '2025-01-06', '2025-01-19'],
      ['2025-01-10', 'TwoDays', true, '2025-01-10', '2025-01-11'],
      ['2025-01-11', 'TenDays', true, '2025-01-13', '2025-01-24'],
      ['2025-01-11', 'TenDays', false, '2025-01-11', '2025-01-20'],
      ['2025-02-14', 'Month', false, '2025-01-27', '2025-03-02'],
      ['2025-09-30', 'List', false, '2025-09-01', '2025-10-05'],
      // over the end of the year, and over both clock changes
      ['2027-01-01', 'Week', false, '2026-12-28', '2027-01-03'],
      ['2026-12-31', 'Month', false, '2026-11-30', '2027-01-03'],
      ['2026-03-29', 'Week', false, '2026-03-23', '2026-03-29'],
      ['2026-10-26', 'Month', false, '2026-09-28', '2026-11-01'],
    ])(
      'around %s the view %s (no weekend: %s) runs from %s to %s',
      (date, view, hideWeekend, first, last) => {
        vi.stubEnv('TZ', deviceZone)
        // The edges of the day: 23:59 in Amsterdam is already the next morning in Tokyo, and 00:00
        // is still the evening before in New York.
        for (const time of ['00:00:00', '23:59:00']) {
          const shown = getViewDateRange(parseDate(`${date} ${time}`), view, hideWeekend)
          expect(shown?.map(toApiDateTime)).toEqual([`${first} 00:00:00`, `${last} 23:59:59`])
        }
      },
    )

    test('days are counted on the calendar, however long they are', () => {
      vi.stubEnv('TZ', deviceZone)
      expect(days(datesInRange(range('2026-03-28', '2026-03-30 00:00:00')))).toBe('03-28 03-29 03-30')
      // The end at 01:00 is earlier on the clock than the start at 23:30, yet the 27th counts, as
      // the loop runs to the end of that day.
      expect(days(datesInRange(range('2026-10-23 23:30:00', '2026-10-27 01:00:00'), true))).toBe(
        '10-23 10-26 10-27',
      )
      expect(days(datesInRange(range('2026-10-19', '2026-10-25'), true))).toBe(
        '10-19 10-20 10-21 10-22 10-23',
      )
    })
  },
)

test('there is no range for an unknown view', () => {
  // Plain objects inherit `constructor`, so a lookup without the own-key check would take it for a
  // view.
  expect(getViewDateRange(new Date(), 'constructor')).toBeUndefined()
})

test('a range of days holds all the given moments', () => {
  const moments = ['2025-01-03 12:00:00', '2024-12-31 23:00:00', '2025-01-01'].map((text) => parseDate(text))
  expect(toDayRange(moments).map(toApiDateTime)).toEqual(['2024-12-31 00:00:00', '2025-01-03 23:59:59'])
})

// Only days count: 08:00 and 20:00 on 3 January lie hours apart, but share that day.
test.each([
  [range('2025-01-01', '2025-01-03 08:00:00'), range('2025-01-03 20:00:00', '2025-01-05'), true],
  [range('2025-01-01', '2025-01-02 23:59:00'), range('2025-01-03', '2025-01-05'), false],
  [range('2025-01-01', '2025-01-31'), range('2025-01-10', '2025-01-11'), true],
])('%j and %j have a day in common: %s', (one, other, expected) => {
  expect(rangesOverlap(one, other)).toBe(expected)
  expect(rangesOverlap(other, one)).toBe(expected)
})
