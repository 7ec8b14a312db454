/*
 * Checks that encoding and decoding shift ids are each other's inverse by way of a real route, and
 * that malformed selections throw.
 */
import { expect, test } from 'vitest'
import { matchPath } from '@/core/router/patterns'
import { workerAppRoutes } from '@/core/routes/workerRoutes'
import { decodeFindWorkSelection, encodeFindWorkSelection } from './findWorkSelection'

test('any shifts make one segment of a path, from which they are read in their order', () => {
  // Ids follow from a formula, so failures repeat. Two of them give 209458 and 217377, and zero
  // checks the empty list.
  for (let count = 0; count < 60; count++) {
    const ids = Array.from({ length: count }, (_, index) => (index * 7919 + count * 104_729) % 1_000_003)
    const selection = encodeFindWorkSelection(ids)
    expect(selection).toMatch(/^[\w+]+$/)
    expect(encodeFindWorkSelection(ids.map((id) => ({ id })))).toBe(selection)
    const path = workerAppRoutes.findWork.details(selection)
    const match = matchPath(workerAppRoutes.findWork.details(':selection'), path)
    expect(decodeFindWorkSelection(match?.params.selection ?? '')).toEqual(ids)
  }
})

// The last three are valid JSON but no list of whole numbers.
test.each(['', 'W', 'WzEw', '%%%', btoa('{"id":1}'), btoa('["1"]'), btoa('[1.5]')])(
  '"%s" is refused',
  (text) => {
    expect(() => decodeFindWorkSelection(text)).toThrow()
  },
)
