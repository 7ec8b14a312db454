/** Gives the same sequence at every start, so that the demo agency is always the same. */
export interface Random {
  /** A whole number, both ends included. */
  integer(minimum: number, maximum: number): number
  chance(probability: number): boolean
  pick<Item>(list: readonly Item[]): Item
  /** Different items of the list, in random order. */
  sample<Item>(list: readonly Item[], count: number): Item[]
  /** Digits and lower-case letters. */
  key(length: number): string
}

export function createRandom(seed: number): Random {
  let state = seed

  // Mulberry32
  const next = () => {
    state = (state + 0x6d2b79f5) | 0
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state)
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32
  }

  const integer = (minimum: number, maximum: number) => minimum + Math.floor(next() * (maximum - minimum + 1))

  function pick<Item>(list: readonly Item[]): Item {
    const item = list[integer(0, list.length - 1)]
    if (item === undefined) throw new Error('Nothing to pick from')
    return item
  }

  function sample<Item>(list: readonly Item[], count: number): Item[] {
    const rest = [...list]
    return Array.from({ length: Math.min(count, rest.length) }, () => {
      const [item] = rest.splice(integer(0, rest.length - 1), 1)
      return item as Item
    })
  }

  return {
    integer,
    chance: (probability) => next() < probability,
    pick,
    sample,
    key: (length) => Array.from({ length }, () => integer(0, 35).toString(36)).join(''),
  }
}
