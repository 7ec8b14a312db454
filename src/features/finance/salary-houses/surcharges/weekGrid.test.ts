/*
 * Checks the grid's arithmetic without a DOM: a plain box stands for the measured days, and at()
 * turns hours and rows into window pixels. The same box serves the pointer tests and the drag, so
 * their figures depend on its 40 and 60 pixels.
 */
import { expect, test } from 'vitest'
import {
  findGridPoint,
  listAreaDays,
  listSurchargeAreas,
  moveGridPoint,
  placeGridArea,
  spanGridArea,
  toTimeOfDay,
} from './weekGrid'

/** 40 pixels an hour and 60 a day, away from the corner of the window. */
const days = { left: 200, top: 100, right: 1160, bottom: 520, width: 960, height: 420 }

const at = (hours: number, row: number) => ({ clientX: 200 + hours * 40, clientY: 100 + row * 60 })

// 9:50 is 590 minutes, or 19.67 steps of 30, which rounds to 20 steps: 600.
test.each([
  ['the nearest half hour', at(9 + 50 / 60, 0.5), 600, 0],
  ['the end of the day', at(23.9, 6.9), 1440, 6],
  ['beside the first and the last day', at(-2.9, -0.6), 0, 0],
  ['past the end', at(25.2, 7.8), 1440, 6],
])('the pointer gives %s', (_, pointer, minutes, row) => {
  expect(findGridPoint(pointer, days, 30)).toEqual({ minutes, row })
})

// The reach to the left is 120 pixels, or 3 hours: -2.9 still counts above, -3.1 doesn't.
test.each([
  ['left', at(-3.1, 1)],
  ['right', at(25.3, 1)],
  ['above', at(1, -0.7)],
  ['below', at(1, 7.9)],
])('a pointer too far to the %s is nowhere', (_, pointer) => {
  expect(findGridPoint(pointer, days, 30)).toBe(undefined)
})

test('nothing can be pointed at before the grid has a size', () => {
  expect(findGridPoint(at(1, 1), { ...days, width: 0 }, 30)).toBe(undefined)
})

// 14:10 rounds down to 14:00 and 9:50 up to 10:00; rows 2 and 0 give days 1 to 3.
test('a drag may go up and to the left', () => {
  const [start, end] = [at(14 + 10 / 60, 2.5), at(9 + 50 / 60, 0.5)].map(
    (pointer) => findGridPoint(pointer, days, 30)!,
  )
  const area = spanGridArea(start!, end!)
  expect([area.fromMinutes, area.untilMinutes].map(toTimeOfDay)).toEqual(['10:00:00', '14:00:00'])
  expect(listAreaDays(area)).toEqual([1, 2, 3])
})

test('the arrows stay within the week', () => {
  expect(moveGridPoint({ minutes: 1440, row: 6 }, 'ArrowRight', 30)).toEqual({ minutes: 1440, row: 6 })
  expect(moveGridPoint({ minutes: 1440, row: 6 }, 'ArrowLeft', 30)).toEqual({ minutes: 1410, row: 6 })
  expect(moveGridPoint({ minutes: 0, row: 0 }, 'ArrowUp', 30)).toEqual({ minutes: 0, row: 0 })
  expect(moveGridPoint({ minutes: 0, row: 0 }, 'a', 30)).toBe(undefined)
})

// The days become rows 0 to 2 and 4 to 5. A row takes 61 pixels with its line, so the second block
// starts at 4 × 61 = 244.
test('a surcharge is a block for each run of days', () => {
  const areas = listSurchargeAreas({
    key: 'evening',
    title: 'Avond',
    is_cumulative: false,
    days_of_week: [6, 1, 2, 3, 5],
    from_time: '18:00:00',
    until_time: '24:00:00',
  })
  expect(areas.map(placeGridArea)).toEqual([
    { left: '75%', width: '25%', top: 0, height: 182 },
    { left: '75%', width: '25%', top: 244, height: 121 },
  ])
})
