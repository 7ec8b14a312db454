/*
 * Checks the arithmetic that ties scroll heights to pages, and widths to scales. The middle page
 * is wider and lower than the others, so mixing up sizes shows.
 */
import { expect, test } from 'vitest'
import { findPlace, getPageTop, pageGap, resolveScale, stepScale } from './pageLayout'

const pages = [
  { width: 600, height: 800 },
  { width: 800, height: 600 },
  { width: 600, height: 800 },
]

test('a place is found again at any scale', () => {
  const top = getPageTop(pages, 1, 0.5)
  expect(top).toBe(400 + 2 * pageGap)
  // 100 pixels at scale 0.5 are 200 points.
  expect(findPlace(pages, 0.5, top + 100)).toEqual({ pageIndex: 1, offset: 200 })
  // the gap above a page belongs to it
  expect(findPlace(pages, 0.5, top - 1).pageIndex).toBe(1)
  expect(findPlace(pages, 0.5, -50).pageIndex).toBe(0)
  expect(findPlace(pages, 0.5, 99_999).pageIndex).toBe(2)
})

// The widest page is 800, so 400 pixels give 0.5 and 4000 give 5, which Auto caps at 1.4.
test.each([
  ['Auto', 400, 0.5],
  ['Auto', 4000, 1.4],
  ['PageWidth', 4000, 5],
  [9, 400, 5],
] as const)('zoom level %s in %d pixels is scale %d', (level, width, scale) => {
  expect(resolveScale(level, pages, width)).toBe(scale)
})

test('zooming goes from step to step, up to the last', () => {
  expect([
    stepScale(1, 1),
    stepScale(1.3, 1),
    stepScale(1.3, -1),
    stepScale(5, 1),
    stepScale(0.25, -1),
  ]).toEqual([1.25, 1.5, 1.25, 5, 0.25])
})
