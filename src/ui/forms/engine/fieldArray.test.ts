/*
 * Checks how lists in a form behave when their items are added, removed or moved. Each test makes
 * a form on a store of its own, registers the list and its fields, and rearranges them through
 * `arrangeItems`. It then compares the data, errors, ids or paths read back from the atoms. Most
 * cases are written out by hand; one runs pseudo-random changes against a plain array that serves
 * as the model.
 */
import { createStore } from 'jotai'
import { expect, test } from 'vitest'
import type { Arrangement, NewItem } from './arrangement'
import { createForm } from './createForm'
import type { FormValues } from './form'
import { writeFields } from './formData'

function setUp(initialData: FormValues = {}) {
  const store = createStore()
  const form = createForm<FormValues>(store, initialData, () => ({ onSubmit: () => {} }))
  return {
    form,
    data: () => store.get(form.atoms.formDataSelector),
    errors: () => store.get(form.atoms.validationErrorsSelector),
    itemIds: (path: string) => store.get(form.atoms.fieldArrayFamily(path)).itemIds,
    paths: () => store.get(form.atoms.pathsAtom),
    value: (path: string) => store.get(form.getFieldAtom(path)).value,
    // Spreads the field's present state first, so that only its errors are replaced and its value
    // stays.
    setErrors: (path: string, message: string) =>
      store.set(form.getFieldAtom(path), { ...store.get(form.getFieldAtom(path)), errors: [{ message }] }),
  }
}

/**
 * Gives a function from the item count to an arrangement: `insertAt(1, x)` with three items gives
 * [0, { value: x }, 1, 2].
 */
const insertAt = (index: number, value: unknown) => (count: number) =>
  [...Array(count).keys()].toSpliced(index, 0, { value } as never) as Arrangement

/**
 * `removeAt(0)` with three items gives [1, 2]; an index past the end keeps them all.
 */
const removeAt = (index: number) => (count: number) =>
  [...Array(count).keys()].filter((position) => position !== index)

test('values and errors move with their items, by whole positions', () => {
  // Twelve items give positions of two digits, where "shifts.1" is also the beginning of
  // "shifts.10" and "shifts.11". Comparing paths as bare text would mix them up.
  const names = [...'abcdefghijkl']
  const { form, data, errors, itemIds, setErrors } = setUp({ shifts: names.map((name) => ({ name })) })
  form.registerFieldArray('shifts')
  form.register(names.map((_, position) => `shifts.${position}.name`))
  form.setValue('shifts.10.name', 'typed')
  setErrors('shifts.10.name', 'Fout')
  const before = itemIds('shifts')

  form.arrangeItems('shifts', insertAt(1, { name: 'new' }))
  // The typed value moves from position 10 to 11 because the new item comes in at 1.
  expect(data().shifts).toEqual(['a', 'new', ...'bcdefghij', 'typed', 'l'].map((name) => ({ name })))
  expect(Object.keys(errors())).toEqual(['shifts.11.name'])
  // Without the id of the new item the old ids are left in their old order, so no item got another
  // identity by moving.
  expect(itemIds('shifts').toSpliced(1, 1)).toEqual(before)

  form.arrangeItems('shifts', removeAt(0))
  expect(Object.keys(errors())).toEqual(['shifts.10.name'])
  form.arrangeItems('shifts', () => [])
  // A list without items stays in the data as an empty array.
  expect(data()).toEqual({ shifts: [] })
})

test('an item that takes the place of a removed one starts empty', () => {
  const { form, data, value } = setUp({ shifts: [{ name: 'a', comment: 'first' }] })
  form.registerFieldArray('shifts')
  form.register(['shifts.0.name', 'shifts.0.comment'])
  form.arrangeItems('shifts', removeAt(0))
  form.arrangeItems('shifts', insertAt(0, { name: 'b' }))
  form.register('shifts.0.comment')
  // `toEqual` treats a key that holds undefined as absent; what this rules out is that "first"
  // returns from the removed item.
  expect(data()).toEqual({ shifts: [{ name: 'b', comment: undefined }] })
  expect(value('shifts.0.name')).toBe('b')
})

test('a field that shows for the first time after a move has the value of its own item', () => {
  const { form, value } = setUp({ shifts: [{ comment: 'first' }, { comment: 'second' }] })
  form.registerFieldArray('shifts')
  form.arrangeItems('shifts', removeAt(0))
  // The comment was never registered, so its value has to come from the initial data of the item
  // that moved, not from what stood at position 0 there.
  expect(value('shifts.0.comment')).toBe('second')
})

test('the lists within items move with them', () => {
  const { form, data, itemIds } = setUp({
    shifts: [{ expenses: [{ value: 1 }] }, { expenses: [{ value: 2 }, { value: 3 }] }],
  })
  // The inner lists are registered before the outer one, so the order of registering must not
  // matter for the move.
  for (const list of ['shifts.0.expenses', 'shifts.1.expenses', 'shifts']) form.registerFieldArray(list)
  form.register(['shifts.0.expenses.0.value', 'shifts.1.expenses.0.value', 'shifts.1.expenses.1.value'])
  const second = itemIds('shifts.1.expenses')
  form.arrangeItems('shifts', removeAt(0))
  // Ids belong to the items: those of the second inner list are now found under the path of the
  // first.
  expect(itemIds('shifts.0.expenses')).toEqual(second)
  expect(data()).toEqual({ shifts: [{ expenses: [{ value: 2 }, { value: 3 }] }] })
  form.arrangeItems('shifts.0.expenses', () => [])
  expect(data()).toEqual({ shifts: [{ expenses: [] }] })
})

test('a list that leaves the screen leaves the data, and returns with all its fields', () => {
  const { form, data } = setUp({ shifts: [{ name: 'a' }] })
  form.registerFieldArray('shifts')
  form.register('shifts.0.name')
  // This item was not in the initial data, so its return below shows that the list remembers more
  // than what it began with.
  form.arrangeItems('shifts', insertAt(1, { id: 5, name: 'b' }))
  form.unregisterFieldArray('shifts')
  expect(data()).toEqual({})
  form.registerFieldArray('shifts')
  expect(data()).toEqual({ shifts: [{ name: 'a' }, { id: 5, name: 'b' }] })
})

/** Numbers that look random and are the same at every run. */
function createRandom(seed: number) {
  let state = seed
  return (limit: number) => {
    // The product stays far below 2 to the power 53, so the arithmetic is exact. A seed of zero
    // would give nothing but zeros; those used here are multiples of 7919.
    state = (state * 48271) % 2147483647
    return state % limit
  }
}

/**
 * Keeps the fields flat by their path within the item, such as "rate.value"; `writeFields` nests
 * them for the comparison.
 */
interface ModelItem {
  id: string
  fields: Record<string, unknown>
}

test.each([1, 2, 3, 4, 5])('any row of changes leaves the list as a plain list would be (%i)', (seed) => {
  const random = createRandom(seed * 7919)
  const initial = [...Array(random(4)).keys()].map((number) => ({ name: `initial ${number}` }))
  const { form, data, itemIds } = setUp({ rows: initial, other: 'stays' })
  form.registerFieldArray('rows')
  form.register([...initial.keys()].map((position) => `rows.${position}.name`))
  form.register('other')
  let model: ModelItem[] = initial.map((fields, index) => ({
    id: itemIds('rows')[index]!,
    fields: { ...fields },
  }))

  for (let step = 0; step < 300; step++) {
    // May be one past the last item. There is no item then, so the step falls through to the
    // insertion, which appends.
    const position = random(model.length + 1)
    const item = model[position]
    const field = ['name', 'note', 'rate.value'][random(3)]!
    if (random(3) === 0 && item) {
      // Registering with a value adds the field where the item has none yet and overwrites it
      // where it has.
      form.register(`rows.${position}.${field}`, [step])
      item.fields[field] = step
    } else if (random(2) && item) {
      form.arrangeItems('rows', removeAt(position))
      model = model.toSpliced(position, 1)
    } else {
      form.arrangeItems('rows', insertAt(position, writeFields({}, [[field, step]])))
      // The form makes up the id of a new item, so the model reads it there; from then on it must
      // stay with that item.
      model = model.toSpliced(position, 0, { id: itemIds('rows')[position]!, fields: { [field]: step } })
    }

    // Compared after each step, so a failure points at the change that caused it.
    expect(data().rows).toEqual(model.map(({ fields }) => writeFields({}, Object.entries(fields))))
    expect(itemIds('rows')).toEqual(model.map(({ id }) => id))
  }
  expect(data().other).toBe('stays')
})

test('a new item may be a plain value, or be kept whole below some depth', () => {
  const { form, data, paths } = setUp()
  form.registerFieldArray('list')
  const items: NewItem[] = [{ value: 'text' }, { value: { roles: [1, 2] }, depth: 0 }, { value: undefined }]
  form.arrangeItems('list', () => items)
  expect(data()).toEqual({ list: ['text', { roles: [1, 2] }] })
  // Depth 0 keeps the array at "list.1.roles" as one value instead of a path for each role. The
  // undefined item gets no path and no place in the data.
  expect(paths()).toEqual(['list.0', 'list.1.roles'])
})
