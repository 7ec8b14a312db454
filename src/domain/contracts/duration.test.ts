/*
 * Checks that reading and writing whole-number durations undo each other, and what either gives
 * for input it refuses.
 */
import { expect, test } from 'vitest'
import { parseDuration, writeDuration } from './duration'

test.each([
  ['P1Y6M', { years: 1, months: 6 }],
  ['P2W3D', { weeks: 2, days: 3 }],
  ['P1MT36H5M', { months: 1, hours: 36, minutes: 5 }],
])('%s is read, and written as it was', (text, parts) => {
  const duration = parseDuration(text)
  // Units that the text leaves out are read as 0, so only the named ones are compared.
  expect(duration).toMatchObject(parts)
  expect(writeDuration(duration!)).toBe(text)
})

test('what is no duration is neither read nor written', () => {
  expect(['P', '', 'P1.5Y', '1Y', 'P1YT'].map(parseDuration)).toEqual([null, null, null, null, null])
  expect([{ years: 1.5 }, { days: -1 }].map(writeDuration)).toEqual([null, null])
  expect(writeDuration({ years: 0 })).toBe('')
})
