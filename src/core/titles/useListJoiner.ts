/*
 * Writes each value by its kind, records by their title, then joins the texts with commas and a
 * translated conjunction before the last.
 */
import { useCallback } from 'react'
import { useLocale } from '../i18n/locale'
import { useBundleTranslator } from '../i18n/useI18n'
import { formatNumber } from '../numbers/format'
import { isObject } from '../util/isObject'
import { compact } from '../util/lists'
import { getRecordTitle } from './recordTitle'

/** Gives a function that writes values as a list in a sentence: "Amsterdam, Utrecht en Zwolle". */
export function useListJoiner() {
  const word = useBundleTranslator('words')
  const { locale, formatDate } = useLocale()
  return useCallback(
    (values: readonly unknown[], conjunction = 'and'): string => {
      const write = (value: unknown) => {
        if (value instanceof Date) return formatDate(value)
        if (isObject(value)) return getRecordTitle(value, locale)
        return typeof value === 'number' ? formatNumber(value, '0,0.[0]') : String(value)
      }
      // Missing values leave no gap between commas, while 0 is kept and written.
      const texts = compact(values).map(write)
      // Taken off first, so one value stands without a conjunction and an empty list gives "-".
      const last = texts.pop() ?? '-'
      return texts.length ? `${texts.join(', ')} ${word(conjunction)} ${last}` : last
    },
    [word, locale, formatDate],
  )
}
