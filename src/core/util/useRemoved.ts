import { differenceBy } from 'es-toolkit'
import { useRef } from 'react'
import { useChange } from './useChange'

/** Tells which items aren't in a list any more, each time that some have left it. */
export function useRemoved<Item>(
  items: readonly Item[],
  getId: (item: Item) => unknown,
  handleRemoved: (removed: Item[]) => void,
): void {
  const listed = useRef(items)
  useChange(items, () => {
    const removed = differenceBy(listed.current, items, getId)
    listed.current = items
    if (removed.length) handleRemoved(removed)
  })
}
