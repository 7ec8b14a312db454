/*
 * Pins down what counts as a right IBAN, how an optional field treats being empty, and which web
 * addresses pass. The strict isValidIban refuses blanks while ibanSchema takes them, so the same
 * spaced number fails in one table and passes in the other.
 */
import { expect, test } from 'vitest'
import { isValidIban } from './iban'
import { ibanSchema } from './ibanSchema'
import { optionalIf } from './optionalIf'
import { isValidUrl } from './url'

test.each([
  ['NL91ABNA0417164300', true],
  ['nl91abna0417164300', true],
  ['NO9386011117947', true],
  // another check digit, length and country
  ['NL91ABNA0417164301', false],
  ['NL91ABNA041716430', false],
  ['XX91ABNA0417164300', false],
  ['NL91 ABNA 0417 1643 00', false],
  ['NL91.ABNA.0417.1643.00', false],
  ['', false],
  [null, false],
])('the IBAN %s is right: %s', (value, isValid) => {
  expect(isValidIban(value)).toBe(isValid)
})

// ibanSchema is made without allowEmpty, so it is optionalIf alone that lets '' and null pass.
test.each([
  [true, '', true],
  [true, null, true],
  [true, 'NL00', false],
  [true, 'NL91ABNA0417164300', true],
  // as it may have been stored
  [true, 'NL91 ABNA 0417 1643 00', true],
  [false, '', false],
  [false, undefined, false],
])('with optional %s the bank account %j passes: %s', (isOptional, iban, passes) => {
  expect(optionalIf(ibanSchema(), isOptional).safeParse(iban).success).toBe(passes)
})

test('knows a web address of the allowed kind', () => {
  // Called through an arrow function, as map would otherwise pass the index as schemes.
  expect(['https://vlot.nl', 'http://vlot.nl', 'vlot.nl', ''].map((text) => isValidUrl(text))).toEqual([
    true,
    false,
    false,
    false,
  ])
  expect(isValidUrl('http://vlot.nl', ['http:', 'https:'])).toBe(true)
})
