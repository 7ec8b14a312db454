import { isObject } from '../util/isObject'
import type { TextTree } from './translator'

/** The given texts, with other ones where there are none. */
export function fillTexts(given: unknown, others: TextTree): TextTree {
  const texts = isObject(given) ? (given as TextTree) : {}
  const missing = Object.entries(others).flatMap(([key, text]): [string, string | TextTree][] => {
    const known = Object.hasOwn(texts, key) ? texts[key] : undefined
    // a platform may have sent null for a text
    if (isObject(text)) return [[key, fillTexts(known, text)]]
    return typeof known === 'string' ? [] : [[key, text]]
  })
  return { ...texts, ...Object.fromEntries(missing) }
}
