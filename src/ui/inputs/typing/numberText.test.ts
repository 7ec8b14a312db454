import { maskitoTransform } from '@maskito/core'
import { expect, test } from 'vitest'
import { numberSeparators } from '@/core/numbers/format'
import { cleanNumber, createNumberMask, readNumber, stepNumber, writeNumber } from './numberText'

const dutch = numberSeparators('nl-nl')
const english = numberSeparators('en-us')

test.each([
  ['1.234,50', dutch, '1234,50'],
  ['1,234.50', dutch, '1234,50'],
  ['€ 1.234', dutch, '1234'],
  ['1.234.567', dutch, '1234567'],
  ['1,234', dutch, '1,234'],
  ['12.5', dutch, '12,5'],
  ['€ -3,00', dutch, '-3,00'],
  ['1,234', english, '1234'],
  ['12,5', english, '12.5'],
  ['abc', dutch, ''],
])('pastes %s as the number that it is', (text, separators, expected) => {
  expect(cleanNumber(text, separators)).toBe(expected)
})

test.each([
  ['12,345', { precision: 2 }, '12,35'],
  ['12,5', { precision: 0 }, '13'],
  ['-5', { allowNegative: false }, '5'],
  ['1a2', {}, '12'],
])('lets %s stand in an input %j as %s', (text, options, expected) => {
  const mask = createNumberMask({ separators: dutch, allowNegative: true, ...options })
  expect(maskitoTransform(text, mask)).toBe(expected)
})

test('reads what it writes', () => {
  expect(writeNumber(1.005, 2)).toBe('1,01')
  expect(writeNumber(1234.5)).toBe('1234,5')
  expect([null, 0].map((value) => writeNumber(value))).toEqual(['', '0'])
  expect(['1,', '-', '', ',5'].map((text) => readNumber(text, dutch))).toEqual([1, null, null, 0.5])
})

test.each([
  [2.5, 1, {}, 4],
  [0.2, 1, { step: 0.1 }, 0.3],
  [0.3, -1, { step: 0.1 }, 0.2],
  [3, 1, { max: 3 }, 3],
  [2, -1, { min: 2 }, 2],
  [7, -1, { step: 5 }, 0],
] as const)('steps from %d by %d within %j to %d', (value, direction, bounds, expected) => {
  expect(stepNumber(value, direction, bounds)).toBe(expected)
})
