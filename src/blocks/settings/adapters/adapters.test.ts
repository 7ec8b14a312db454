/*
 * Pins down two helpers of the adapter settings: which defaults still have to be filled in, and
 * where a column ends up when it is moved.
 */
import { expect, test } from 'vitest'
import { moveColumn } from './moveColumn'
import { listMissingDefaults } from './useAdapterDefaults'

// Zero, empty text and null count as filled in, so just absent paths are listed.
test.each([
  [{}, ['settings.days', 'settings.texts.credit', 'settings.texts.debit']],
  [{ days: 14 }, ['settings.texts.credit', 'settings.texts.debit']],
  [{ days: 0, texts: { credit: '', debit: null } }, []],
  // of an adapter that was chosen before
  [{ columns: ['id'], texts: { credit: 'Terug' } }, ['settings.days', 'settings.texts.debit']],
])('settings %j get defaults for %j only', (settings, paths) => {
  // A default of null is never listed.
  const defaults = { days: 30, off: null, texts: { credit: 'Terugstorting', debit: 'Betaal' } }
  expect(listMissingDefaults({ settings }, defaults, 'settings').map(([path]) => path)).toEqual(paths)
})

// Places count without the moved column: a leaves b c, so place 2 is the end. Below zero means the
// front, and no place removes.
test.each<[name: string, place: number | undefined, columns: string]>([
  ['new', 2, 'a b new c'],
  ['new', 3, 'a b c new'],
  ['a', 2, 'b c a'],
  ['c', 0, 'c a b'],
  ['a', -1, 'a b c'],
  ['b', undefined, 'a c'],
])('column %s at place %s gives %s', (name, place, columns) => {
  expect(moveColumn(['a', 'b', 'c'], name, place)).toEqual(columns.split(' '))
})
