/*
 * Checks that the lowest rate of a role may equal the highest but not exceed it, and that either
 * may be null.
 */
import { expect, test } from 'vitest'
import { roleSchema } from './roleSchema'

test.each([
  [20, 30, true],
  [20, 20, true],
  [20, null, true],
  [null, 20, true],
  [30, 20, false],
])('a role may have rates from %s to %s: %s', (min_hourly_rate, max_hourly_rate, isRight) => {
  const role = { title: { nl: 'Kok' }, salary_settings: { min_hourly_rate, max_hourly_rate } }
  expect(roleSchema.safeParse(role).success).toBe(isRight)
})
