/*
 * Runs the whole schema to check when a contract length is required: only for DefaultDuration,
 * where a missing, empty or zero length fails.
 */
import { expect, test } from 'vitest'
import { contractTypeSchema } from './contractTypeSchema'

test.each([
  ['DefaultDuration', undefined, false],
  ['DefaultDuration', '', false],
  ['DefaultDuration', 'P0D', false],
  ['DefaultDuration', 'P1Y6M', true],
  ['LastShift', '', true],
  [null, undefined, true],
])('an end date by %s can have the length %j: %s', (default_valid_through_date_type, length, isRight) => {
  const settings = { default_valid_through_date_type, default_contract_duration: length }
  // Title and parties are valid here, so the settings alone decide the outcome.
  const type = { title: 'Uitzenden', parties: ['Worker'], settings }
  expect(contractTypeSchema.safeParse(type).success).toBe(isRight)
})
