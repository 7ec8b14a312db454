import { type Atom, atom, type Getter, type PrimitiveAtom, type Setter } from 'jotai'
import { type AtomFamily, atomFamily } from 'jotai-family'
import { toArray } from '@/core/util/lists'
import { uniqueId } from '@/core/util/uniqueId'
import { isSecretKey } from '../maskSecrets'
import {
  type Arrangement,
  arrangeEntries,
  arrangePaths,
  createPathMover,
  findItemPosition,
} from './arrangement'
import type { FieldArrayItems, FieldError, FieldErrors, FieldState } from './form'
import { buildBaseData, emptyIfBlank, stripModelMarkers, writeFields } from './formData'
import { editData, type FieldPathPattern, filterKeysByPatterns, getAtPath } from './paths'

type ErrorsByPath = ReadonlyMap<string, FieldError[]>

/**
 * Everything that a form remembers, in atoms of its own. A value has an atom for itself, so that typing
 * moves nothing but its field; errors come seldom and lie together.
 */
export function createFormState(initialData: object) {
  // items that come or move take their first values along
  const firstValues = { current: initialData }
  const sourcePositions = new Map<string, number>()
  const createItems = (path: string): FieldArrayItems => {
    const list = getAtPath(firstValues.current, path)
    const itemIds = Array.isArray(list) ? list.map(uniqueId) : []
    itemIds.forEach((id, position) => {
      sourcePositions.set(id, position)
    })
    return { itemIds }
  }

  const valueFamily = atomFamily((path: string) => atom(getAtPath(firstValues.current, path)))
  const labelFamily = atomFamily((_path: string) => atom<string | undefined>(undefined))
  const itemsFamily = atomFamily((path: string) => atom(createItems(path)))

  const errorsAtom = atom<ErrorsByPath>(new Map())
  const fieldErrorsFamily = atomFamily((path: string) => atom((get) => get(errorsAtom).get(path)))
  const fieldFamily = atomFamily((path: string) =>
    atom(
      (get): FieldState => ({ value: get(valueFamily(path)), errors: get(fieldErrorsFamily(path)) }),
      (get, set, state: FieldState) => {
        set(valueFamily(path), state.value)
        set(errorsAtom, withErrors(get(errorsAtom), { [path]: state.errors }))
      },
    ),
  )

  return {
    /** What the form started from, as the record is now. */
    sourceAtom: atom(initialData),
    /** Where the items of lists stand in the source, by their id; the user's own items are not in it. */
    sourcePositions,
    /** What the user had changed when the form was last sent: fields, and lists with all their items. */
    sent: { values: new Map<string, unknown>(), lists: new Map<string, ListItems>() },
    firstValues,
    createItems,
    valueFamily,
    labelFamily,
    itemsFamily,
    errorsAtom,
    fieldErrorsFamily,
    fieldFamily,
    pathsAtom: atom<readonly string[]>([]),
    deletedPathsAtom: atom<readonly string[]>([]),
    fieldArrayPathsAtom: atom<readonly string[]>([]),
    resetCountAtom: atom(0),
    /** Fields of lists that are off the screen; they return with their list. */
    restingPathsAtom: atom<readonly string[]>([]),
  }
}

export type FormState = ReturnType<typeof createFormState>

/** What stands in an item of a list, by the path of each field within it. */
export type ItemFields = Record<string, unknown>

export interface ListItems {
  itemIds: readonly string[]
  fields: readonly ItemFields[]
}

/** The errors with those of some paths replaced; a path without errors is left out. */
export function withErrors(
  errors: ErrorsByPath,
  changes: { [path: string]: FieldError[] | undefined },
): ErrorsByPath {
  const changed = new Map(errors)
  for (const [path, list] of Object.entries(changes)) {
    if (list?.length) changed.set(path, list)
    else changed.delete(path)
  }
  return changed.size || errors.size ? changed : errors
}

export function createDataSelector(state: FormState) {
  const sourceSelector = atom((get) => stripModelMarkers(get(state.sourceAtom)))
  const baseSelector = atom((get) =>
    buildBaseData({
      initialData: get(sourceSelector),
      deletedPaths: get(state.deletedPathsAtom),
      fieldArrayPaths: get(state.fieldArrayPathsAtom),
    }),
  )
  return atom((get) => {
    const lists = new Set(get(state.fieldArrayPathsAtom))
    const paths = get(state.pathsAtom).filter((path) => !lists.has(path))
    return writeFields(
      get(baseSelector),
      paths.map((path) => [path, get(state.valueFamily(path))]),
    )
  })
}

/** The names of the rows that a path leads through; one without a name goes by its number. */
function listRows({ labelFamily }: FormState, get: Getter, path: string): (string | number)[] {
  const keys = path.split('.')
  return keys.flatMap((key, index) =>
    /^\d+$/.test(key) ? (get(labelFamily(keys.slice(0, index + 1).join('.'))) ?? Number(key) + 1) : [],
  )
}

const describeErrors = (state: FormState, get: Getter, path: string, errors: readonly FieldError[]) =>
  errors.map((error) => ({
    ...error,
    label: get(state.labelFamily(path)),
    rows: listRows(state, get, error.part ? `${path}.${error.part}` : path),
  }))

export const createErrorsSelector = (state: FormState) =>
  atom((get): FieldErrors => {
    const errors = get(state.errorsAtom)
    if (!errors.size) return {}
    const invalid = get(state.pathsAtom).filter((path) => errors.has(path))
    return Object.fromEntries(
      invalid.map((path) => [path, describeErrors(state, get, path, errors.get(path)!)]),
    )
  })

export const createOtherErrorsSelector = (state: FormState, otherErrorsAtom: Atom<FieldErrors>) =>
  atom((get): FieldErrors => {
    const entries = Object.entries(get(otherErrorsAtom))
    return Object.fromEntries(
      entries.map(([path, errors]) => [path, describeErrors(state, get, path, errors)]),
    )
  })

const withPaths = (list: readonly string[], added: readonly string[]): readonly string[] => {
  const known = new Set(list)
  const missing = [...new Set(added)].filter((path) => !known.has(path))
  return missing.length ? [...list, ...missing] : list
}

const withoutPaths = (list: readonly string[], removed: readonly string[]): readonly string[] => {
  const dropped = new Set(removed)
  return list.some((path) => dropped.has(path)) ? list.filter((path) => !dropped.has(path)) : list
}

export function registerFields(
  state: FormState,
  set: Setter,
  paths: readonly string[],
  values: readonly unknown[] = [],
  labels: string | readonly (string | undefined)[] = [],
): void {
  paths.forEach((path, index) => {
    if (values[index] !== undefined) set(state.valueFamily(path), values[index])
    const label = typeof labels === 'string' ? labels : labels[index]
    if (label) set(state.labelFamily(path), label)
  })
  set(state.pathsAtom, (registered) => withPaths(registered, paths))
}

/** What looks empty is empty; only a password may be made of spaces. */
export function emptyBlankFields({ pathsAtom, valueFamily }: FormState, get: Getter, set: Setter): void {
  for (const path of get(pathsAtom)) {
    if (!isSecretKey(path.slice(path.lastIndexOf('.') + 1))) set(valueFamily(path), emptyIfBlank)
  }
}

/** Gives the paths that went. */
export function unregisterFields(
  state: FormState,
  get: Getter,
  set: Setter,
  patterns: FieldPathPattern | readonly FieldPathPattern[],
): string[] {
  const removed = filterKeysByPatterns(get(state.pathsAtom), toArray(patterns))
  set(state.pathsAtom, (paths) => withoutPaths(paths, removed))
  set(state.deletedPathsAtom, (paths) => withPaths(paths, removed))
  set(state.restingPathsAtom, (paths) => withoutPaths(paths, filterKeysByPatterns(paths, toArray(patterns))))
  return removed
}

/** Shows a list, with the fields that went off the screen with it. */
export function registerFieldArray(state: FormState, get: Getter, set: Setter, list: string): void {
  // makes its items, which tell the rows apart from now on
  state.itemsFamily(list)
  const returning = get(state.restingPathsAtom).filter((path) => path.startsWith(`${list}.`))
  set(state.restingPathsAtom, (paths) => withoutPaths(paths, returning))
  set(state.pathsAtom, (paths) => withPaths(paths, returning))
  set(state.fieldArrayPathsAtom, (paths) => withPaths(paths, [list]))
}

export function unregisterFieldArray(state: FormState, get: Getter, set: Setter, list: string): void {
  const removed = unregisterFields(state, get, set, `${list}.*`)
  set(state.restingPathsAtom, (paths) => withPaths(paths, removed))
  set(state.fieldArrayPathsAtom, (paths) => withoutPaths(paths, [list]))
  // what is left of the first list would be items without their fields
  set(state.deletedPathsAtom, (paths) => withPaths(paths, [list]))
}

type MovePath = (path: string) => string | undefined

/** Moves what is kept by path within a list; a path that nothing moves to gets its first value. */
function moveMembers<Value>(
  family: AtomFamily<string, PrimitiveAtom<Value>>,
  { get, set, list, move, first }: ListMove & { first: (path: string) => Value },
): void {
  const moved = new Map<string, Value>()
  const places = new Set<string>()
  for (const path of family.getParams()) {
    if (findItemPosition(list, path) === undefined) continue
    places.add(path)
    const target = move(path)
    if (target === undefined) continue
    places.add(target)
    moved.set(target, get(family(path)))
  }
  for (const path of places) set(family(path), moved.has(path) ? (moved.get(path) as Value) : first(path))
}

interface ListMove {
  get: Getter
  set: Setter
  list: string
  move: MovePath
}

function moveErrors(errors: ErrorsByPath, move: MovePath): ErrorsByPath {
  if (!errors.size) return errors
  return new Map(
    Array.from(errors).flatMap(([path, list]) => {
      const target = move(path)
      return target === undefined ? [] : [[target, list] as const]
    }),
  )
}

const moveAll = (paths: readonly string[], move: MovePath) => paths.flatMap((path) => move(path) ?? [])

/** Puts the items of a list in their new places, with all that belongs to them. */
export function arrangeItems(
  state: FormState,
  get: Getter,
  set: Setter,
  list: string,
  arrangement: Arrangement,
): void {
  const { firstValues, itemsFamily, valueFamily, pathsAtom } = state
  const itemsAtom = itemsFamily(list)
  const { itemIds } = get(itemsAtom)
  const firstItems = getAtPath(firstValues.current, list)
  const entries = itemIds.map((_, position) => (Array.isArray(firstItems) ? firstItems[position] : undefined))
  const editor = editData(firstValues.current)
  editor.set(
    list,
    arrangeEntries(entries, arrangement, ({ value }) => value),
  )
  firstValues.current = editor.data

  const change = { get, set, list, move: createPathMover(list, arrangement) }
  moveMembers(valueFamily, { ...change, first: (path) => getAtPath(firstValues.current, path) })
  moveMembers(itemsFamily, { ...change, first: state.createItems })
  set(state.errorsAtom, (errors) => moveErrors(errors, change.move))
  set(state.restingPathsAtom, (paths) => moveAll(paths, change.move))
  set(state.fieldArrayPathsAtom, (paths) => moveAll(paths, change.move))

  const paths = get(pathsAtom)
  const arranged = arrangePaths(paths, list, arrangement)
  set(pathsAtom, arranged)
  set(state.deletedPathsAtom, (deleted) => withPaths(deleted, withoutPaths(paths, arranged)))
  set(itemsAtom, { itemIds: arrangeEntries(itemIds, arrangement, () => uniqueId()) })
}
