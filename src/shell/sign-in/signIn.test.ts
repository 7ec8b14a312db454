/*
 * Pins down which addresses a mailed link yields, damaged input included, and where the parts of
 * the day begin and end.
 */
import { expect, test } from 'vitest'
import { decodeEmail } from './decodeEmail'
import { getPartOfDay } from './unlock/partOfDay'

test.each([
  ['em/Dq0B2bG90LmV4YW1wbGU=', 'zoë@vlot.example'],
  ['%%%', undefined],
  ['/w==', undefined],
  [undefined, undefined],
])('the e-mail address %s in a link is %s', (encoded, email) => {
  expect(decodeEmail(encoded)).toBe(email)
})

test.each([
  ['00:00', 'night'],
  ['05:59', 'night'],
  ['06:00', 'morning'],
  ['12:00', 'afternoon'],
  ['17:59', 'afternoon'],
  ['18:00', 'evening'],
])('at %s it is %s', (time, partOfDay) => {
  // Without a zone the string is read as local time, the same clock that getHours uses.
  expect(getPartOfDay(new Date(`2026-03-06T${time}:00`))).toBe(partOfDay)
})
