import { type ZodTypeAny, z } from 'zod/v3'
import { type Locale, localeKeys, type TranslationValue } from '@/core/i18n/translationValue'

const isLocale = (key: string): boolean => localeKeys.some((locale) => locale === key)

/** Whether a value is one text in several languages; one without any text counts too. */
export const isTranslation = (value: unknown): value is TranslationValue =>
  typeof value === 'object' && value !== null && Object.keys(value).every(isLocale)

/** For texts that exist in Dutch only, such as a title that someone typed. */
export const toDutchTranslation = (text: string): TranslationValue => ({ nl: text })

/** Checks a translated text; the given languages must be there, the others may be. */
export function buildTranslationSchema<Value extends ZodTypeAny = z.ZodString>(
  requiredLocales: readonly Locale[] | null = ['nl'],
  valueSchema?: Value,
) {
  const value = valueSchema ?? z.string()
  const schemaOf = (locale: Locale) => (requiredLocales?.includes(locale) ? value : value.optional())
  return z.object({ nl: schemaOf('nl'), en: schemaOf('en'), de: schemaOf('de'), fr: schemaOf('fr') })
}
