import { isObject } from '../util/isObject'
import type { Locale } from './translationValue'
import type { TextTree } from './translator'

/** As plain text: as records they would come along with the screens that import some of them. */
const files = import.meta.glob<string>('/locales/*/*.json', { query: '?raw', import: 'default' })

/** The given texts, with the own ones where there are none. */
function complete(given: unknown, own: TextTree): TextTree {
  const texts = isObject(given) ? (given as TextTree) : {}
  const missing = Object.entries(own).flatMap(([key, text]): [string, string | TextTree][] => {
    const known = Object.hasOwn(texts, key) ? texts[key] : undefined
    if (typeof text === 'object') return [[key, complete(known, text)]]
    return typeof known === 'string' ? [] : [[key, text]]
  })
  return { ...texts, ...Object.fromEntries(missing) }
}

/** The platform's texts of a bundle, with those of this build that it doesn't have. */
export async function completeBundle(name: string, locale: Locale, given: unknown): Promise<TextTree> {
  const own = await files[`/locales/${locale}/${name}.json`]?.()
  return complete(given, JSON.parse(own ?? '{}'))
}
