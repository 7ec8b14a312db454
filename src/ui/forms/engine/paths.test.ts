/*
 * Checks path handling as pure functions on small literals, with no form or store involved. Paths
 * are flattened out of data, matched against patterns, and used to read and edit nested values.
 * The edit cases go through one editor whose successive calls build on the same copy, so their
 * order matters. The last cases cover the copying and marker stripping that forms apply to such
 * data.
 */
import { expect, test } from 'vitest'
import { copyData, stripModelMarkers } from './formData'
import {
  editData,
  filterKeysByPatterns,
  flattenKeys,
  getAtPath,
  resolveFieldPatterns,
  toPathPart,
} from './paths'

test.each([
  [undefined, ['a', 'b.c', 'b.d.0.e', 'b.d.1']],
  [0, ['a', 'b']],
  [1, ['a', 'b.c', 'b.d']],
])('flattens keys down to depth %s', (depth, keys) => {
  expect(flattenKeys({ a: 1, b: { c: 2, d: [{ e: 3 }, 4] } }, '', depth)).toEqual(keys)
})

test('takes a date or file for one value, and an empty object or list for none', () => {
  const value = { date: new Date(), file: new File([], 'a.pdf'), list: [], object: {}, nothing: null }
  expect(flattenKeys(value)).toEqual(['date', 'file', 'nothing'])
})

// The dot in a pattern is literal, so "a.*" misses "aXb" and "shifts.1.*" misses "shifts.10.date".
test.each([
  [
    ['shifts.1', 'shifts.1.*'],
    ['shifts.1', 'shifts.1.date'],
  ],
  [['shifts.*'], ['shifts.1', 'shifts.1.date', 'shifts.10.date']],
  [[/date$/g], ['shifts.1.date', 'shifts.10.date']],
  [['a.*'], []],
])('filters keys by %j', (patterns, expected) => {
  const keys = ['shifts', 'shifts.1', 'shifts.1.date', 'shifts.10.date', 'aXb']
  expect(filterKeysByPatterns(keys, patterns)).toEqual(expected)
})

// Here "*" takes digits only, so "x" and "0.break" don't fit; "other" comes back although no path
// has that name.
test('follows one position in a list', () => {
  const paths = ['shifts.0.start', 'shifts.12.start', 'shifts.x.start', 'shifts.0.break.start']
  expect(resolveFieldPatterns(paths, ['shifts.*.start', 'other'])).toEqual([
    'shifts.0.start',
    'shifts.12.start',
    'other',
  ])
})

test('edits a copy and makes what is missing on the way', () => {
  // Frozen, so that a write to a shared object throws instead of passing unnoticed.
  const original = Object.freeze({ a: Object.freeze({ b: 1 }), untouched: {}, text: 'x', empty: [] })
  const editor = editData(original)
  editor.set('a.b', 2)
  // Position 1 of a missing list leaves a hole at 0, which toEqual takes for undefined.
  editor.set('list.1.name', 'Jan')
  editor.set('text.nl', 'y')
  // of the platform, which writes an empty object so
  editor.set('empty.nl', 'z')
  editor.remove('nowhere.x')
  expect(editor.data).toEqual({
    a: { b: 2 },
    untouched: {},
    text: { nl: 'y' },
    empty: { nl: 'z' },
    list: [undefined, { name: 'Jan' }],
  })
  expect(original).toEqual({ a: { b: 1 }, untouched: {}, text: 'x', empty: [] })
  expect(getAtPath(editor.data, 'untouched')).toBe(original.untouched)
  expect(getAtPath(editor.data, 'a.toString')).toBeUndefined()
})

test('a list that gets a named field becomes an object, as a list would lose it when the data is copied', () => {
  const editor = editData({ items: [{ a: 1 }] })
  editor.set('items.type_3.b', 2)
  expect(copyData(editor.data)).toEqual({ items: { 0: { a: 1 }, type_3: { b: 2 } } })
})

test.each([
  ['missing', {}],
  ['an empty list', { rates: [] }],
])('names made of digits are kept beside others where there was %s', (_, data) => {
  const editor = editData(data)
  // "7" first makes a list of length 8. 48213 is beyond 8 + 10,000, so the list turns into an
  // object that keeps 7.
  for (const key of ['7', '48213', '01234', 'a1b2c']) editor.set(`rates.${key}`, 5)
  expect(JSON.parse(JSON.stringify(editor.data))).toEqual({
    rates: { 7: 5, 48213: 5, '01234': 5, a1b2c: 5 },
  })
})

test('keys that people make up are parts of a path, and no places in a list', () => {
  const rates = { 125: 1, 'max. 2.5 h': 2, '100%': 3, '%31': 4 }
  // "125" becomes "%3125", which doesn't look like a position, so an object is made. "%31" becomes
  // "%2531" and is decoded just once, back to "%31".
  const paths = Object.keys(rates).map((key) => `rates.${toPathPart(key)}`)
  const editor = editData({})
  for (const [index, path] of paths.entries()) editor.set(path, index + 1)
  expect(editor.data).toEqual({ rates })
  expect(paths.map((path) => getAtPath({ rates }, path))).toEqual(Object.values(rates))
  for (const path of paths) editor.remove(path)
  expect(editor.data).toEqual({ rates: {} })
})

test('a path cannot reach the prototype of objects', () => {
  editData({}).set('__proto__.polluted', true)
  expect({}).not.toHaveProperty('polluted')
})

test('strips the markers of records, and of records within them', () => {
  const date = new Date()
  // Without a marker of its own this object is passed on whole, so the marker deeper inside stays.
  const plain = { deep: { $model: 'Kept' } }
  const record = { $model: 'Shift', date, plain, list: [{ $model: 'Worker', id: 1 }, 'text'], client: null }
  expect(stripModelMarkers(record)).toEqual({ date, plain, list: [{ id: 1 }, 'text'], client: null })
  expect(stripModelMarkers(date)).toBe(date)
  const copy = copyData(record)
  expect(copy).toEqual(record)
  expect(copy.plain.deep).not.toBe(plain.deep)
})
