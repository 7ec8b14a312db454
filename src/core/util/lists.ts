/** A list stays as it is; anything else becomes a list of one. */
export const toArray = <Item>(value: Item | readonly Item[]): Item[] =>
  Array.isArray(value) ? value : [value as Item]

/** The list without empty texts, missing values and false; 0 stays. */
export const compact = <Item>(list: readonly (Item | '' | null | undefined | false)[]): Item[] =>
  list.filter((item): item is Item => item !== '' && item !== null && item !== undefined && item !== false)

/** Lists are the same when their items are. */
export const isSameValue = (a: unknown, b: unknown): boolean =>
  a === b ||
  (Array.isArray(a) &&
    Array.isArray(b) &&
    a.length === b.length &&
    a.every((item, index) => item === b[index]))
