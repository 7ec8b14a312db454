/**
 * LZ-UTF8: UTF-8 bytes in which a repeated run is a pointer of two or three bytes,
 * 110lllll 0ddddddd or 111lllll 0ddddddd dddddddd: how many bytes, and how far back.
 */
const shortestRun = 4
const longestRun = 31
const longestDistance = 0x7fff
const longestShortDistance = 0x7f
const triedPlaces = 64

/** The four bytes from a position as one number, by which equal runs are found. */
const runKey = (bytes: Uint8Array, at: number) =>
  (bytes[at]! << 24) | (bytes[at + 1]! << 16) | (bytes[at + 2]! << 8) | bytes[at + 3]!

function countEqualBytes(bytes: Uint8Array, earlier: number, at: number): number {
  const limit = Math.min(longestRun, bytes.length - at)
  let length = 0
  while (length < limit && bytes[earlier + length] === bytes[at + length]) length++
  return length
}

function findLongestRun(bytes: Uint8Array, at: number, places: readonly number[]) {
  let longest = { length: 0, distance: 0 }
  for (const earlier of places.slice(-triedPlaces).reverse()) {
    const distance = at - earlier
    if (distance > longestDistance) break
    const length = countEqualBytes(bytes, earlier, at)
    if (length > longest.length) longest = { length, distance }
  }
  return longest
}

const pointerBytes = (length: number, distance: number) =>
  distance <= longestShortDistance
    ? [0b110_00000 | length, distance]
    : [0b111_00000 | length, distance >> 8, distance & 0xff]

function compress(text: string): number[] {
  const bytes = new TextEncoder().encode(text)
  const seen = new Map<number, number[]>()
  const output: number[] = []
  let at = 0
  while (at < bytes.length) {
    const hasRun = at + shortestRun <= bytes.length
    const { length, distance } = findLongestRun(bytes, at, (hasRun && seen.get(runKey(bytes, at))) || [])
    output.push(...(length ? pointerBytes(length, distance) : [bytes[at]!]))
    for (const end = at + (length || 1); at < end; at++) {
      if (at + shortestRun > bytes.length) continue
      const key = runKey(bytes, at)
      const places = seen.get(key)
      if (places) places.push(at)
      else seen.set(key, [at])
    }
  }
  return output
}

function decompress(bytes: Uint8Array): string {
  const output: number[] = []
  for (let at = 0; at < bytes.length; at++) {
    const first = bytes[at]!
    const second = bytes[at + 1]
    // in plain UTF-8 such a first byte is followed by one above 0x7f
    if (first < 0b110_00000 || second === undefined || second > 0x7f) {
      output.push(first)
      continue
    }
    const isLong = first >= 0b111_00000
    const distance = isLong ? (second << 8) | (bytes[at + 2] ?? 0) : second
    if (!distance || distance > output.length) throw new Error('The compressed text is damaged')
    for (let left = first & longestRun; left > 0; left--) output.push(output[output.length - distance]!)
    at += isLong ? 2 : 1
  }
  return new TextDecoder('utf-8', { fatal: true }).decode(Uint8Array.from(output))
}

/** The text, compressed, in Base64 without the "=" at its end; it may hold "+" and "/". */
export const compressText = (text: string): string =>
  btoa(
    compress(text)
      .map((byte) => String.fromCharCode(byte))
      .join(''),
  ).replace(/=+$/, '')

/** Reads `compressText`; throws when the text is damaged. A query turns "+" into blanks, which are read too. */
export const decompressText = (compressed: string): string =>
  decompress(Uint8Array.from(atob(compressed.replaceAll(' ', '+')), (character) => character.charCodeAt(0)))
