/*
 * Checks how `mostCommonValue` settles ties, gives numbers back as text and answers an empty list.
 */
import { expect, test } from 'vitest'
import { mostCommonValue } from './rules'

// In the second row all three values occur twice; 2 wins because whole-number keys come first, in
// ascending order.
test.each([
  [['b', 'a', 'a', 'b'], 'b'],
  [['b', 10, 2, 'b', 10, 2], '2'],
  [[0.5, 1, 0.5], '0.5'],
  [[], undefined],
])('the most common of %j is %s', (values, expected) => {
  expect(mostCommonValue<unknown>(values, (value) => value)).toBe(expected)
})
