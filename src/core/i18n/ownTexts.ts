import { fillTexts } from './fillTexts'
import type { Locale } from './translationValue'
import type { TextTree } from './translator'

/** As plain text: as records they would come along with the screens that import some of them. */
const files = import.meta.glob<string>('/locales/*/*.json', { query: '?raw', import: 'default' })

/** The platform's texts of a bundle, with those of this build that it doesn't have. */
export async function completeBundle(name: string, locale: Locale, given: unknown): Promise<TextTree> {
  const own = await files[`/locales/${locale}/${name}.json`]?.()
  return fillTexts(given, JSON.parse(own ?? '{}'))
}
