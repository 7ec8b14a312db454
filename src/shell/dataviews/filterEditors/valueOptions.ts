import { type Locale, type TranslationValue, translateValue } from '@/core/i18n/translationValue'
import type { SelectOption } from '@/ui/select/option'

/** The choices of a field whose values are texts; records hold the Dutch one. */
export const listTextOptions = (
  texts: readonly (string | TranslationValue)[],
  locale: Locale,
): SelectOption[] =>
  texts.map((text) => {
    const label = translateValue(text, locale)
    return { label, value: typeof text === 'string' ? text : text.nl || label }
  })

/** A value that can't be chosen any more stays in sight, so that it can be taken away. */
export const nameGoneValue = (value: unknown): string => String(value)
