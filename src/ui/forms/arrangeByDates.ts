import { uniq } from 'es-toolkit'
import type { Arrangement, NewItem } from './engine/arrangement'

/** Lets the rows of a form follow the picked dates: a date that goes takes all its rows along, new ones come last. */
export function arrangeByDates(
  rowDates: readonly string[],
  picked: readonly string[],
  createItem: (date: string) => NewItem,
): Arrangement {
  const added = uniq(picked).filter((date) => !rowDates.includes(date))
  const kept = [...rowDates.keys()].filter((position) => picked.includes(rowDates[position]!))
  if (!added.length) return kept
  if (kept.length < rowDates.length) throw new Error("Can't do single update with add and delete")
  return [...kept, ...added.map(createItem)]
}
