/*
 * Builds a form around one Jotai store, with nothing rendered. The field atoms, the submit atoms
 * and the holds of the inputs are made once per call, and the functions in the returned object
 * share them through closures. Changes that touch several atoms go through one write atom, while a
 * single value is set directly. Submitting gets the same pieces handed to it, and data from
 * outside comes in through `follow`, which merges it with what the user typed.
 */
import { isEqual } from 'es-toolkit'
import { type Atom, atom, type createStore, type Getter, type Setter } from 'jotai'
import { toArray } from '@/core/util/lists'
import { createFieldHolds } from './fieldHolds'
import { followSource } from './followSource'
import type { FieldError, FieldHold, FormApi, FormOptions } from './form'
import {
  arrangeItems,
  createDataSelector,
  createErrorsSelector,
  createFormState,
  createOtherErrorsSelector,
  registerFieldArray,
  registerFields,
  unregisterFieldArray,
  unregisterFields,
  withErrors,
} from './formState'
import { getAtPath } from './paths'
import { createSubmit, createSubmitState } from './submit'

export type Store = ReturnType<typeof createStore>

type Change = (get: Getter, set: Setter) => void

/** Writes all that a change sets at once, so that no reader sees half of it. */
const changeAtom = atom(null, (get, set, change: Change) => change(get, set))

/**
 * The derived atom has no write function, so whoever gets it can subscribe to it but not set the
 * source through it.
 */
const readOnly = <Value>(source: Atom<Value>): Atom<Value> => atom((get) => get(source))

/** A form without a screen. Its options are read anew at every submit; it may have one that closes meanwhile. */
export function createForm<Data extends object>(
  store: Store,
  initialData: Partial<Data> | null | undefined,
  readOptions: () => FormOptions<Data>,
  isShown = () => true,
): FormApi<Data> {
  const fields = createFormState(initialData ?? {})
  const submit = createSubmitState()
  const fieldHolds = createFieldHolds()
  const formDataSelector = createDataSelector(fields) as Atom<Data>
  const change = (apply: Change) => store.set(changeAtom, apply)

  function setValue(path: string, value: unknown) {
    store.set(fields.valueFamily(path), value)
  }

  /** A refused submit has shown what an input said at its field: that goes as soon as it is no longer so. */
  function takeBack(path: string, previous: FieldHold | undefined) {
    // Only an error that was held can have been shown at a field; "busy" and a function waiting to
    // be called leave nothing to take back.
    if (typeof previous !== 'object') return
    const remaining = fieldHolds.listErrors()[path] ?? []
    // Several inputs may hold a path, so the error stays while another one still says the same.
    if (remaining.some((error) => isEqual(error, previous))) return
    const leaveOut = (errors: readonly FieldError[] = []) =>
      errors.filter((error) => !isEqual(error, previous))
    change((get, set) => {
      const errors = get(fields.errorsAtom)
      if (errors.has(path)) set(fields.errorsAtom, withErrors(errors, { [path]: leaveOut(errors.get(path)) }))
      // an input without a field of its own
      const { [path]: others, ...rest } = get(submit.otherErrorsAtom)
      // When nothing is left, the path itself is dropped instead of keeping an empty list under
      // it.
      const left = leaveOut(others)
      if (others) set(submit.otherErrorsAtom, left.length ? { ...rest, [path]: left } : rest)
    })
  }

  function resetForm() {
    change((get, set) => {
      const paths = get(fields.pathsAtom)
      // Only registered paths are written. The first values are read at the time of the reset, so
      // it goes back to data that was followed since and not to `initialData`.
      for (const path of paths) set(fields.valueFamily(path), getAtPath(fields.firstValues.current, path))
      const cleared = Object.fromEntries(paths.map((path) => [path, undefined]))
      set(fields.errorsAtom, (errors) => withErrors(errors, cleared))
      // Counting up lets readers notice a reset even when it changed no value.
      set(fields.resetCountAtom, (count) => count + 1)
    })
  }

  return {
    atoms: {
      isSubmittingAtom: readOnly(submit.isSubmittingAtom),
      submitErrorAtom: readOnly(submit.submitErrorAtom),
      pathsAtom: readOnly(fields.pathsAtom),
      fieldArrayPathsAtom: readOnly(fields.fieldArrayPathsAtom),
      formDataSelector,
      validationErrorsSelector: createErrorsSelector(fields),
      otherErrorsAtom: createOtherErrorsSelector(fields, submit.otherErrorsAtom),
      laterChangesAtom: readOnly(submit.laterChangesAtom),
      refusalCountAtom: readOnly(submit.refusalCountAtom),
      resetCountAtom: readOnly(fields.resetCountAtom),
      fieldArrayFamily: fields.itemsFamily,
    },
    getFieldAtom: fields.fieldFamily,
    register: (paths, values, labels) =>
      change((_, set) => registerFields(fields, set, toArray(paths), values, labels)),
    unregister: (patterns) => change((get, set) => void unregisterFields(fields, get, set, patterns)),
    registerFieldArray: (path) => change((get, set) => registerFieldArray(fields, get, set, path)),
    unregisterFieldArray: (path) => change((get, set) => unregisterFieldArray(fields, get, set, path)),
    arrangeItems: (path, arrange) =>
      change((get, set) => {
        // The count is read within the change, so `arrange` works with the list as it is then. It
        // gives the old positions to keep, in their new order, and a `{ value }` for each new
        // item: with three items, [0, 2] drops the middle one.
        const count = get(fields.itemsFamily(path)).itemIds.length
        arrangeItems(fields, get, set, path, arrange(count))
      }),
    handleSubmit: createSubmit({
      fields,
      submit,
      fieldHolds,
      formDataSelector,
      read: store.get,
      change,
      readOptions,
      isShown,
      setValue,
      resetForm,
    }),
    // The hold is replaced first, because `takeBack` looks at the errors that are left and would
    // otherwise still find the old one there.
    holdField: (input, path, hold) => takeBack(path, fieldHolds.hold(input, path, hold)),
    releaseField(input) {
      const held = fieldHolds.release(input)
      if (held) takeBack(held.path, held.hold)
    },
    takeOverTyped() {
      // Runs before the errors are listed, since a function called here may leave an error behind
      // that has to count.
      fieldHolds.takeOver()
      return !fieldHolds.listErrors()['']
    },
    // The dot after the path keeps "rows.1" from finding a mistake in "rows.10.name"; a mistake at
    // the path itself is not found either.
    findMistake: (path) =>
      Object.entries(fieldHolds.listErrors()).find(([field]) => field.startsWith(`${path}.`))?.[1][0],
    setValue,
    nameRow: (path, name) => store.set(fields.labelFamily(path), name),
    resetForm,
    follow(source) {
      const next = source ?? {}
      // Compares by content, so a new object with the same data causes no merge and no
      // notification.
      if (isEqual(next, store.get(fields.sourceAtom))) return
      change((get, set) => followSource(fields, get, set, next))
    },
    initialData,
  }
}
