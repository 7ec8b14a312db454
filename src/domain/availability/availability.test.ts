// @vitest-environment jsdom
import { expect, test, vi } from 'vitest'
import { toApiDateTime } from '@/core/dates/parse'
import type { AvailabilityCalendar } from '@/domain/records/planning'
import { readInStore } from '@/domain/store/readInStore'
import { parseAvailabilityCalendar } from './calendar'
import { useWorkerAvailability } from './useWorkerAvailability'

/**
 * The 6th of March stands in both log entries and the 7th only in the first, so a test can tell
 * which entry counts for a date.
 */
const buildCalendar = (availability: AvailabilityCalendar['availability']): AvailabilityCalendar => ({
  id: 9,
  worker_id: 5,
  availability,
  update_log: [
    { at: '2026-03-01 10:00:00', dates: ['2026-03-06', '2026-03-07'] },
    { at: '2026-03-02 10:00:00', dates: ['2026-03-06'] },
  ],
})

// An end at or before the start falls on the next day. The third row writes one time in two ways:
// seconds are filled in before comparing, so "09:00" equals "09:00:00" and the day lasts 24 hours.
// In the last row "+1" moves the end although 17:00 is later than 08:00, which makes 33 hours.
test.each([
  [['08:00', '17:00'], '2026-03-06 08:00:00', '2026-03-06 17:00:00', false],
  [['22:00', '06:00'], '2026-03-06 22:00:00', '2026-03-07 06:00:00', true],
  [['09:00', '09:00:00'], '2026-03-06 09:00:00', '2026-03-07 09:00:00', true],
  [['08:00', '17:00', '+1'], '2026-03-06 08:00:00', '2026-03-07 17:00:00', true],
] as const)('a worker is available on %j', (times, start, end, endIsNextDay) => {
  const day = parseAvailabilityCalendar(buildCalendar({ '2026-03-06': [...times] }))['2026-03-06']
  // Narrows the union, since an unavailable day has no start or end to read.
  if (day?.type !== 'Available') throw new Error('not available')
  expect([toApiDateTime(day.start), toApiDateTime(day.end), day.endIsNextDay]).toEqual([
    start,
    end,
    endIsNextDay,
  ])
  // Later log entries overwrite earlier ones in the map by date, so the 2nd of March wins over the
  // 1st.
  expect(toApiDateTime(day.updated_at)).toBe('2026-03-02 10:00:00')
})

// Where the clock jumps from 02:00 to 03:00 on this date, 02:30 does not exist and may land on the
// same moment as 03:30. The choice of day compares the clock times as text, "03:30:00" with
// "02:30:00", so the end keeps its date.
test('an hour that summer time skips does not make the day longer', () => {
  const day = parseAvailabilityCalendar(buildCalendar({ '2026-03-29': ['02:30', '03:30'] }))['2026-03-29']
  expect(day).toMatchObject({ type: 'Available', endIsNextDay: false })
})

test('a day that cannot be read counts as unavailable, the others stay', () => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue()
  // "8 uur" makes the parsing of that day throw, which is caught per date; false is the regular
  // way to say unavailable and throws nothing.
  const calendar = buildCalendar({ '2026-03-06': ['8 uur', '17:00'], '2026-03-07': false })
  expect(parseAvailabilityCalendar(calendar)).toMatchObject({
    '2026-03-06': { type: 'Unavailable', updated_at: expect.any(Date) },
    '2026-03-07': { type: 'Unavailable' },
  })
  // One warning for two unavailable days: only the unreadable one is reported.
  expect(warn).toHaveBeenCalledOnce()
  warn.mockRestore()
  expect(parseAvailabilityCalendar(undefined)).toEqual({})
})

test('the availability of each worker asked for', () => {
  // Two calendars for worker 7, of which the first counts; the second would give an empty result.
  // Worker 8 has none.
  const records = {
    availabilityCalendars: [
      { id: 1, worker_id: 7, availability: { '2026-03-06': false }, update_log: [] },
      { id: 2, worker_id: 7, availability: {}, update_log: [] },
    ],
  }
  const unavailable = { '2026-03-06': expect.objectContaining({ type: 'Unavailable' }) }
  expect(readInStore(() => useWorkerAvailability(7), records)).toEqual(unavailable)
  // A list gives a record by worker id, in which a worker without a calendar still gets an empty
  // entry.
  expect(readInStore(() => useWorkerAvailability([7, 8]), records)).toEqual({ 7: unavailable, 8: {} })
  expect(readInStore(() => useWorkerAvailability([]), records)).toEqual({})
})
