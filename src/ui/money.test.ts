/*
 * Checks the written form of single amounts, ranges, signs and missing amounts. No locale is set
 * here, so the expected separators and the "p.u." rest on the default one.
 */
import { expect, test } from 'vitest'
import { formatCurrency } from './money'

test.each([
  ['€ 2.345,50', 2345.5, {}],
  ['€ -', null, { showPerHour: true }],
  ['€ -', [], {}],
  ['€ 10,00 - 12,00', [12, 10, 12], {}],
  ['€ 5,00', [5, 5], {}],
  ['€ 7,50 p.u.', 7.5, { showPerHour: true }],
  ['€ +3,00', 3, { showSign: true }],
  ['€ +0,00', 0, { showSign: true }],
  ['€ -3,00', -3, { showSign: true }],
  ['€ 2,500', 2.5, { precision: 3 }],
  // just below the half in binary
  ['€ 1,01', 1.005, {}],
  ['$ 3', 2.5, { precision: 0, currency: '$' }],
] as const)('writes %s', (text, amount, options) => {
  expect(formatCurrency(amount, options)).toBe(text)
})
