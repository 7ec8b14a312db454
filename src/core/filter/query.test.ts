/*
 * Checks how a filter is written as text, compared with another and made from a plain map, and
 * which condition or filter field the definitions derive from a type. The comparisons reuse two
 * conditions that filterFromObject makes while the module loads, so an error there stops all these
 * tests.
 */
import { expect, test } from 'vitest'
import { AttributeType } from '../enums/attributes'
import { attributeToFilterDefinition, defaultFilterCondition } from './definitions'
import { type FilterQuery, filterFromObject, isSameFilter, serializeFilter } from './query'

test('only what the platform knows of a filter is sent, in a fixed order', () => {
  const fromScreen = {
    q: [
      { values: [], operator: 'IN', type: 'Array', key: 'status', label: { nl: 'Status' } },
      { logic: 'Or', isOpen: true, q: [{ value: 0, type: 'Number', key: 'hours' }] },
    ],
  }
  // Compared as text because the order of the fields matters here, which toEqual would overlook.
  // The label and isOpen are gone, while the value 0 and the empty list stay.
  expect(serializeFilter(fromScreen as FilterQuery)).toBe(
    '{"q":[{"key":"status","type":"Array","operator":"IN","values":[]},' +
      '{"logic":"Or","q":[{"key":"hours","type":"Number","value":0}]}]}',
  )
})

const { q } = filterFromObject({ city: 'Ede', age: 30 })
/**
 * Relies on the conditions coming in the order of the map's fields: city first, then age.
 */
const [inEde, aged] = q as [FilterQuery['q'][0], FilterQuery['q'][0]]

// Order, a left out "And", the logic around a single part and an "And" nested in another make no
// difference. An empty query, an empty list and undefined all count as no filter, and a null part
// is skipped.
test.each<[FilterQuery | undefined, FilterQuery | undefined, boolean]>([
  [{ q }, { logic: 'And', q: [{ ...aged }, { ...inEde }] }, true],
  [{ q }, { logic: 'Or', q }, false],
  [{ q: [inEde] }, { logic: 'Or', q: [{ q: [inEde] }] }, true],
  [{ q: [inEde, { q: [aged] }] }, { q }, true],
  [{ q: [inEde] }, { q: [{ ...inEde, value: 'Edam' }] }, false],
  [undefined, { logic: 'Or', q: [] }, true],
  [[] as unknown as FilterQuery, undefined, true],
  [undefined, { q }, false],
  [{ q: [inEde, null as unknown as FilterQuery] }, { q: [inEde] }, true],
])('%j asks the same as %j: %s', (one, other, expected) => {
  // Asked both ways round, since the answer may not depend on which filter comes first.
  expect([isSameFilter(one, other), isSameFilter(other, one)]).toEqual([expected, expected])
})

test('a plain map becomes a query', () => {
  const map = {
    status: ['Open', 'Booked'],
    worker_id: null,
    client_id: 4,
    archived: undefined,
    date: { type: 'Date', operator: 'BETWEEN', value: 'Today', key: 'other' },
    is_internal: { operator: '!=', value: true },
  }
  // The undefined field gives no condition, whereas null asks for "IS NULL". For date the map's
  // own key wins over the "other" inside, and is_internal gets its type from the value true.
  expect(filterFromObject(map)).toEqual({
    logic: 'And',
    q: [
      { key: 'status', type: 'Array', operator: 'IN', values: ['Open', 'Booked'] },
      { key: 'worker_id', type: 'Text', operator: 'IS NULL' },
      { key: 'client_id', type: 'Number', operator: '=', value: 4 },
      { key: 'date', type: 'Date', operator: 'BETWEEN', value: 'Today' },
      { key: 'is_internal', type: 'Boolean', operator: '!=', value: true },
    ],
  })
})

test('a field starts with a condition that fits its type', () => {
  const key = 'field'
  expect(defaultFilterCondition({ key, type: 'Text' })).toEqual({ key, type: 'Text', operator: 'LIKE' })
  expect(defaultFilterCondition({ key, type: 'ModelId' })).toMatchObject({ operator: 'IN', values: [] })
  expect(defaultFilterCondition({ key, type: 'GeoDistance' })).toMatchObject({ operator: '<=', value: 25 })
  expect(defaultFilterCondition({ key, type: 'Contract' })).toEqual({ key, type: 'Contract', value: true })
  // Wrapped in a function so that expect can catch the error. This type can be evaluated but has
  // no starting condition.
  expect(() => defaultFilterCondition({ key, type: 'DateTimeFlag' })).toThrow(
    'Unknown filter type: DateTimeFlag',
  )
})

test('custom attributes can be filtered on', () => {
  const options = ['Rood', 'Blauw']
  const label = { nl: 'Kleur' }
  expect(attributeToFilterDefinition({ name: 'custom_a', type: 'enum', label, options }, 'worker')).toEqual({
    key: 'worker.custom_a',
    type: 'Array',
    label,
    group: 'worker',
    icon: 'caret-square-down',
    options,
  })
  // Without a label the name serves as the Dutch one, and without a group the key is the bare
  // name.
  expect(attributeToFilterDefinition({ name: 'custom_b', type: 'boolean' })).toEqual({
    key: 'custom_b',
    type: 'Boolean',
    label: { nl: 'custom_b' },
    icon: 'toggle-on',
  })
  // The type is an enum definition here instead of a name, so it matches no case and becomes a
  // text chosen from a list.
  expect(attributeToFilterDefinition({ name: 'custom_c', type: AttributeType })).toMatchObject({
    type: 'Text',
    textMode: 'Select',
    icon: 'list',
  })
  const typeOf = (type: AttributeType) => attributeToFilterDefinition({ name: 'custom_d', type }).type
  // "time" has no case of its own either and ends up as "Text".
  expect((['number', 'currency', 'date', 'modelId', 'time'] as const).map(typeOf)).toEqual([
    ...['Number', 'Number', 'Date', 'ModelId', 'Text'],
  ])
})
