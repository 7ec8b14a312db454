/*
 * Checks the compressed bytes against pointers written by hand, then whole round trips, then that
 * damaged input throws instead of giving wrong text.
 */
import { expect, test } from 'vitest'
import { compressText, decompressText } from './lzutf8'

const unpadded = (bytes: number[]) => Buffer.from(bytes).toString('base64').replace(/=+$/, '')
const letters = (text: string) => [...Buffer.from(text)]

test('writes a repeated run as a pointer of two or three bytes', () => {
  const far = Array.from({ length: 40 }, (_, index) => `${index}|`).join('')
  // The second "abcd" is 4 bytes long and starts 4 back: 0xc0 | 4 is 0xc4, followed by the
  // distance 4.
  expect(compressText('abcdabcd')).toBe(unpadded([...letters('abcd'), 0xc4, 4]))
  // `far` has 110 characters, so the distance is 114. `compressText` would use the short form for
  // that; the long one is written by hand to test reading it.
  expect(decompressText(unpadded([...letters(`abcd${far}`), 0xe4, 0, far.length + 4]))).toBe(`abcd${far}abcd`)
})

// The last text is longer than the farthest distance a pointer can hold, 32767 bytes.
test.each([
  '',
  'é',
  '{"logic":"And","q":[{"key":"name","type":"Text","value":"💶 één, één"}]}',
  Array.from({ length: 9000 }, (_, index) => `W${index}[S${index % 97}]`).join('&'),
])('reads back what it wrote (%#)', (text) => {
  const compressed = compressText(text)
  expect(compressed).toMatch(/^[A-Za-z0-9+/]*$/)
  // Blanks stand in for "+", as after a trip through a query.
  expect(decompressText(compressed.replaceAll('+', ' '))).toBe(text)
})

// In order: no Base64, an impossible length, a pointer 9 back with nothing written yet, and a byte
// that UTF-8 doesn't have.
test.each(['%%%', 'a', unpadded([0xc4, 9]), unpadded([0xff])])('refuses the damaged text "%s"', (text) => {
  expect(() => decompressText(text)).toThrow()
})
