export const localeKeys = ['nl', 'en', 'de', 'fr'] as const
export type Locale = (typeof localeKeys)[number]

/** One text in several languages. The Dutch one is normally there. */
export type TranslationValue = { [locale in Locale]?: string | null }

const isLocale = (key: string): boolean => localeKeys.some((locale) => locale === key)

/** Whether a value is one text in several languages; one without any text counts too. */
export const isTranslation = (value: unknown): value is TranslationValue =>
  typeof value === 'object' && value !== null && Object.keys(value).every(isLocale)

export type Translatable = TranslationValue | string | number | boolean | null | undefined

/** Numbers and booleans stay as they are. */
export type Translated<Value> = Value extends number | boolean ? Value : string

/** The text in a language, else the first there is. */
export function translateValue<Value extends Translatable>(value: Value, locale: Locale): Translated<Value>
export function translateValue(value: unknown, locale: Locale): unknown {
  // an empty set of texts may be stored as an empty list
  if (value === null || value === undefined || value === '[]') return ''
  if (['string', 'number', 'boolean'].includes(typeof value)) return value
  if (typeof value !== 'object') return '{Invalid TranslationValue}'
  const texts = Object.entries(value).filter(([, text]) => text)
  return (texts.find(([key]) => key === locale) ?? texts[0])?.[1] ?? ''
}
