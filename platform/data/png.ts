import { inflateSync } from 'node:zlib'

interface Pixels {
  width: number
  height: number
  /** A byte for red, green and blue each. */
  colors: Buffer
  /** 0 is see-through. */
  opacity: Buffer
}

/** Bytes a pixel, by the file's colour type. */
const channelsOf: { [colorType: number]: number } = { 0: 1, 2: 3, 4: 2, 6: 4 }

function readChunks(png: Buffer): Map<string, Buffer[]> {
  const chunks = new Map<string, Buffer[]>()
  for (let at = 8; at + 8 <= png.length; ) {
    const length = png.readUInt32BE(at)
    const type = png.toString('latin1', at + 4, at + 8)
    chunks.set(type, [...(chunks.get(type) ?? []), png.subarray(at + 8, at + 8 + length)])
    at += length + 12
  }
  return chunks
}

/** What a line's filter has taken off a byte, out of those to the left, above, and above to the left. */
function predict(filter: number, left: number, above: number, corner: number): number {
  if (filter === 1) return left
  if (filter === 2) return above
  if (filter === 3) return (left + above) >> 1
  if (filter !== 4) return 0
  const estimate = left + above - corner
  const [toLeft, toAbove, toCorner] = [left, above, corner].map((value) => Math.abs(estimate - value))
  if (toLeft! <= toAbove! && toLeft! <= toCorner!) return left
  return toAbove! <= toCorner! ? above : corner
}

/** Reads the kind of PNG that browsers make of a drawing; undefined for any other. */
export function readPng(png: Buffer): Pixels | undefined {
  const chunks = readChunks(png)
  const header = chunks.get('IHDR')?.[0]
  if (header?.length !== 13) return
  const [width, height] = [header.readUInt32BE(0), header.readUInt32BE(4)]
  const channels = channelsOf[header[9]!]
  if (!channels || header[8] !== 8 || header[12] !== 0 || width * height > 20_000_000) return

  const stride = width * channels
  const lines = inflateSync(Buffer.concat(chunks.get('IDAT') ?? []), {
    maxOutputLength: (stride + 1) * height,
  })
  const bytes = Buffer.alloc(stride * height)
  const at = (x: number, y: number) => (x < 0 || y < 0 ? 0 : bytes[y * stride + x]!)
  for (let y = 0; y < height; y++) {
    const filter = lines[y * (stride + 1)]!
    for (let x = 0; x < stride; x++) {
      const left = x - channels
      const guess = predict(filter, at(left, y), at(x, y - 1), left < 0 ? 0 : at(left, y - 1))
      bytes[y * stride + x] = lines[y * (stride + 1) + x + 1]! + guess
    }
  }

  const colors = Buffer.alloc(width * height * 3)
  const opacity = Buffer.alloc(width * height, 255)
  for (let pixel = 0; pixel < width * height; pixel++) {
    for (let color = 0; color < 3; color++) {
      colors[pixel * 3 + color] = bytes[pixel * channels + (channels > 2 ? color : 0)]!
    }
    if (channels % 2 === 0) opacity[pixel] = bytes[(pixel + 1) * channels - 1]!
  }
  return { width, height, colors, opacity }
}
