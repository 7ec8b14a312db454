/*
 * Runs packCards over a table of card sizes in a grid 1000 wide and compares both the places and
 * the total height; each row isolates one placement rule.
 */
import { expect, test } from 'vitest'
import { packCards } from './packCards'

test.each([
  {
    what: 'cards that fit stand beside each other',
    widths: [400, 600],
    heights: [100, 200],
    places: [
      [0, 0],
      [400, 0],
    ],
  },
  {
    what: 'a later card fills the hole under a low one',
    widths: [330, 500, 1000, 330],
    heights: [100, 300, 100, 150],
    places: [
      [0, 0],
      [330, 0],
      [0, 300],
      [0, 100],
    ],
  },
  {
    what: 'shares that were each rounded up still fit',
    widths: [500.5, 500.5, 501, 501],
    heights: [50, 50, 50, 50],
    places: [
      [0, 0],
      [501, 0],
      [0, 50],
      [501, 50],
    ],
  },
  {
    what: 'a card wider than the grid gets a row',
    widths: [300, 1200],
    heights: [50, 50],
    places: [
      [0, 0],
      [0, 50],
    ],
  },
])('$what', ({ widths, heights, places }) => {
  const cards = widths.map((width, index) => ({ width, height: heights[index]! }))
  // The slack of 2 is used up exactly in the rounding case: 500.5 rounds to 501, and 501 + 501 =
  // 1002 still fits.
  const packed = packCards(cards, 1000)
  expect(packed.places.map(({ x, y }) => [x, y])).toEqual(places)
  // The height is the lowest bottom edge, not the last card's: in the second case 300 + 100 = 400
  // beats 100 + 150 = 250.
  expect(packed.height).toBe(Math.max(...places.map(([, y], index) => y! + heights[index]!)))
})
