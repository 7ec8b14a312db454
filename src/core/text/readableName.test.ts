/*
 * Checks that direction marks vanish from a name while its letters and accents stay.
 */
import { expect, test } from 'vitest'
import { toReadableName } from './readableName'

test('hidden signs cannot make a name read as another type of file', () => {
  expect(toReadableName('cv-\u202egnp.exe')).toBe('cv-gnp.exe')
  expect(toReadableName('\u2067סיכום\u2069 café.pdf')).toBe('סיכום café.pdf')
})
