/*
 * Checks how a form takes in newer source data while the user has changes of their own. A test
 * starts from first data, types or rearranges, sometimes submits, and then calls `follow` with
 * what someone else or a save made of it. The result must keep what the user did, take in what
 * changed elsewhere and hold no row twice. Rows are tried with ids, with other keys and with
 * nothing but their content, both as registered lists and as one value in a single field. The last
 * tests call `pairRows` directly, which finds the old row that belongs to a new one.
 */
import { createStore } from 'jotai'
import { expect, test } from 'vitest'
import { createForm } from './createForm'
import { pairRows } from './followSource'
import type { FormValues } from './form'
import { flattenKeys } from './paths'

function setUp(initialData: FormValues) {
  const store = createStore()
  const form = createForm<FormValues>(store, initialData, () => ({ onSubmit: () => {} }))
  return { form, data: () => store.get(form.atoms.formDataSelector) }
}

// The typed values are keyed by path, and each row of the table is a merge of three versions. With
// roles [1, 2, 3] at first, the user made it [1, 2, 4] and the other side [2, 3, 5]: 3 and 1 are
// gone, 4 and 5 were added, which gives [2, 4, 5]. Where such a merge could change the meaning, as
// with an emptied list of locations, the typed value stays whole.
test.each<[what: string, typed: FormValues, first: FormValues, next: FormValues, expected: FormValues]>([
  [
    'another field',
    { title: 'mine' },
    { title: 'a', code: 1 },
    { title: 'a', code: 2 },
    { title: 'mine', code: 2 },
  ],
  ['the same field', { title: 'mine' }, { title: 'a' }, { title: 'theirs' }, { title: 'mine' }],
  ['a field that was typed back', { title: 'a' }, { title: 'a' }, { title: 'theirs' }, { title: 'theirs' }],
  ['a field that was emptied again', { code: '' }, { code: null }, { code: 'X' }, { code: 'X' }],
  [
    'the same choice of records',
    { role_ids: [1, 2, 4], client_ids: [7] },
    { role_ids: [1, 2, 3], client_ids: null },
    { role_ids: [2, 3, 5], client_ids: [8] },
    { role_ids: [2, 4, 5], client_ids: [7, 8] },
  ],
  [
    'a choice of records that may be all of them, and a file that there is one of',
    { location_ids: [], client_ids: [1, 2, 4], role_ids: [1], logo_file_ids: [11] },
    { location_ids: [1, 2], client_ids: [1, 2], role_ids: [1, 2], logo_file_ids: [10] },
    { location_ids: [1, 2, 8], client_ids: [], role_ids: [2], logo_file_ids: [12] },
    { location_ids: [], client_ids: [1, 2, 4], role_ids: [1], logo_file_ids: [11] },
  ],
  [
    'a neighbour in the same object',
    { 'address.city': 'Ede' },
    { address: { city: 'Epe', street: 'A' } },
    { address: { city: 'Epe', street: 'B' } },
    { address: { city: 'Ede', street: 'B' } },
  ],
  [
    'another day of the same week',
    { week: { same: false, days: [{ day: 1, from: '09:00' }, { day: 2 }] } },
    { week: { same: false, days: [{ day: 1 }, { day: 2 }] } },
    { week: { same: false, days: [{ day: 1 }, { day: 2, from: '10:00' }] } },
    {
      week: {
        same: false,
        days: [
          { day: 1, from: '09:00' },
          { day: 2, from: '10:00' },
        ],
      },
    },
  ],
  [
    'what else may be declared',
    {
      costs: { expenses: [{ cost_id: 2, most: 5 }, { cost_id: 3 }] },
      others: { expenses: [{ cost_id: 1 }] },
    },
    { costs: { expenses: [{ cost_id: 1 }, { cost_id: 2 }] } },
    {
      costs: { expenses: [{ cost_id: 1 }, { cost_id: 2 }, { cost_id: 4 }] },
      others: { expenses: [{ cost_id: 2 }] },
    },
    {
      costs: { expenses: [{ cost_id: 2, most: 5 }, { cost_id: 3 }, { cost_id: 4 }] },
      others: { expenses: [{ cost_id: 1 }, { cost_id: 2 }] },
    },
  ],
  [
    'fields that are known by their names, and the first rows of a list',
    { fields: [{ name: 'a', options: ['x', 'y'] }, { name: 'mine' }], rows: [{ key: 'mine' }] },
    { fields: [{ name: 'a', options: ['x'] }, { name: 'b' }] },
    {
      fields: [{ name: 'b', options: ['z'] }, { name: 'a', options: ['x'] }, { name: 'c' }],
      rows: [{ key: 'd' }],
    },
    {
      fields: [{ name: 'a', options: ['x', 'y'] }, { name: 'mine' }, { name: 'c' }],
      rows: [{ key: 'mine' }, { key: 'd' }],
    },
  ],
  [
    'other wages of a table, and adds a scale',
    {
      rates: [
        { scale_key: 'a', scale_step: 1, wage: 11 },
        { scale_key: 'a', scale_step: 2, wage: 20 },
      ],
    },
    {
      rates: [
        { scale_key: 'a', scale_step: 1, wage: 10 },
        { scale_key: 'a', scale_step: 2, wage: 20 },
      ],
    },
    {
      rates: [
        { scale_key: 'a', scale_step: 1, wage: 10 },
        { scale_key: 'a', scale_step: 2, wage: 22 },
        { scale_key: 'b', scale_step: null, wage: 30 },
      ],
    },
    {
      rates: [
        { scale_key: 'a', scale_step: 1, wage: 11 },
        { scale_key: 'a', scale_step: 2, wage: 22 },
        { scale_key: 'b', scale_step: null, wage: 30 },
      ],
    },
  ],
  [
    'the group of a field',
    {
      fields: [
        { name: 'a', label: 'mine' },
        { name: 'g', fields: [] },
      ],
    },
    { fields: [{ name: 'a' }, { name: 'g', fields: [] }] },
    { fields: [{ name: 'g', fields: [{ name: 'a' }] }] },
    {
      fields: [
        { name: 'a', label: 'mine' },
        { name: 'g', fields: [] },
      ],
    },
  ],
  [
    'another paragraph of a text',
    { text: { content: [{ content: ['mine'] }, { content: [] }] } },
    { text: { content: [{ content: [] }, { content: [] }] } },
    { text: { content: [{ content: [] }, { content: ['theirs'] }] } },
    { text: { content: [{ content: ['mine'] }, { content: [] }] } },
  ],
  [
    'the kind of a value that has rows',
    { rate: { type: 'Scale', steps: [{ step: 2 }] } },
    { rate: { type: 'Scale', steps: [{ step: 1 }] } },
    { rate: { type: 'Fixed', steps: [] } },
    { rate: { type: 'Scale', steps: [{ step: 2 }] } },
  ],
  [
    'data without a field',
    {},
    { settings: { deep: 1 } },
    { settings: { deep: 2 } },
    { settings: { deep: 2 } },
  ],
])('when someone else changes %s', (_, typed, first, next, expected) => {
  const { form, data } = setUp(first)
  // Only typed paths become fields. What has none, such as the code beside a typed title, must
  // still come in from the next data.
  for (const [path, value] of Object.entries(typed)) form.register(path, [value])
  form.follow(next)
  expect(data()).toEqual(expected)
  // A copy with the same content must change nothing; merging a second time could add rows again
  // or drop what was typed.
  form.follow({ ...next })
  expect(data()).toEqual(expected)
})

test('a change that comes in is what a reset goes back to', () => {
  const { form, data } = setUp({ title: 'a' })
  form.register('title', ['mine'])
  form.follow({ title: 'theirs' })
  // The typed title survives the follow, but the reset gives "theirs" and not the "a" that the
  // form began with.
  form.resetForm()
  expect(data()).toEqual({ title: 'theirs' })
})

/**
 * The id is optional because a row that the user adds has none until it is saved.
 */
type Row = { id?: number; name: string; note?: string; fee?: number }

/** A list in a form, with a row of fields for each item as a screen has them. */
function setUpRows(rows: object[]) {
  const { form, data } = setUp({ rows })
  form.registerFieldArray('rows')
  // Only the rows present at the start are registered this way; those added later get their fields
  // from the value given to `arrangeItems`.
  form.register(flattenKeys({ rows }))
  return { form, data }
}

const [a, b, c] = [
  { id: 1, name: 'a' },
  { id: 2, name: 'b' },
  { id: 3, name: 'c' },
]

type Form = ReturnType<typeof setUp>['form']
const type = (row: number, name: string) => (form: Form) => form.setValue(`rows.${row}.name`, name)
/**
 * Appends: the old positions all stay, in their order, and the new value follows.
 */
const add = (value: Row) => (form: Form) =>
  form.arrangeItems('rows', (count) => [...Array(count).keys(), { value }])
const remove = (row: number) => (form: Form) =>
  form.arrangeItems('rows', (count) => [...Array(count).keys()].toSpliced(row, 1))

/**
 * Has the id of `b`, so it is that row with another name, whereas `own` has no id and stands for a
 * new row.
 */
const mine = { ...b, name: 'mine' }
const own = { name: 'own' }

// The ids tell which row is which, whatever its position. In the first case the name is typed in
// row 1, which is `b`; after `c` came in front, the typed name has to be at position 2. A row with
// typed text stays when someone else removes it, and a row that the user removed stays away even
// when someone else changes it.
test.each<[what: string, act: (form: Form) => void, first: Row[], next: Row[], expected: Row[]]>([
  ['adds a row before the one typed in', type(1, 'mine'), [a, b], [c, a, b], [c, a, mine]],
  ['changes another row', type(1, 'mine'), [a, b], [{ ...a, name: 'A' }, b], [{ ...a, name: 'A' }, mine]],
  [
    'changes another field of that row',
    type(0, 'mine'),
    [{ ...b, note: '' }],
    [{ ...b, note: 'x' }],
    [{ ...mine, note: 'x' }],
  ],
  ['removes another row', type(1, 'mine'), [a, b, c], [b, c], [mine, c]],
  ['removes the row that is typed in', type(1, 'mine'), [a, b, c], [a, c], [a, mine, c]],
  ['puts the rows in another order', type(1, 'mine'), [a, b], [b, a], [mine, a]],
  ['adds a row too', add(own), [a], [a, b], [a, own, b]],
  ['removes the row before a new one', add(own), [a, b], [a], [a, own]],
  ['changes a row that was removed', remove(0), [a, b], [{ ...a, name: 'A' }, b], [b]],
  ['adds a row after one was removed', remove(0), [a, b], [a, b, c], [b, c]],
])('when someone else %s, no row is lost or mixed', (_, act, first, next, expected) => {
  const { form, data } = setUpRows(first)
  act(form)
  form.follow({ rows: next })
  expect(data()).toEqual({ rows: expected })
  // a change elsewhere leaves it at that
  form.follow({ rows: next, other: 1 })
  // The same rows with another key beside them are a real change to follow, so the rows are merged
  // once more and must come out the same.
  expect(data()).toEqual({ rows: expected, other: 1 })
})

// In the second case even the known row comes back with another id, 8 instead of 1, so ids alone
// cannot tell that these are the same rows.
test.each([
  ['a new row', [a], [a, { id: 9, name: 'own' }]],
  [
    'rows that get new ids',
    [a],
    [
      { id: 8, name: 'a' },
      { id: 9, name: 'own' },
    ],
  ],
])('what was saved is there once: %s', (_, first, next) => {
  const { form, data } = setUpRows(first)
  form.arrangeItems('rows', () => [0, { value: { name: '' } }])
  // Gives the new row an id field without a value, as a screen would, which the saved id then has
  // to fill.
  form.register('rows.1.id')
  form.setValue('rows.1.name', 'own')
  form.follow({ rows: next })
  // Exactly the saved rows: "own" must not stand there once as the user's new row and once as a
  // row that came in.
  expect(data()).toEqual({ rows: next })
})

/**
 * Without ids, a row can only be known by its name, its fee or its place.
 */
const [costs, rush] = [
  { name: 'costs', fee: 2 },
  { name: 'rush', fee: 5 },
]
/**
 * Names no old position, so all rows that were there go and only the new one is left.
 */
const replace = (value: object) => (form: Form) => form.arrangeItems('rows', () => [{ value }])

// The third case is the hardest: after typing, two rows are called "rush", and the name "costs"
// that one of them had now belongs to a new row. Matching by the old names would join the wrong
// rows.
test.each<[what: string, act: (form: Form) => void, first: object[], saved: object[]]>([
  ['one in the place of another', replace(rush), [costs], [rush]],
  ['one that is no different', replace(costs), [rush, costs], [costs]],
  [
    'one with the earlier name of another, which has that of a third',
    (form) => {
      type(1, 'rush')(form)
      add({ ...costs, fee: 3 })(form)
    },
    [rush, costs],
    [rush, { ...costs, name: 'rush' }, { ...costs, fee: 3 }],
  ],
])('rows without ids are there once and unchanged when they are saved: %s', (_, act, first, saved) => {
  const { form, data } = setUpRows(first)
  act(form)
  // The saved rows are what the form already holds, so nothing may be added, dropped or altered.
  form.follow({ rows: saved })
  expect(data()).toEqual({ rows: saved })
  // so what changes elsewhere comes in
  const next = saved.map((row) => ({ ...row, fee: 9 }))
  // A fee of 9 in each row has to come in, which shows that no row still counts as changed by the
  // user after the save.
  form.follow({ rows: next })
  expect(data()).toEqual({ rows: next })
})

// The first data has only `costs`; `rush` is added and submitted. Each case then does something
// before the saved rows come in.
test.each<[what: string, act: (form: Form) => void, expected: object[]]>([
  ['changed', type(1, 'rushed'), [costs, { ...rush, name: 'rushed' }]],
  ['removed', remove(1), [costs]],
  ['followed by another', add(own), [costs, rush, own]],
])('a new row without an id is there once when it is %s while it is saved', async (_, act, expected) => {
  const { form, data } = setUpRows([costs])
  add(rush)(form)
  // Stands before `act`, so that what was sent differs from what the form holds when the saved
  // rows arrive. `onSubmit` does nothing here; `follow` plays the answer.
  await form.handleSubmit()
  act(form)
  form.follow({ rows: [costs, rush] })
  // In the case of the removal `rush` must not come back: it is the row that was sent, not one
  // that someone else added.
  expect(data()).toEqual({ rows: expected })
  // and stays so when it is saved again
  form.follow({ rows: expected })
  expect(data()).toEqual({ rows: expected })
  // what a colleague removes and puts back is there again
  form.follow({ rows: [costs] })
  // The follow before this one took `rush` out of the source, so its return counts as a new row,
  // also where the user had removed it earlier.
  form.follow({ rows: [costs, rush] })
  expect(data()).toEqual({ rows: [costs, rush] })
})

// Compared with the first data alone, a title that went from "a" to "b" and back would look
// untouched, and the saved "b" would replace it. Only what was sent shows that the user changed it
// again.
test('what the user changes back while it is saved stays so', async () => {
  const { form, data } = setUp({ title: 'a', days: [1], rows: [costs, rush] })
  form.registerFieldArray('rows')
  form.register(flattenKeys({ title: '', rows: [costs, rush] }))
  // The outer array lines up with the paths, so the one field gets [1, 2] as a whole.
  form.register('days', [[1, 2]])
  form.setValue('title', 'b')
  // The space at the end is on purpose: the saved name comes back without it, so what returns is
  // not exactly what was sent.
  type(0, 'mistake ')(form)
  await form.handleSubmit()
  form.setValue('title', 'a')
  form.setValue('days', [1])
  type(0, costs.name)(form)
  form.follow({ title: 'b', days: [1, 2], rows: [{ ...costs, name: 'mistake' }, rush] })
  expect(data()).toEqual({ title: 'a', days: [1], rows: [costs, rush] })
})

test('the same goes in a row that also holds the field as a whole', async () => {
  const row = (rate: number) => ({ limits: null, rates: { night: { rate } } })
  const { form, data } = setUp({ rows: [row(20)] })
  form.registerFieldArray('rows')
  // Registers `rates` as a whole and also a rate inside it, so two fields cover the same value and
  // both have to agree on what was changed.
  form.register(['rows.0.limits', 'rows.0.limits.low', 'rows.0.rates', 'rows.0.rates.night.rate'])
  form.setValue('rows.0.rates.night.rate', 40)
  await form.handleSubmit()
  form.setValue('rows.0.rates.night.rate', 20)
  form.follow({ rows: [row(40)] })
  // Compares only the rates, because the field below `limits` may give that part another shape
  // than the null it began with.
  expect(data()).toMatchObject({ rows: [{ rates: row(20).rates }] })
  // With 40 the row equals the source again. It holds no change of the user, so it may go when the
  // next data has no rows.
  form.setValue('rows.0.rates.night.rate', 40)
  form.follow({ rows: [] })
  expect(data()).toEqual({ rows: [] })
})

// One row carries a key that is sent and comes back; the other has only its name when it is sent
// and returns with an id that the form has not seen.
test.each([
  ['with a key', { key: 'k' }, { key: 'k' }],
  ['that gets its id', {}, { id: 9 }],
])('a new row %s is known when it comes back, removed or changed since', async (_, sent, saved) => {
  const first = { key: 'first', name: 'a' }
  // Each act gets a fresh form below. A removed row must leave nothing, and a changed one must be
  // there once, with the typed name and the saved key or id.
  for (const [act, left] of [
    [remove(1), []],
    [type(1, 'changed'), [{ ...saved, name: 'changed' }]],
  ] as const) {
    const { form, data } = setUpRows([first])
    add({ ...own, ...sent })(form)
    form.register('rows.1.id')
    await form.handleSubmit()
    act(form)
    form.follow({ rows: [first, { ...own, ...saved }] })
    expect(data()).toEqual({ rows: [first, ...left] })
  }
})

// In each case the saved row differs from the sent one in something that is no real change: an
// added id, an id in an inner row, or an object with an empty part where null was.
test.each<[what: string, act: (form: Form) => void, first: object[], saved: object[]]>([
  [
    'in the place of one that was no different',
    (form) => {
      // The row added after this has the name of the removed one but no id, so the form has to see
      // it as new although the user sees no difference.
      remove(1)(form)
      add({ name: b.name })(form)
    },
    [a, b],
    [a, { ...b, id: 9 }],
  ],
  [
    'with rows of its own',
    add({ ...own, steps: [{ id: undefined, sum: 1 }] } as Row),
    [a],
    [a, { ...own, id: 9, steps: [{ id: 8, sum: 1 }] }],
  ],
  [
    'after one with an empty part of nothing',
    (form) => {
      // Registering a field below `limits`, which is null, can turn that null into an object with
      // an empty part, the shape in which it is saved.
      form.register('rows.0.limits.low')
      add(own)(form)
    },
    [{ ...costs, limits: null }],
    [{ ...costs, limits: { low: null } }, own],
  ],
])('a new row %s stays away when it is removed while it is saved', async (_, act, first, saved) => {
  const { form, data } = setUpRows(first)
  act(form)
  await form.handleSubmit()
  // The submitted row is the last one in each case, so the length of the saved list gives its
  // position.
  remove(saved.length - 1)(form)
  form.follow({ rows: saved })
  expect(data()).toEqual({ rows: saved.slice(0, -1) })
})

test('a row with a part that was only emptied again goes when someone else removes it', () => {
  const { form, data } = setUp({ rows: [{ rates: { night: null, day: 2 } }] })
  form.registerFieldArray('rows')
  // The values line up with the paths: none for `rates` and an emptied text for `night`, which was
  // null. That counts as no change, so nothing keeps the row once the source drops it.
  form.register(['rows.0.rates', 'rows.0.rates.night'], [undefined, ''])
  form.follow({ rows: [] })
  expect(data()).toEqual({ rows: [] })
})

// There is no submit here, so the key "b" alone has to join the changed row to the saved one; the
// typed "BB" wins.
test('a new row with a key is there once when it is changed while it is saved', () => {
  const { form, data } = setUpRows([{ key: 'a', name: 'A' }])
  form.arrangeItems('rows', () => [0, { value: { key: 'b', name: 'B' } }])
  form.setValue('rows.1.name', 'BB')
  const first = { key: 'a', name: 'A' }
  form.follow({ rows: [first, { key: 'b', name: 'B' }] })
  expect(data()).toEqual({ rows: [first, { key: 'b', name: 'BB' }] })
})

// A row without an id is known here by its first day, and the user moved that day. The new row for
// the days before then takes the first day that the old one had, so matching by the source's days
// alone would swap the two.
test.each([
  ['is saved as it is', {}, {}],
  ['is the one that a colleague made too', { vat: 'Low', wage: 3 }, { vat: 'Low' }],
])('a period that was made to begin later, after one for the days before it, %s', (_, theirs, expected) => {
  const { form, data } = setUpRows([{ valid_from: '2026-01-01', valid_through: null, vat: 'High', wage: 1 }])
  form.setValue('rows.0.valid_from', '2027-01-01')
  form.setValue('rows.0.wage', 2)
  const earlier = { valid_from: '2026-01-01', valid_through: '2026-12-31', vat: 'High', wage: 1 }
  form.arrangeItems('rows', () => [0, { value: earlier }])
  const later = { valid_from: '2027-01-01', valid_through: null, vat: 'High', wage: 2 }
  form.follow({ rows: [{ ...later, ...theirs }, earlier] })
  // With a colleague's version, "Low" comes in because the user left `vat` alone, while the typed
  // wage of 2 stays above their 3.
  expect(data()).toEqual({ rows: [{ ...later, ...expected }, earlier] })
})

/**
 * These rows have no id, so a changed amount has to be matched by what else the row holds or by
 * its place.
 */
const rate = (step: number, amount: number) => ({ step, amount })
const [low, high] = [rate(1, 10), rate(2, 20)]

// When rows can be told apart, both sides are merged: a typed 11 in step 1 and a 22 from elsewhere
// in step 2 are both kept. When they cannot, the typed list stays whole. That happens where both
// sides changed the only row and one was added, and where two new rows share an id, so the other
// side's change does not come in.
test.each<[what: string, first: object[], typed: object[], next: object[], expected: object[]]>([
  ['changes another row', [low, high], [rate(1, 11), high], [low, rate(2, 22)], [rate(1, 11), rate(2, 22)]],
  ['changes the same row', [low, high], [rate(1, 11), high], [rate(1, 12), high], [rate(1, 11), high]],
  ['adds a row too', [a], [a, mine], [a, c], [a, mine, c]],
  ['adds the same row', [a], [a, mine], [a, b], [a, mine]],
  ['removes another row', [a, b, c], [a, mine, c], [b, c], [mine, c]],
  ['changes a row that was removed', [a, b], [b], [{ ...a, name: 'A' }, b], [b]],
  ['moves the rows', [a, b, c], [a, mine, c], [c, a, b], [c, a, mine]],
  ['adds a row without a key', [low], [rate(1, 11)], [low, high], [rate(1, 11), high]],
  ['adds another row without a key', [low], [low, high], [low, rate(3, 30)], [low, high]],
  ['changes the same row and adds one', [low], [rate(1, 11)], [rate(1, 12), high], [rate(1, 11)]],
  [
    'changes a row, beside two new ones with one key',
    [a],
    [a, b, { ...b }],
    [{ ...a, name: 'A' }],
    [a, b, b],
  ],
])(
  'a list in one field, when someone else %s: nothing typed is lost and no row is there twice',
  (_, first, typed, next, expected) => {
    const { form, data } = setUp({ rows: first })
    // No list is registered: "rows" is one field with the whole array as its value, so the merge
    // has to happen inside that value.
    form.register('rows', [typed])
    form.follow({ rows: next })
    expect(data()).toEqual({ rows: expected })
    // Plays the save of the merged list, after which nothing may move or double.
    form.follow({ rows: expected })
    expect(data()).toEqual({ rows: expected })
  },
)

test('the lists within rows follow too, also where the outer rows have moved', () => {
  const first = [{ id: 1, costs: [{ id: 5, sum: 1 }] }]
  const { form, data } = setUp({ rows: first })
  for (const list of ['rows', 'rows.0.costs']) form.registerFieldArray(list)
  form.register(['rows.0.id', 'rows.0.costs.0.sum'])
  // The new cost has no id and must stay with the row with id 1, which is at position 1 after the
  // follow.
  form.arrangeItems('rows.0.costs', () => [0, { value: { sum: 7 } }])
  form.follow({
    rows: [
      { id: 2, costs: [] },
      {
        id: 1,
        costs: [
          { id: 6, sum: 2 },
          { id: 5, sum: 3 },
        ],
      },
    ],
  })
  // The sum of cost 5 goes from 1 to 3, cost 6 comes in before it and the user's 7 stays at the
  // end. The costs' ids have no field, so the data shows only their sums.
  expect(data()).toEqual({ rows: [{ id: 2 }, { id: 1, costs: [{ sum: 2 }, { sum: 3 }, { sum: 7 }] }] })
})

// The result has an entry for each row of the second list: its position in the first, or undefined
// when it is new. A changed row between two known neighbours is taken for the same one, as "B" for
// "b", but with two candidates for "a", as in "xyb", none is chosen. Equal rows pair in order, and
// the one too many is new.
test.each([
  ['abc', 'abxc', [0, 1, undefined, 2]],
  ['abc', 'aBc', [0, 1, 2]],
  ['abc', 'cab', [2, 0, 1]],
  ['ab', 'xyb', [undefined, undefined, 1]],
  ['aa', 'aaa', [0, 1, undefined]],
])('knows the rows of %s again in %s, without ids', (before, after, pairs) => {
  expect(pairRows([...before], [...after])).toEqual(pairs)
})

test('a period is known by its first day, a fee by its title and others by their record, when another has come too', () => {
  const [first, last, next] = ['', '2026-01-01', '2027-01-01'].map((valid_from) => ({ valid_from }))
  const ended = { ...last, valid_through: '2026-12-31' }
  // The period that got an end is still the one with the same first day, although a new period now
  // stands between the two.
  expect(pairRows([first, last], [first, next, ended])).toEqual([0, undefined, 1])
  // Neither the old row nor the second new one has a first day, which joins them and leaves the
  // first new one without a partner.
  expect(pairRows([{}], [next, { valid_through: '2026-12-31' }])).toEqual([undefined, 0])
  const fees = ['costs', 'rush'].map((title) => ({ title, value: 3 }))
  // The title outweighs the value: 2.5 became 3, and "rush" has that same 3 without being a match.
  expect(pairRows([{ title: 'costs', value: 2.5 }], fees)).toEqual([0, undefined])
  const asked = [{ type_id: 1, required: false }, { type_id: 2 }]
  // The same `type_id` is enough, also when `required` has changed.
  expect(pairRows([{ type_id: 1, required: true }], asked)).toEqual([0, undefined])
  // nobody can tell which of two is meant
  expect(pairRows([last], [ended, { ...last, rate: 2 }])).toEqual([undefined, undefined])
})
