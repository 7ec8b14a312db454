/*
 * Checks the way of a number from text to value and back: createNumberMask clears away what
 * surrounds it, readNumber turns the rest into a number, and writeNumber and stepNumber go the
 * other way. The number locale is shared by these tests, so a test that sets it has to put 'nl'
 * back.
 */
import { maskitoTransform } from '@maskito/core'
import { expect, onTestFinished, test } from 'vitest'
import type { Locale } from '@/core/i18n/translationValue'
import { numberSeparators, setNumberLocale } from '@/core/numbers/format'
import { formatCurrency } from '@/ui/money'
import { createNumberMask, findNumberProblem, readNumber, stepNumber, writeNumber } from './numberText'

/**
 * The four results in each row of the next table stand in this order.
 */
const locales: Locale[] = ['nl', 'de', 'fr', 'en']

test.each<[text: string, numbers: (number | undefined)[]]>([
  ['1.234,50', [1234.5, 1234.5, 1234.5, 1234.5]],
  ['1,234.50', [1234.5, 1234.5, 1234.5, 1234.5]],
  ['1 234,50', [1234.5, 1234.5, 1234.5, 1234.5]],
  ['12.500', [12500, 12500, 12.5, 12.5]],
  ['12,500', [12.5, 12.5, 12.5, 12500]],
  ['12\u202f500', [12500, 12500, 12500, 12500]],
  ['12.50', [12.5, 12.5, 12.5, 12.5]],
  ['12,50', [12.5, 12.5, 12.5, 12.5]],
  ['0.125', [0.125, 0.125, 0.125, 0.125]],
  ['1.234.567', [1234567, 1234567, 1234567, 1234567]],
  ['-1,', [-1, -1, -1, -1]],
  [',5', [0.5, 0.5, 0.5, 0.5]],
  ['1.234.5', [undefined, undefined, undefined, undefined]],
  ['12 50', [undefined, undefined, undefined, undefined]],
  ['-', [undefined, undefined, undefined, undefined]],
])('reads %s in Dutch, German, French and English', (text, numbers) => {
  expect(locales.map((locale) => readNumber(text, numberSeparators(locale)))).toEqual(numbers)
})

test.each([
  ['€ 1.234,50', '1.234,50'],
  ['€ -3,00', '-3,00'],
  ['all-in € 15,50', '15,50'],
  ['12 EUR', '12 '],
  ['€ 1.250,-', '1.250,'],
  ['7,50 per uur', '7,50  '],
  ['abc', ''],
  // never the number of the digits alone
  ['26;50', '26;50'],
  ['8:30 uur', '8:30 '],
  ['2x 125', '2x 125'],
  ['1½ uur', '1½ '],
  ['12 EUR 500', '12 EUR 500'],
  ['ca. € 12', '12'],
  ['30 Min.', '30 '],
  ['2O,5O', '20,50'],
])('pastes %s as %s', (text, expected) => {
  // maskitoTransform runs the preprocessors with the action 'validation', so keepNumber gets the
  // whole text at once and the branch for 'insert' isn't taken.
  expect(maskitoTransform(text, createNumberMask())).toBe(expected)
})

test.each(locales)('a price that shows in %s can be pasted', (locale) => {
  setNumberLocale(locale)
  // Runs after a failed expectation too; writeNumber below counts on the decimal comma of 'nl'.
  onTestFinished(() => setNumberLocale('nl'))
  for (const price of [0, 0.05, 999.99, 1000, -1234567.5]) {
    const pasted = maskitoTransform(formatCurrency(price, { showPerHour: true }), createNumberMask())
    expect(readNumber(pasted, numberSeparators(), 2)).toBe(price)
  }
})

// Both bounds are inclusive, and null, an empty input, passes even with a minimum.
test.each([
  [undefined, {}, 'format'],
  [12.345, { precision: 2 }, 'format'],
  [undefined, { precision: 0 }, 'whole'],
  [12.5, { precision: 0 }, 'whole'],
  [-5, { min: 0 }, 'too-low'],
  [6, { max: 5 }, 'too-high'],
  [5, { min: 5, max: 5, precision: 0 }, undefined],
  [null, { min: 1 }, undefined],
])('takes %s within %j unless it is %s', (number, limits, problem) => {
  expect(findNumberProblem(number, limits)).toBe(problem)
})

test('writes a number as it stands in an input', () => {
  // As a double 1.005 lies just under its decimal value, so a plain toFixed(2) would give 1.00.
  expect(writeNumber(1.005, 2)).toBe('1,01')
  expect(writeNumber(1234.5)).toBe('1234,5')
  // The arrow function keeps the index that map passes along from being taken for the precision.
  expect([null, 0].map((value) => writeNumber(value))).toEqual(['', '0'])
})

// The result is a multiple of the step, not just the value plus the step: 7 - 5 = 2 is 0.4 steps,
// which rounds to 0.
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
