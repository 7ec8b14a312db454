import { compressText, decompressText } from '../text/lzutf8'
import { isObject } from '../util/isObject'

/** The compact text of a filter, or of any other object, in an address. */
export const compressFilter = (value: unknown): string | undefined =>
  isObject(value) ? compressText(JSON.stringify(value)) : undefined

/** The object of `compressFilter`; nothing when the text can't be read. */
export function decompressFilter(text: string): object | undefined {
  try {
    const value: unknown = JSON.parse(decompressText(text))
    return isObject(value) ? value : undefined
  } catch {
    return undefined
  }
}
