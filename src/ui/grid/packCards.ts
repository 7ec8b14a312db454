interface CardSize {
  width: number
  height: number
}

interface CardPlace {
  x: number
  y: number
}

/** Pixels by which cards may overlap: their widths are shares of the grid's, each rounded. */
const roundingSlack = 2

/**
 * Gives each card, in order, the first free place from the top and then from the left: a later card may
 * fill a hole that earlier ones left.
 */
export function packCards(
  cards: readonly CardSize[],
  gridWidth: number,
): { places: CardPlace[]; height: number } {
  const packed: (CardPlace & { right: number; bottom: number })[] = []
  const isFree = (x: number, y: number, width: number, height: number) =>
    packed.every(
      (other) =>
        x + roundingSlack >= other.right ||
        x + width <= other.x + roundingSlack ||
        y >= other.bottom ||
        y + height <= other.y,
    )

  function findPlace(width: number, height: number): CardPlace {
    const rows = [...new Set([0, ...packed.map(({ bottom }) => bottom)])].sort((a, b) => a - b)
    const columns = [...new Set([0, ...packed.map(({ right }) => right)])].sort((a, b) => a - b)
    for (const y of rows) {
      const x = columns.find((x) => x + width <= gridWidth + roundingSlack && isFree(x, y, width, height))
      if (x !== undefined) return { x, y }
    }
    return { x: 0, y: rows.at(-1) ?? 0 }
  }

  for (const card of cards) {
    const width = Math.min(Math.round(card.width), gridWidth)
    const height = Math.round(card.height)
    const { x, y } = findPlace(width, height)
    packed.push({ x, y, right: x + width, bottom: y + height })
  }
  return {
    places: packed.map(({ x, y }) => ({ x, y })),
    height: Math.max(0, ...packed.map(({ bottom }) => bottom)),
  }
}
