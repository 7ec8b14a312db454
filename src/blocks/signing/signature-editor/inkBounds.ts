export interface Bounds {
  x: number
  y: number
  width: number
  height: number
}

/** The smallest rectangle around all that isn't see-through; nothing for an empty image. */
export function findInkBounds({ data, width, height }: Pick<ImageData, 'data' | 'width' | 'height'>) {
  let [left, top, right, bottom] = [width, height, -1, -1]
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      if (!data[(y * width + x) * 4 + 3]) continue
      left = Math.min(left, x)
      right = Math.max(right, x)
      top = Math.min(top, y)
      bottom = y
    }
  }
  if (right < 0) return
  return { x: left, y: top, width: right - left + 1, height: bottom - top + 1 } satisfies Bounds
}
