/*
 * Checks that records with the old value of a renamed choice still point to that choice after a
 * new one takes its former name.
 */
import { expect, test } from 'vitest'
import { addChoice, type Choice, nameChoice } from './choices'

test('a new choice with the former name of another is told from it', () => {
  const renamed: Choice = { nl: 'Verpleegkundige hbo', value: 'Verpleegkundige' }
  const choices = addChoice([renamed, 'Kok'], { nl: 'Verpleegkundige' })
  // "Verpleegkundige" is still the renamed choice's value, so the new one gets the first free
  // number, 2.
  expect(choices).toEqual([renamed, 'Kok', { nl: 'Verpleegkundige', value: 'Verpleegkundige (2)' }])
  expect(nameChoice(choices, 'Verpleegkundige', 'nl')).toBe('Verpleegkundige hbo')
  expect(nameChoice(choices, 'Verpleegkundige (2)', 'nl')).toBe('Verpleegkundige')
  expect(addChoice(choices, { nl: 'Barista' }).at(-1)).toEqual({ nl: 'Barista' })
})
