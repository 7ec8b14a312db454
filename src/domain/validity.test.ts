/*
 * Checks the day limits of a validity period against a fixed clock.
 */
import { expect, test, vi } from 'vitest'
import { isValidToday } from './validity'

test('a period holds from its first day up to and including its last', () => {
  // half past twelve at night in Amsterdam
  vi.setSystemTime('2026-06-11T22:30:00Z')
  const valid = [
    isValidToday({ valid_from: '2026-06-12', valid_through: '2026-06-12' }),
    isValidToday({ valid_from: '2026-06-13' }),
    isValidToday({ valid_through: '2026-06-11' }),
    isValidToday({}),
  ]
  // Restored before the assertion, so that a failing one can't leave the fixed clock to later
  // tests.
  vi.useRealTimers()
  expect(valid).toEqual([true, false, false, true])
})
