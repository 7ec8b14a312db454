import { isValidElement, type ReactNode } from 'react'
import { useLocale } from '@/core/i18n/locale'
import { type Translatable, translateValue } from '@/core/i18n/translationValue'

/** A value as it comes; a translated text in the current language. */
export function CellValue({ value }: { value: unknown }) {
  const { locale } = useLocale()
  if (typeof value !== 'object' || value === null || isValidElement(value) || Array.isArray(value)) {
    return value as ReactNode
  }
  return translateValue(value as Translatable, locale)
}
