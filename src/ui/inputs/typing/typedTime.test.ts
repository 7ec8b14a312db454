/*
 * Follows a time of day from the typed text to a stored date-time: completeTime fills up what was
 * left short, isValidTime judges it, and placeTime finds its day. The days are found either by a
 * moment that the time may not precede or by the planned time it should be close to.
 */
import { maskitoTransform } from '@maskito/core'
import { expect, test } from 'vitest'
import { isValidTime } from '../../validators/time'
import { timeFormat } from './inputFormats'
import { completeTime, placeTime } from './typedTime'

// A time equal to the limit stays on its day, and without a limit nothing moves.
test.each([
  ['23:00', '2026-03-12 22:00:00', '2026-03-12 23:00:00'],
  ['06:00', '2026-03-12 22:00:00', '2026-03-13 06:00:00'],
  ['22:00', '2026-03-12 22:00:00', '2026-03-12 22:00:00'],
  ['06:00', '2026-03-14 22:00:00', '2026-03-15 06:00:00'],
  ['06:00', undefined, '2026-03-12 06:00:00'],
])('places %s after %s on %s', (time, forceValueAfter, expected) => {
  expect(placeTime(time, { date: '2026-03-12', forceValueAfter })).toBe(expected)
})

// Another day is taken only when it is less than 8 hours away: 07:00 is 9 hours after 22:00, and
// 23:00 the day before is exactly 8 from 07:00, so both stay.
test.each([
  ['22:30', '22:00', '2026-03-12 22:30:00'],
  ['00:00', '22:00', '2026-03-13 00:00:00'],
  ['23:45', '00:30', '2026-03-11 23:45:00'],
  // the early shift for the night, and the night for the early shift
  ['07:00', '22:00', '2026-03-12 07:00:00'],
  ['23:00', '07:00', '2026-03-12 23:00:00'],
])('places %s where %s was planned on %s', (time, planned, expected) => {
  expect(placeTime(time, { date: '2026-03-12', closeTo: `2026-03-12 ${planned}:00` })).toBe(expected)
})

test('keeps the clock time over the night in which the clock changes', () => {
  const night = { date: '2026-03-28 22:00:00', forceValueAfter: '2026-03-28 22:00:00' }
  // Where the clock goes forward that night, as in much of Europe, adding 8 hours to 22:00 would
  // end at 07:00.
  expect(placeTime('06:00', night)).toBe('2026-03-29 06:00:00')
  expect(placeTime('23:30', { date: '2026-10-25' })).toBe('2026-10-25 23:30:00')
})

// "14:3" gets "00" behind it and is cut to five characters. "24:" and "14:7" fit no hour or tens
// of minutes, so they stay to be corrected.
test.each([
  ['14', '14:00'],
  ['14:', '14:00'],
  ['14:3', '14:30'],
  ['9', '09:00'],
  ['24:', '24:'],
  ['14:7', '14:7'],
])('completes %s to %s', (text, expected) => {
  expect(completeTime(text)).toBe(expected)
})

test('knows a time of day', () => {
  const texts = ['00:00', '23:59', '24:00', '7:30', '23:60', '24:01', '']
  expect(texts.filter((text) => isValidTime(text))).toEqual(['00:00', '23:59'])
  expect(texts.filter((text) => isValidTime(text, true))).toEqual(['00:00', '23:59', '24:00'])
})

// Only an insert pads the hour, so a lone "9" stays.
test('shows a stored time as it is', () => {
  expect(['09:30', '9', ''].map((text) => maskitoTransform(text, timeFormat.mask))).toEqual([
    '09:30',
    '9',
    '',
  ])
})
