/*
 * Checks the plain functions behind the quick filters: building a condition, ordering the fields
 * and narrowing the choices.
 */
import { expect, test } from 'vitest'
import type { FilterType } from '@/core/filter/query'
import { buildQuickCondition, countOptions, listQuickOptions, type QuickCondition } from './quickCondition'

/**
 * Each row holds a field's type, what is asked and the expected condition without its key. False
 * still counts as a value, whereas an empty list asks for nothing. A Text field asked for a list
 * changes its type to 'Array'.
 */
const cases: [FilterType, QuickCondition | undefined, object | undefined][] = [
  ['Boolean', { value: false }, { type: 'Boolean', operator: '=', value: false }],
  ['Text', { value: 'a', operator: 'LIKE' }, { type: 'Text', operator: 'LIKE', value: 'a' }],
  ['Text', { values: ['a'] }, { type: 'Array', operator: 'IN', values: ['a'] }],
  ['ModelId', { values: [3] }, { type: 'ModelId', operator: 'IN', values: [3] }],
  ['Date', { operator: '<=', value: 'Today' }, { type: 'Date', operator: '<=', value: 'Today' }],
  ['ModelId', { values: [] }, undefined],
  ['Text', { value: undefined }, undefined],
  ['Text', undefined, undefined],
]

test.each(cases)('a field of type %s that is asked for %j', (type, asked, condition) => {
  // The && keeps an expected undefined as it is, rather than making an object with just a key.
  expect(buildQuickCondition({ key: 'field', type }, asked)).toEqual(
    condition && { key: 'field', ...condition },
  )
})

test('the other fields in use come before those of the bar', () => {
  const option = (key: string, quick = false) => ({ key, type: 'Text', label: key, quick }) as const
  const options = [option('a', true), option('b'), option('c'), option('d', true)]
  const filter = {
    q: [
      { key: 'd', type: 'Text' },
      { key: 'c', type: 'Text' },
    ],
  } as const
  // The order follows the options, not the filter: c is in use without being quick and leads, a
  // and d are quick, and b is neither.
  const shown = listQuickOptions(options, { q: [...filter.q] })
  expect(shown.map(({ key }) => key)).toEqual(['c', 'a', 'd'])
})

test('only values that occur are offered, and the chosen one', () => {
  const options = ['a', 'b', 'c'].map((value) => ({ value }))
  // No record has c, so it stays with a count of 0 only because it is chosen; b drops out.
  expect(countOptions(options, [{ value: 'a', count: 2 }], 'c')).toEqual([
    { value: 'a', count: 2 },
    { value: 'c', count: 0 },
  ])
})
