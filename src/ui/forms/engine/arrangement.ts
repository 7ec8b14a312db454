// The items of a list in a form have no value of their own: their fields stand under the item's position.
// So when items come, go or move, all that is kept by path moves along.
import { flattenKeys, getAtPath, isContainer } from './paths'

export interface NewItem {
  value: unknown
  /** How many levels of the value become fields of their own. */
  depth?: number
  /** It comes from the record: it has the fields of the items that are there. */
  isStored?: boolean
}

/** For each place of a list, the position of the item that comes there, or a new item. */
export type Arrangement = readonly (number | NewItem)[]

/** The position of the item that a path belongs to; undefined when it is in no item of this list. */
export function findItemPosition(list: string, path: string): number | undefined {
  if (!path.startsWith(`${list}.`)) return undefined
  const [position = ''] = path.slice(list.length + 1).split('.', 1)
  return /^\d+$/.test(position) ? Number(position) : undefined
}

/** Gives the path that something in an item has after the arrangement; undefined when its item is gone. */
export function createPathMover(
  list: string,
  arrangement: Arrangement,
): (path: string) => string | undefined {
  const places = new Map<number, number>()
  arrangement.forEach((source, place) => {
    if (typeof source === 'number') places.set(source, place)
  })
  return (path) => {
    const position = findItemPosition(list, path)
    if (position === undefined) return path
    const place = places.get(position)
    return place === undefined ? undefined : `${list}.${place}${path.slice(`${list}.${position}`.length)}`
  }
}

/** The fields of an item, within the item. */
const listFieldsOfItem = (paths: readonly string[], item: string) =>
  paths.flatMap((path) => (path.startsWith(`${item}.`) ? path.slice(item.length + 1) : []))

const findNewFields = (paths: readonly string[], list: string, arrangement: Arrangement) =>
  arrangement.flatMap((source, place) => {
    if (typeof source === 'number' || source.value === undefined) return []
    const item = `${list}.${place}`
    if (source.isStored) {
      return listFieldsOfItem(paths, `${list}.0`)
        .filter((field) => getAtPath(source.value, field) !== undefined)
        .map((field) => `${item}.${field}`)
    }
    return isContainer(source.value) ? flattenKeys(source.value, `${item}.`, source.depth) : item
  })

/** The registered paths after the arrangement: the fields of the list stay together, item by item. */
export function arrangePaths(paths: readonly string[], list: string, arrangement: Arrangement): string[] {
  const isItemPath = (path: string) => findItemPosition(list, path) !== undefined
  const move = createPathMover(list, arrangement)
  const start = paths.findIndex(isItemPath)
  const fields = paths.filter(isItemPath).flatMap((path) => move(path) ?? [])
  const ordered = [...fields, ...findNewFields(paths, list, arrangement)].sort(
    (a, b) => findItemPosition(list, a)! - findItemPosition(list, b)!,
  )
  const others = paths.filter((path) => !isItemPath(path))
  return others.toSpliced(start < 0 ? others.length : start, 0, ...ordered)
}

/** A list of one entry an item, after the arrangement. */
export const arrangeEntries = <Entry>(
  entries: readonly Entry[],
  arrangement: Arrangement,
  createEntry: (item: NewItem) => Entry,
): Entry[] =>
  arrangement.map((source) => (typeof source === 'number' ? entries[source]! : createEntry(source)))
