import { isEqual } from 'es-toolkit'
import { type FilterCondition, type FilterEntry, isNestedQuery } from '@/core/filter/query'
import { uniqueId } from '@/core/util/uniqueId'

/** An entry of a filter with a key of its own, which it keeps wherever it moves in its list. */
export interface KeyedEntry {
  key: string
  entry: FilterEntry
}

export const withKeys = (entries: readonly FilterEntry[]): KeyedEntry[] =>
  entries.map((entry) => ({ key: uniqueId(), entry }))

/** Whether one can have become the other by an edit of its value. */
const isSameField = (one: FilterEntry, other: FilterEntry) =>
  isNestedQuery(one) || isNestedQuery(other)
    ? isNestedQuery(one) && isNestedQuery(other)
    : one.key === other.key && one.type === other.type

/** Gives a changed list the keys of the entries that it still holds. */
export function keepKeys(entries: readonly FilterEntry[], known: readonly KeyedEntry[]): KeyedEntry[] {
  const free = new Set(known)
  const found: (KeyedEntry | undefined)[] = entries.map(() => undefined)
  const match = (isMatch: (known: KeyedEntry, entry: FilterEntry, index: number) => boolean) =>
    entries.forEach((entry, index) => {
      if (found[index]) return
      const earlier = [...free].find((each) => isMatch(each, entry, index))
      if (!earlier) return
      free.delete(earlier)
      found[index] = { key: earlier.key, entry }
    })
  match((each, entry) => each.entry === entry)
  match((each, entry) => isEqual(each.entry, entry))
  if (entries.length === known.length) {
    match((each, entry, index) => known[index] === each && isSameField(each.entry, entry))
  }
  return entries.map((entry, index) => found[index] ?? { key: uniqueId(), entry })
}

export const replaceEntry = (entries: readonly KeyedEntry[], key: string, entry: FilterEntry): KeyedEntry[] =>
  entries.map((each) => (each.key === key ? { key, entry } : each))

/** Puts a group's own entries in its place. */
export const ungroupEntry = (
  entries: readonly KeyedEntry[],
  key: string,
  content: readonly FilterEntry[],
): KeyedEntry[] => entries.flatMap((each) => (each.key === key ? withKeys(content) : each))

/** Makes a group of two conditions, in the place of the second. */
export function groupEntries(
  entries: readonly KeyedEntry[],
  markedKey: string,
  { key, condition }: { key: string; condition: FilterCondition },
): KeyedEntry[] {
  const marked = entries.find((each) => each.key === markedKey)
  if (!marked) return [...entries]
  const group: KeyedEntry = { key: uniqueId(), entry: { logic: 'And', q: [marked.entry, condition] } }
  return entries.filter((each) => each !== marked).map((each) => (each.key === key ? group : each))
}

/** Moves an entry to the end of a group beside it. */
export function moveIntoGroup(
  entries: readonly KeyedEntry[],
  markedKey: string,
  groupKey: string,
): KeyedEntry[] {
  const marked = entries.find((each) => each.key === markedKey)
  if (!marked) return [...entries]
  return entries.flatMap((each) => {
    if (each === marked) return []
    if (each.key !== groupKey || !isNestedQuery(each.entry)) return each
    return { key: groupKey, entry: { ...each.entry, q: [...each.entry.q, marked.entry] } }
  })
}
