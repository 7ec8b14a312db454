/*
 * Runs filter conditions against small records and compares the outcome with fixed expectations.
 * The table holds, for each filter type, conditions with values that must pass and values that
 * must fail; one generated test per condition feeds them through applyFilter. Further tests cover
 * nested logic, dotted keys, documents and conditions that can't be decided from the record. The
 * clock is frozen before each test, because names such as "Today" are turned into a day while a
 * condition is compiled.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest'
import { applyFilter, compileFilter, matchFilterQuery } from './evaluate'
import type { FilterCondition, FilterQuery } from './query'

/**
 * Stands next to null in the lists because the two can differ: Number(null) is 0 and passes "<
 * 10", while Number(undefined) is NaN and fails every such comparison.
 */
const absent = undefined

/** One condition against the value in a record's field. */
const passes = (value: unknown, condition: Omit<FilterCondition, 'key'>) =>
  applyFilter({ key: 'field', ...condition }, { field: value })

/**
 * The key and type are left out because passes fills in the key and the table's own key gives the
 * type. An empty list checks nothing on that side.
 */
type Case = [condition: Omit<FilterCondition, 'key' | 'type'>, passing: unknown[], failing: unknown[]]

/** Every list holds record values. */
const cases: Partial<Record<FilterCondition['type'], Case[]>> = {
  Text: [
    [{ operator: '=', value: 'a' }, ['a'], ['A', 'ab', null, absent]],
    [{ operator: '=', value: 4 }, [4], ['4']],
    [{ operator: '=', value: '' }, [], ['', null]],
    [{ operator: '!=', value: 'a' }, ['A', null, absent], ['a']],
    [{ operator: 'LIKE', value: 'ann' }, ['Joanna', 'ANN'], ['an n', null, absent]],
    [{ operator: 'LIKE', value: 'j%n' }, ['Jan', 'x jolien x'], ['nj', 'jap']],
    [{ operator: 'LIKE', value: 'a%a' }, ['aa'], ['a']],
    [{ operator: 'LIKE', value: 'c++ (x' }, ['ik ken C++ (x)'], ['c (x', 'ccc x']],
    [{ operator: 'LIKE', value: 'a.c_' }, ['a.c_'], ['abcd']],
    [{ operator: 'LIKE', value: '%' }, ['', null, absent, 'a'], []],
    [{ operator: 'LIKE', value: '2,3' }, [[1, 2, 3]], [[2, 4]]],
    [{ operator: 'LIKE', value: 12 }, [3124, 'nr 12'], [21]],
    [{ operator: 'NOT LIKE', value: 'ann' }, ['Jan', null], ['Anne']],
    [{ operator: 'IN', values: ['a', 1] }, ['a', 1], ['1', 'b', null]],
    [{ operator: 'IN', value: 'a' }, [], ['a']],
    [{ operator: 'NOT IN', values: ['a'] }, ['b', null], ['a']],
    [{ operator: 'IS NULL' }, [null, absent], ['', 0, 'a']],
    [{ operator: 'IS NOT NULL' }, ['', 0, 'a'], [null, absent]],
    [{ operator: '>', value: 'a' }, [], ['b']],
  ],
  Number: [
    [{ operator: '=', value: 5 }, [5], ['5', 4, null]],
    [{ operator: '!=', value: 5 }, [4, '5', null], [5]],
    [{ operator: '<', value: 10 }, [9, null], [10, absent]],
    [{ operator: '<=', value: 10 }, [10], [11, absent]],
    [{ operator: '>', value: -1 }, [0, null], [-1, absent]],
    [{ operator: '>=', value: 10 }, [10], [9, null]],
    [{ operator: '>', value: 0 }, [1], [0, null, absent]],
    [{ operator: '=', value: 0 }, [0], [1, null, absent]],
    [{ operator: '=' }, [], [0, null, absent]],
    [{ operator: 'BETWEEN', value: 0, valueMax: 2 }, [0, 1], [3, absent]],
    [{ operator: 'BETWEEN', value: 2, valueMax: 4 }, [2, 4], [1, 5, null, absent]],
    [{ operator: 'BETWEEN', value: 2 }, [], [2, 3]],
    [{ operator: 'IN', value: 2, values: [2] }, [], [2]],
  ],
  Boolean: [
    [{ operator: '=', value: false }, [false], [true, null, 0]],
    [{ operator: '!=', value: true }, [false, null], [true]],
    [{ operator: '!=' }, [], [true, false, null]],
    [{ operator: 'IN', value: true }, [], [true]],
  ],
  DateTimeFlag: [
    [{ operator: '=', value: true }, ['2026-03-04 10:00:00'], [null, absent, '']],
    [{ operator: '!=', value: true }, [null, absent], ['2026-03-04 10:00:00']],
    [{ operator: '>', value: true }, [], ['2026-03-04 10:00:00']],
  ],
  Date: [
    [{ operator: '=' }, ['2026-03-04', null, absent], []],
    // a day is all that it holds, up to the last minute
    [{ operator: '=', value: '2026-03-04' }, ['2026-03-04', '2026-03-04 08:00:00'], [null, absent]],
    [{ operator: '<=', value: '2026-03-04' }, ['2026-03-04 23:59:59'], ['2026-03-05 00:00:00']],
    [{ operator: '>', value: '2026-03-04' }, ['2026-03-05'], ['2026-03-04 08:00:00']],
    [
      { operator: '=', value: 'Today' },
      ['2026-03-04', '2026-03-04 08:00:00', new Date('2026-03-03T23:30:00Z')],
      ['2026-03-03'],
    ],
    [{ operator: '>=', value: 'Today' }, ['2026-03-04', '2026-03-04 08:00:00'], ['2026-03-03 23:59:59']],
    [{ operator: '<', value: 'Tomorrow' }, ['2026-03-04 23:59:59'], ['2026-03-05']],
    [{ operator: '!=', value: 'Yesterday' }, ['2026-03-04'], ['2026-03-03', null]],
    [
      { operator: 'BETWEEN', value: 'Yesterday', valueMax: 'Today' },
      ['2026-03-03', '2026-03-04 08:00:00'],
      ['2026-03-02', '2026-03-05'],
    ],
    [{ operator: 'BETWEEN', value: '2026-03-03' }, ['2026-03-03', '2030-01-01'], ['2026-03-02']],
    [{ operator: 'BETWEEN', valueMax: '2026-03-03' }, ['2020-01-01', '2026-03-03'], ['2026-03-04', null]],
    [{ operator: 'BETWEEN' }, ['2026-03-03', null], []],
    // 4 March 2026 is a Wednesday; the last moment is Sunday in Amsterdam, still Saturday in UTC
    [
      { operator: 'DAYOFWEEK IN', values: [2, 3, '4'] },
      ['2026-03-04', '2026-03-02 23:30:00'],
      ['2026-03-05', null],
    ],
    [{ operator: 'DAYOFWEEK IN', values: [1] }, [new Date('2026-03-07T23:30:00Z')], ['2026-03-07']],
    [{ operator: 'DAYOFWEEK IN' }, [], ['2026-03-04']],
    [{ operator: 'DAYOFWEEK NOT IN', values: [4] }, ['2026-03-05'], ['2026-03-04', absent]],
    [{ operator: 'DAYOFWEEK NOT IN' }, [], ['2026-03-04']],
    [{ operator: 'LIKE', value: '2026' }, [], ['2026']],
  ],
  Array: [
    [{ operator: 'IN', values: [1, 2] }, [1, [2, 9]], [3, [], [9], '1', null, absent]],
    [{ operator: 'NOT IN', values: [1, 2] }, [3, [], null, absent], [1, [2, 9]]],
    [{ operator: 'IN', values: [0, ''] }, [], [0, '']],
  ],
  ModelId: [
    [{ operator: 'IN' }, [], [1, null]],
    [{ operator: 'NOT IN' }, [1, null], []],
  ],
  GeoDistance: [
    // from Utrecht: Amersfoort lies 20 km away, Groningen 159 km
    [
      { operator: '<=', value: 25, latLng: [5.1214, 52.0907, 'Utrecht'] },
      [{ coordinates: [5.3878, 52.1561] }],
      [{ coordinates: [6.5665, 53.2194] }, { coordinates: null }, null, absent],
    ],
    [
      { operator: '>=', value: 25, latLng: [5.1214, 52.0907, 'Utrecht'] },
      [{ coordinates: [6.5665, 53.2194] }],
      [{ coordinates: [5.3878, 52.1561] }, null, absent],
    ],
    [{ operator: '<=', value: 5 }, [null, { coordinates: [0, 0] }], []],
    [{ operator: '<=', latLng: [5, 52] }, [null], []],
  ],
}

beforeEach(() => {
  // In Amsterdam this is 00:30 on 4 March, so "Today" must be 2026-03-04 and "Yesterday"
  // 2026-03-03. Taking the day from UTC would put the relative dates in the table one day early.
  vi.useFakeTimers({ now: new Date('2026-03-03T23:30:00Z') })
})

afterEach(() => {
  vi.useRealTimers()
  // Puts console.warn back after the test that silences it, so that its calls don't leak into
  // another test.
  vi.restoreAllMocks()
})

// Object.entries types the filter type as a plain string, which is why it is cast below.
describe.each(Object.entries(cases))('%s', (type, conditions) => {
  // Each row is spread over the three parameters, and %j prints the condition as the title of its
  // test.
  test.each(conditions)('%j', (condition, passing, failing) => {
    const isPassing = (value: unknown) =>
      passes(value, { ...condition, type: type as FilterCondition['type'] })
    // Comparing the values that went wrong with an empty list, instead of checking one boolean,
    // makes a failure name the offending values.
    expect(passing.filter((value) => !isPassing(value))).toEqual([])
    expect(failing.filter(isPassing)).toEqual([])
  })
})

/**
 * Against the record used below, with status "Open" and size 5, this condition passes and isLarge
 * fails because 5 isn't more than 10. One of each is what tells "And" from "Or".
 */
const isOpen: FilterCondition = { key: 'status', type: 'Text', operator: '=', value: 'Open' }
const isLarge: FilterCondition = { key: 'size', type: 'Number', operator: '>', value: 10 }

// An empty "And" passes and an empty "Or" doesn't, as with every and some on an empty list. In the
// nested row isLarge fails, but the inner query needs isOpen, which passes, and an "Or" that
// isOpen also satisfies. The last row goes through JSON.parse, whose result is untyped, to get an
// unknown logic in: it passes although size is 5 and not 1.
test.each<[FilterQuery, boolean]>([
  [{ q: [] }, true],
  [{ logic: 'Or', q: [] }, false],
  [{ q: [isOpen, isLarge] }, false],
  [{ logic: 'Or', q: [isOpen, isLarge] }, true],
  [{ logic: 'Or', q: [isLarge, { q: [isOpen, { logic: 'Or', q: [isLarge, isOpen] }] }] }, true],
  [
    JSON.parse('{"logic": "Xor", "q": [{"key": "size", "type": "Number", "operator": "=", "value": 1}]}'),
    true,
  ],
])('the logic of %j', (query, expected) => {
  expect(matchFilterQuery(query, { status: 'Open', size: 5 })).toBe(expected)
})

test('a dotted key steps into relations and lists', () => {
  // The null client checks that a path can run through a missing relation without throwing.
  const record = { worker: { roles: [{ id: 3 }, { id: 7 }] }, client: null }
  const hasId = (key: string, value: number) =>
    applyFilter({ key, type: 'Number', operator: '=', value }, record)
  // The part "1" is an index into the list, so this reads the second role, whose id is 7.
  expect(hasId('worker.roles.1.id', 7)).toBe(true)
  expect(hasId('worker.roles.2.id', 7)).toBe(false)
  expect(applyFilter({ key: 'client.address.city', type: 'Text', operator: 'IS NULL' }, record)).toBe(true)
})

/**
 * Today is the last valid day, and that day still counts. A null valid_from is replaced by the day
 * that is checked, so it sets no limit.
 */
const diploma = { document_type_id: 3, valid_from: null, valid_until: '2026-03-04' }

// Rows without a fifth value ask for type 3 through the parameter's default. Against 4 March, a
// document that ended on the 3rd or starts on the 5th doesn't count.
test.each([
  ['a valid one', [{ document_type_id: 4 }, diploma], true],
  ['one that ended', [{ ...diploma, valid_until: '2026-03-03' }], false],
  ['one of later', [{ ...diploma, valid_from: '2026-03-05', valid_until: null }], false],
  ['none', [], false],
  ['one that staff have yet to look at', [{ ...diploma, document_type_id: 5 }], false, 5],
  [
    'one that staff have looked at',
    [{ ...diploma, document_type_id: 5, verified_at: '2026-03-01' }],
    true,
    5,
  ],
])('whether a worker has a document: %s', (_, documents, has, type = 3) => {
  // Only type 5 asks for verification, so its document counts once verified_at is filled. Neither
  // type sets a dateValidationType, so validity is checked against today.
  const document_types = [{ id: 3 }, { id: 5, settings: { requiresStaffVerification: true } }]
  const worker = { documents, document_types }
  const ask = (value: boolean) =>
    applyFilter({ key: `worker.documentType:${type}`, type: 'Document', value }, { worker })
  // With a known list of documents, asking for false is the exact opposite of asking for true,
  // also when the list is empty.
  expect([ask(true), ask(false)]).toEqual([has, !has])
  // Without a worker the answer is false before any documents are read.
  expect(applyFilter({ key: `worker.documentType:${type}`, type: 'Document', value: true }, {})).toBe(false)
})

// The diploma ends on 4 March. A "ShiftDate" type checks the shift's day, so a shift on the 5th
// fails; without a date it falls back to today and passes. Under "Now" the shift's date is
// ignored.
test.each([
  ['ShiftDate', '2026-03-04', true],
  ['ShiftDate', '2026-03-05', false],
  ['ShiftDate', undefined, true],
  ['Now', '2026-03-05', true],
])('a document that must be valid on the day %s, for a shift on %s: %s', (dateValidationType, date, has) => {
  const document_types = [{ id: 3, settings: { dateValidationType } }]
  // The date belongs to the record itself and not to the worker, since it is read from the top
  // level whatever the key's path is.
  const record = { date, worker: { documents: [diploma], document_types } }
  expect(applyFilter({ key: 'worker.documentType:3', type: 'Document', value: true }, record)).toBe(has)
})

test('what only the platform can tell hides nothing from a list, and lets no rule count', () => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue()
  // A contract has no test of its own. The document condition gets as far as the undecided case
  // because it asks for false: asking for true would stop at the missing worker.
  const conditions: FilterCondition[] = [
    { key: 'contractType:3', type: 'Contract', value: true },
    { key: 'worker.documentType:3', type: 'Document', value: false },
  ]
  for (const condition of conditions) {
    // The predicate is compiled once for the three records and remembers that it has warned.
    // Compiling it per record, as applyFilter does, would warn three times.
    expect([{}, {}, {}].filter(compileFilter(condition))).toHaveLength(3)
    expect(warn).toHaveBeenLastCalledWith(`[applyFilter] Not implemented: ${condition.type}`)
    // The strict variant answers false for the same condition and doesn't warn.
    expect(matchFilterQuery({ q: [condition] }, {})).toBe(false)
  }
  // One warning for each of the two conditions, despite three records each and the strict call.
  expect(warn).toHaveBeenCalledTimes(2)
})
