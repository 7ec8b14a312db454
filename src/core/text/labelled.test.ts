/*
 * Checks how a label and its value are joined per language: of these four only French puts a
 * no-break space before the colon.
 */
import { afterEach, expect, test } from 'vitest'
import { setNumberLocale } from '../numbers/format'
import { labelled } from './labelled'

// The locale is shared state that outlives a test.
afterEach(() => setNumberLocale('nl'))

test.each([
  ['nl', 'Btw: 21'],
  ['en', 'Btw: 21'],
  ['de', 'Btw: 21'],
  ['fr', 'Btw\u00a0: 21'],
] as const)('joins a label and its value as %s writes it', (locale, text) => {
  setNumberLocale(locale)
  expect(labelled('Btw', 21)).toBe(text)
})
