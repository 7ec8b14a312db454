import type { IconSet } from './iconChoice'

export interface IconDrawing {
  viewBox: string
  path: string
}

/** Drawings by name, for each set. */
export type IconDrawings = Record<IconSet, ReadonlyMap<string, IconDrawing>>

/** The part of the icon package's definitions that is drawn. */
interface FontIcon {
  iconName: string
  icon: readonly [
    width: number,
    height: number,
    aliases: readonly unknown[],
    code: string,
    path: string | string[],
  ]
}

/** The drawings of a set under all their names, the older ones too. */
export function drawingsByName(icons: readonly FontIcon[]): Map<string, IconDrawing> {
  const drawings = new Map<string, IconDrawing>()
  for (const { iconName, icon } of icons) {
    const [width, height, aliases, , path] = icon
    const drawing = { viewBox: `0 0 ${width} ${height}`, path: String(path) }
    for (const name of [iconName, ...aliases]) if (typeof name === 'string') drawings.set(name, drawing)
  }
  return drawings
}
