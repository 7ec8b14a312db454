import { type ZodTypeAny, z } from 'zod/v3'
import type { Locale, TranslationValue } from '@/core/i18n/translationValue'

/** For texts that exist in Dutch only, such as a title that someone typed. */
export const toDutchTranslation = (text: string): TranslationValue => ({ nl: text })

/** Checks a translated text; the given languages must be there, the others may be. */
export function buildTranslationSchema<Value extends ZodTypeAny = z.ZodString>(
  requiredLocales: readonly Locale[] | null = ['nl'],
  valueSchema?: Value,
) {
  const value = valueSchema ?? z.string()
  const schemaOf = (locale: Locale) => (requiredLocales?.includes(locale) ? value : value.nullish())
  return z.object({ nl: schemaOf('nl'), en: schemaOf('en'), de: schemaOf('de'), fr: schemaOf('fr') })
}
