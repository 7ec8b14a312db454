// A form follows the record that it started from: what changes there comes in wherever the user has changed
// nothing. What the user has changed stays, and so do the items that the user works on.
import { isEqual, isPlainObject, mapValues, union } from 'es-toolkit'
import type { Getter, Setter } from 'jotai'
import { compact } from '@/core/util/lists'
import { findItemPosition, type NewItem } from './arrangement'
import { depthOf, writeFields } from './formData'
import { arrangeItems, type FormState, type ItemFields, type ListItems } from './formState'
import { type DataEditor, editData, getAtPath, isContainer } from './paths'

const readList = (data: object, path: string): readonly unknown[] => {
  const list = getAtPath(data, path)
  return Array.isArray(list) ? list : []
}

type ReadKey = (row: unknown) => unknown

const readKey: ReadKey = (row) => (isContainer(row) ? (row.id ?? row.key) : undefined) ?? undefined

const isPeriod = (row: unknown) => isContainer(row) && ('valid_from' in row || 'valid_through' in row)

/** What a row without an id goes by: periods by their first day, others by their title or what they are about. */
function findTitle(rows: readonly unknown[]): ReadKey {
  return rows.some(isPeriod)
    ? (row) => getAtPath(row, 'valid_from') || 'always'
    : (row) => getAtPath(row, 'title') || readName(row) || readReference(row)
}

/**
 * For each row of a list the position that it had in the list before: rows are known by their id or key, or
 * else by what they hold, or by what they go by. Others that stand between the same neighbours are the same
 * rows, changed.
 */
export function pairRows(
  before: readonly unknown[],
  after: readonly unknown[],
  keyOf: ReadKey = readKey,
): (number | undefined)[] {
  const free = new Set(before.keys())
  const pairs = after.map((row) => {
    const key = keyOf(row)
    const isSameRow = (other: unknown) => (key === undefined ? isEqual(other, row) : keyOf(other) === key)
    const found = [...free].find((position) => isSameRow(before[position]))
    if (found !== undefined) free.delete(found)
    return found
  })
  const titleOf = findTitle([...before, ...after])
  const [titles, nextTitles] = [before.map(titleOf), after.map(titleOf)]
  after.forEach((row, place) => {
    const title = keyOf(row) === undefined ? nextTitles[place] : undefined
    if (pairs[place] !== undefined || title === undefined) return
    const [found, ...others] = [...free].filter((position) => titles[position] === title)
    if (found === undefined || others.length || nextTitles.filter((next) => next === title).length > 1) return
    free.delete(found)
    pairs[place] = found
  })
  for (let start = 0; start < pairs.length; start++) {
    if (pairs[start] !== undefined) continue
    let end = start
    while (end < pairs.length && pairs[end] === undefined) end++
    const first = start ? pairs[start - 1]! + 1 : 0
    const next = pairs[end] ?? before.length
    const run = [...after.slice(start, end), ...before.slice(first, next)]
    const isFree = before.slice(first, next).every((_, index) => free.has(first + index))
    if (next - first === end - start && isFree && run.every((row) => keyOf(row) === undefined)) {
      for (let index = start; index < end; index++) pairs[index] = first + index - start
    }
    start = end
  }
  return pairs
}

/** All entries of both lists: those that only the second has keep their neighbour. */
function weave<Entry>(main: readonly Entry[], other: readonly Entry[]): Entry[] {
  const woven = [...main]
  other.forEach((entry, index) => {
    if (woven.includes(entry)) return
    woven.splice(index ? woven.indexOf(other[index - 1]!) + 1 : 0, 0, entry)
  })
  return woven
}

const isAscending = (numbers: readonly number[]) =>
  numbers.every((number, index) => !index || number > numbers[index - 1]!)

/** An object of nothing but empty fields is nothing too. */
const isNothing = (value: unknown): boolean =>
  isPlainObject(value)
    ? Object.values(value).every(isNothing)
    : value === null || value === undefined || value === '' || (Array.isArray(value) && !value.length)

const trimText = (value: unknown) => (typeof value === 'string' ? value.trim() : value)

/** A field that was emptied again is as it was, whichever way its input says so; of a text no outer spaces are saved. */
const isSameValue = (one: unknown, other: unknown) =>
  isEqual(trimText(one), trimText(other)) || (isNothing(one) && isNothing(other))

/** Whether a value comes back as it was sent: the platform may have given ids, and have emptied or trimmed texts. */
export function comesBackAs(sent: unknown, value: unknown): boolean {
  if (isSameValue(sent, value)) return true
  if (!isContainer(sent) || !isContainer(value)) return false
  return union(Object.keys(sent), Object.keys(value)).every(
    (key) => key === 'id' || comesBackAs(sent[key], value[key]),
  )
}

const isRowList = (value: unknown): value is readonly unknown[] =>
  Array.isArray(value) && value.every((row) => isContainer(row) && !Array.isArray(row))

/** The one record that a row is about. */
function readReference(row: unknown): unknown {
  const ids = isContainer(row) ? Object.keys(row).filter((name) => name.endsWith('_id')) : []
  return ids.length === 1 ? getAtPath(row as object, ids[0]!) : undefined
}

/** A cell of a table, such as the wage of a scale's step, is known by the keys and steps that it names. */
function readCell(row: unknown): unknown {
  const names = isContainer(row) ? Object.keys(row).filter((name) => /_(key|step)$/.test(name)) : []
  const cell = names.sort().map((name) => getAtPath(row, name))
  return cell.join(' ') || undefined
}

/** In a tree the name doesn't tell: someone may have moved the row into another one. */
function readName(row: unknown): unknown {
  if (!isContainer(row)) return undefined
  const holdsRows = Object.values(row).some((value) => Array.isArray(value) && value.some(readName))
  return holdsRows ? undefined : getAtPath(row, 'name')
}

/** Rows without keys that are each about another record or cell are known by that, and others by a name of their own. */
function findKey(lists: readonly (readonly unknown[])[]): ReadKey {
  const tellsApart = (keyOf: ReadKey) =>
    lists.every((list) => {
      const keys = list.map(keyOf)
      return !keys.includes(undefined) && new Set(keys).size === keys.length
    })
  const hasKeys = lists.flat().some((row) => readKey(row) !== undefined)
  return (!hasKeys && [readReference, readCell, readName].find(tellsApart)) || readKey
}

/** A row by its position before, a new one by its key, or by itself when it has none. */
type RowName = number | string | object

/**
 * A list that is one value, and that someone else has changed too: row by row, where the user's changes go
 * first. When rows without keys leave a doubt about which is which, the user's list stays.
 */
function mergeRows(before: unknown, mine: unknown, theirs: unknown): unknown {
  if (!isRowList(before) || !isRowList(mine) || !isRowList(theirs)) return mine
  const keyOf = findKey([before, mine, theirs])
  const nameRows = (rows: readonly unknown[]): RowName[] => {
    const pairs = pairRows(before, rows, keyOf)
    return rows.map((row, place) => pairs[place] ?? (keyOf(row) === undefined ? { row } : `${keyOf(row)}`))
  }
  const [own, others] = [nameRows(mine), nameRows(theirs)]
  const hasNameless = (names: readonly RowName[]) => names.some((name) => typeof name === 'object')
  const isInDoubt = (names: readonly RowName[]) =>
    new Set(names).size < names.length ||
    (hasNameless(names) && !before.every((_, position) => names.includes(position)))
  if (isInDoubt(own) || isInDoubt(others) || (hasNameless(own) && hasNameless(others))) return mine

  const isOwn = (name: RowName) =>
    own.includes(name) && !(typeof name === 'number' && isEqual(mine[own.indexOf(name)], before[name]))
  const kept = own.filter((name) => others.includes(name) || isOwn(name))
  const coming = others.filter((name) => own.includes(name) || typeof name !== 'number')
  const isInOrder = isAscending(own.filter((name) => typeof name === 'number'))
  return (isInOrder ? weave(coming, kept) : weave(kept, coming)).map((name) =>
    isOwn(name) ? mine[own.indexOf(name)] : theirs[others.indexOf(name)],
  )
}

/**
 * Chosen records that someone else has chosen from too: what either has added or taken away counts. An empty list
 * may stand for all records: where either has one, or both together would, the user's own choice stays.
 */
function mergeIds(before: unknown, mine: readonly unknown[], theirs: readonly unknown[]): readonly unknown[] {
  const known = Array.isArray(before) ? before : []
  const kept = mine.filter((id) => theirs.includes(id) || !known.includes(id))
  const merged = [...kept, ...theirs.filter((id) => !known.includes(id) && !mine.includes(id))]
  return mine.length && theirs.length && merged.length ? merged : mine
}

/** Of files there may be one place only. */
const holdsChosenRecords = (path: string) => path.endsWith('_ids') && !path.endsWith('file_ids')

/** Rows with lists of their own make a tree, such as a text with its paragraphs, which only makes sense as a whole. */
const isPlainRowList = (value: unknown): boolean =>
  isRowList(value) && !value.some((row) => Object.values(row as object).some(Array.isArray))

/** The lists in a value like a week's schedule; when its other members differ too, they may belong together. */
function mergeListsWithin(before: unknown, mine: unknown, theirs: unknown): unknown {
  const first = before ?? {}
  if (!isPlainObject(first) || !isPlainObject(mine) || !isPlainObject(theirs)) return mine
  const isMergeable = (key: PropertyKey) =>
    [first[key] ?? [], mine[key], theirs[key]].every(isPlainRowList) ||
    (isEqual(mine[key], first[key]) && isEqual(theirs[key], first[key]))
  const keys = union(Object.keys(mine), Object.keys(theirs))
  return keys.every(isMergeable)
    ? mapValues(mine, (value, key) => mergeRows(first[key] ?? [], value, theirs[key]))
    : mine
}

function mergeValues(path: string, before: unknown, mine: unknown, theirs: unknown): unknown {
  if (comesBackAs(before, theirs)) return mine
  if (!Array.isArray(mine)) return mergeListsWithin(before, mine, theirs)
  return holdsChosenRecords(path) && Array.isArray(theirs)
    ? mergeIds(before, mine, theirs)
    : mergeRows(before ?? [], mine, theirs)
}

interface Follow {
  state: FormState
  get: Getter
  set: Setter
  /** The source before and after the change, with the items where the form has them. */
  before: DataEditor
  after: DataEditor
}

/** Whether the user has changed something in an item. */
function isTouched({ state, get }: Follow, item: string, fields: ItemFields): boolean {
  const isInside = (path: string) => path === item || path.startsWith(`${item}.`)
  const first = state.firstValues.current
  const readValue = (path: string) => {
    const field = path.slice(item.length + 1)
    return field in fields ? fields[field] : get(state.valueFamily(path))
  }
  return (
    [...state.valueFamily.getParams()].some(
      (path) => isInside(path) && !comesBackAs(readValue(path), getAtPath(first, path)),
    ) ||
    [...state.itemsFamily.getParams()].some(
      (path) =>
        isInside(path) && get(state.itemsFamily(path)).itemIds.some((id) => !state.sourcePositions.has(id)),
    )
  )
}

/** A field that holds others too has what was first there: what is written over it counts, as in the form's data. */
function settleFields(item: ItemFields): ItemFields {
  const { data, set } = editData({})
  for (const [field, value] of Object.entries(item)) {
    // an empty part doesn't make something of nothing
    if (!isNothing(value) || getAtPath(data, field) !== undefined) set(field, value)
  }
  return mapValues(item, (_, field) => getAtPath(data, field))
}

function readItems({ state, get }: Pick<Follow, 'state' | 'get'>, list: string): ItemFields[] {
  const items = get(state.itemsFamily(list)).itemIds.map((): ItemFields => ({}))
  for (const path of [...get(state.pathsAtom), ...get(state.restingPathsAtom)]) {
    const position = findItemPosition(list, path)
    const field = position === undefined ? '' : path.slice(`${list}.${position}.`.length)
    const item = items[position ?? -1]
    if (item && field) item[field] = get(state.valueFamily(path))
  }
  return items.map(settleFields)
}

/** Whether a row holds what stands in an item. */
const holdsSame = (item: ItemFields, row: unknown): boolean => {
  const fields = Object.entries(item)
  return (
    fields.length > 0 &&
    fields.every(
      ([field, value]) => /(^|\.\d+\.)id$/.test(field) || comesBackAs(value, getAtPath(row, field)),
    )
  )
}

/** One with its key is the same, also when the user has gone on with it since it was saved. */
const isSavedAs = (item: ItemFields, row: unknown): boolean =>
  (Boolean(item.key) && item.key === getAtPath(row, 'key')) || holdsSame(item, row)

/** For each row of a list the item that holds the same, when that goes for all of them. */
function findSavedItems(items: readonly ItemFields[], rows: readonly unknown[]): number[] | undefined {
  if (items.length !== rows.length) return undefined
  const free = new Set(items.keys())
  const saved: number[] = []
  for (const [place, row] of rows.entries()) {
    const isSaved = (item: number) => free.has(item) && holdsSame(items[item]!, row)
    const item = isSaved(place) ? place : [...free].find(isSaved)
    if (item === undefined) return undefined
    free.delete(item)
    saved.push(item)
  }
  return saved
}

/** The lists within items may move to another path. */
const listOuterLists = (state: FormState) =>
  [...state.itemsFamily.getParams()].filter((list) => !/\.\d+\./.test(list))

const readListItems = (form: Pick<Follow, 'state' | 'get'>, list: string): ListItems => ({
  itemIds: form.get(form.state.itemsFamily(list)).itemIds,
  fields: readItems(form, list),
})

/** Remembers what the user has changed as it is sent, for a user who goes on with it before it comes back. */
export function rememberSent(state: FormState, get: Getter): void {
  const source = get(state.sourceAtom)
  const lists = listOuterLists(state)
  const isInItem = (path: string) => lists.some((list) => findItemPosition(list, path) !== undefined)
  const values = get(state.pathsAtom).flatMap((path) => {
    const value = get(state.valueFamily(path))
    return isInItem(path) || isSameValue(value, getAtPath(source, path)) ? [] : [[path, value] as const]
  })
  const items = lists.map((list) => [list, readListItems({ state, get }, list)] as const)
  const isChanged = ([list, { itemIds, fields }]: (typeof items)[number]) => {
    const rows = readList(source, list)
    const isStored = (id: string, place: number) =>
      state.sourcePositions.get(id) === place && holdsSame(fields[place]!, rows[place])
    return itemIds.length !== rows.length || !itemIds.every(isStored)
  }
  state.sent = { values: new Map(values), lists: new Map(items.filter(isChanged)) }
}

/** A field that comes back as it was sent is no news: what the user has made of it since stays. */
function followSentFields({ state, before, after }: Follow): void {
  const { values } = state.sent
  for (const [path, value] of values) {
    const next = getAtPath(after.data, path)
    if (!comesBackAs(value, next)) continue
    before.set(path, value)
    // whatever looks the same later is something else
    values.delete(path)
  }
}

/**
 * The same for a list that comes back as it was sent, or as the form has it: its items stand for these rows from now
 * on. Gives the rows as they were saved.
 */
function findSavedRows(follow: Follow, list: string, rows: readonly unknown[]): object[] | undefined {
  const { state, get, before } = follow
  const { lists } = state.sent
  if (isEqual(rows, readList(before.data, list))) return undefined
  for (const { itemIds, fields } of compact([lists.get(list), readListItems(follow, list)])) {
    const saved = findSavedItems(fields, rows)
    if (!saved) continue
    lists.delete(list)
    for (const id of get(state.itemsFamily(list)).itemIds) state.sourcePositions.delete(id)
    for (const [row, item] of saved.entries()) state.sourcePositions.set(itemIds[item]!, row)
    return saved.map((item) => writeFields({}, Object.entries(fields[item]!)))
  }
  return undefined
}

/**
 * The rows of the source. Where the user has given one another title or first day, and a new row has that too, it
 * is the same one: it was saved, or a colleague has made the same change.
 */
function findRenamedRows(
  fields: readonly ItemFields[],
  items: readonly (number | undefined)[],
  [rows, nextRows]: readonly [readonly unknown[], readonly unknown[]],
): readonly unknown[] {
  const titleOf = findTitle([...rows, ...nextRows])
  const titles = rows.map(titleOf)
  const added = nextRows.filter((row) => readKey(row) === undefined && !titles.includes(titleOf(row)))
  return rows.map((row, position) => {
    const item = items.indexOf(position)
    if (!added.length || item === -1) return row
    const title = titleOf(fields[item])
    const renamed = added.find((next) => titleOf(next) === title)
    return renamed && !nextRows.some((next) => isEqual(next, row)) ? renamed : row
  })
}

/** Lets items come, go and move as in the source. Gives the paths of items that are the user's own. */
function followList(follow: Follow, list: string): string[] {
  const { state, get, set, before, after } = follow
  const itemsAtom = state.itemsFamily(list)
  const nextRows = readList(after.data, list)
  const savedRows = findSavedRows(follow, list, nextRows)
  const rows = savedRows ?? readList(before.data, list)
  const items = get(itemsAtom).itemIds.map((id) => state.sourcePositions.get(id))
  if (!items.length && !nextRows.length) return []
  const fields = readItems(follow, list)
  // the row of the source that each item stands for, or will
  const rowOf = new Map<number | NewItem, number>()
  const pairs = savedRows
    ? [...savedRows.keys()]
    : pairRows(findRenamedRows(fields, items, [rows, nextRows]), nextRows)
  const loose = new Set([...items.keys()].filter((item) => !pairs.includes(items[item] ?? -1)))
  pairs.forEach((row, nextRow) => {
    const value = nextRows[nextRow]
    const saved = [...loose].find((item) => row === undefined && isSavedAs(fields[item]!, value))
    const item = saved ?? (row === undefined ? { value, isStored: true } : items.indexOf(row))
    // one that the user has removed stays away
    if (item !== -1) rowOf.set(item, nextRow)
    if (saved !== undefined) loose.delete(saved)
  })
  const kept = [...items.keys()].filter(
    (item) =>
      rowOf.has(item) || items[item] === undefined || isTouched(follow, `${list}.${item}`, fields[item]!),
  )
  const isInOrder = isAscending(items.filter((row) => row !== undefined))
  const stored = [...rowOf.keys()]
  const arrangement = isInOrder ? weave(stored, kept) : weave(kept, stored)
  const isSame = arrangement.length === items.length && arrangement.every((item, place) => item === place)
  if (!isSame) arrangeItems(state, get, set, list, arrangement)

  const ownItems: string[] = []
  const firstRows = readList(state.firstValues.current, list)
  const placed = get(itemsAtom).itemIds.map((id, place) => {
    const item = arrangement[place]!
    const row = rowOf.get(item)
    if (row === undefined) {
      state.sourcePositions.delete(id)
      ownItems.push(`${list}.${place}.`)
      return [firstRows[place], firstRows[place]]
    }
    state.sourcePositions.set(id, row)
    const last = typeof item === 'number' ? (rows[items[item] ?? -1] ?? firstRows[place]) : nextRows[row]
    return [last, nextRows[row]]
  })
  before.set(
    list,
    placed.map(([row]) => row),
  )
  after.set(
    list,
    placed.map(([, row]) => row),
  )
  return ownItems
}

/** Takes over what has changed in the source since the form saw it last. */
export function followSource(state: FormState, get: Getter, set: Setter, source: object): void {
  const follow: Follow = {
    state,
    get,
    set,
    before: editData(get(state.sourceAtom)),
    after: editData(source),
  }
  followSentFields(follow)
  const ownItems: string[] = []
  const listPaths = () => [...state.itemsFamily.getParams()]
  // the lists within items move with these
  for (const depth of [...new Set(listPaths().map(depthOf))].sort((a, b) => a - b)) {
    for (const list of listPaths()) {
      if (depthOf(list) !== depth || ownItems.some((item) => list.startsWith(item))) continue
      ownItems.push(...followList(follow, list))
    }
  }

  const [before, after] = [follow.before.data, follow.after.data]
  for (const path of state.valueFamily.getParams()) {
    const next = getAtPath(after, path)
    const last = getAtPath(before, path)
    const valueAtom = state.valueFamily(path)
    if (isEqual(next, last)) continue
    const value = get(valueAtom)
    set(valueAtom, isSameValue(value, last) ? next : mergeValues(path, last, value, next))
  }
  state.firstValues.current = after
  set(state.sourceAtom, source)
}
