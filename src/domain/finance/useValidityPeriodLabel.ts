import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { ApiDate } from '@/domain/records/values'

/** Gives the name of a period: its year when it is a whole one, else its dates. */
export function useValidityPeriodLabel() {
  const word = useBundleTranslator('words')
  const { formatDate } = useLocale()
  return (
    from: ApiDate | null | undefined,
    through: ApiDate | null | undefined,
    fallback?: string,
  ): string => {
    if (from && through) {
      const year = from.slice(0, 4)
      return from === `${year}-01-01` && through === `${year}-12-31`
        ? year
        : word('from-through', { from: formatDate(from), through: formatDate(through) })
    }
    if (from) return word('from-date', { date: formatDate(from) })
    if (through) return word('through-date', { date: formatDate(through) })
    return fallback ?? word('basic-version')
  }
}
