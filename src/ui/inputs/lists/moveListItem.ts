/** A copy of the list in which one item has another place. */
export const moveListItem = <Item>(list: readonly Item[], from: number, to: number): Item[] =>
  from in list ? list.toSpliced(from, 1).toSpliced(to, 0, ...list.slice(from, from + 1)) : [...list]
