/*
 * Checks how numbers and distances are written per language and pattern, with literal results. The
 * language is shared state of the format module, so each test sets the one it needs and Dutch is
 * put back afterwards.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { formatDistanceKm, formatKilometers, formatNumber, numberSeparators, setNumberLocale } from './format'

afterEach(() => setNumberLocale('nl'))

test('German and French have a decimal comma', () => {
  const written = (['de', 'fr'] as const).map((locale) => {
    setNumberLocale(locale)
    const { thousands, decimal } = numberSeparators()
    expect(formatNumber(1234.5)).toBe(`1${thousands}234${decimal}50`)
    return formatNumber(1234.5)
  })
  expect(written).toEqual(['1.234,50', '1\u202f234,50'])
})

// 1.005 gives "1,01" because it is rounded as text; the binary number lies just below the half. In
// "0,[##]" the decimals are optional, from none to two, so 1500 shows none and 1500.25 shows both.
test.each([
  [1234.5, '0,0.00', '1.234,50', '1,234.50'],
  [1.005, '0.00', '1,01', '1.01'],
  [12345.5, '0', '12346', '12346'],
  [12345.5, '0,000', '12.346', '12,346'],
  [-0.04, '0,0.0', '0,0', '0.0'],
  [-1234.56, '0,0.', '-1.235', '-1,235'],
  [1.3, '0.0[0000]', '1,3', '1.3'],
  [1.125, '0.0[0000]', '1,125', '1.125'],
  [1500, '0,[##]', '1.500', '1,500'],
  [1500.25, '0,[##]', '1.500,25', '1,500.25'],
  [12.25, '0[.]0', '12,3', '12.3'],
  [33.333, '#.#', '33,3', '33.3'],
])('%s in %s', (value, pattern, dutch, english) => {
  expect(formatNumber(value, pattern)).toBe(dutch)
  // The same pattern again in another language: a format remembered by its pattern alone would
  // give the Dutch text here.
  setNumberLocale('en')
  expect(formatNumber(value, pattern)).toBe(english)
})

test('Firefox 115 writes numbers too, though it refuses some options', () => {
  class OlderFormat extends Intl.NumberFormat {
    constructor(locale?: Intl.LocalesArgument, options?: Intl.NumberFormatOptions) {
      if (options?.signDisplay === 'negative') throw new RangeError('invalid value for option signDisplay')
      super(locale, options)
    }
  }
  vi.stubGlobal('Intl', { NumberFormat: OlderFormat })
  // No other test uses this pattern, so its format isn't remembered yet and is built with the
  // older class. The first value rounds to zero and loses its minus, the second keeps it.
  expect([-0.00004, -0.5].map((value) => formatNumber(value, '0.0000'))).toEqual(['0,0000', '-0,5000'])
})

test('distances', () => {
  expect(formatDistanceKm(5678.9, 1)).toBe('5.678,9 km')
  expect([formatDistanceKm(5678.9), formatDistanceKm(undefined)]).toEqual(['5.679 km', '-'])
  expect([formatKilometers(12.6), formatKilometers(null)]).toEqual(['13km', '0km'])
  expect(numberSeparators()).toEqual({ thousands: '.', decimal: ',' })
})
