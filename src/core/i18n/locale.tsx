import { type FormatDistanceOptions, formatDistance } from 'date-fns/formatDistance'
import {
  createContext,
  type ReactNode,
  useCallback,
  useContext,
  useLayoutEffect,
  useMemo,
  useState,
} from 'react'
import {
  type DateFormatOptions,
  formatDate,
  formatDateTime,
  formatWeekDays,
  getWeekDayName,
} from '../dates/format'
import { dateLocales } from '../dates/locales'
import { type DateValue, parseDate } from '../dates/parse'
import { type DateRangeOptions, formatDateRange } from '../dates/range'
import { type NumberSeparators, numberSeparators, setNumberLocale } from '../numbers/format'
import type { Locale } from './translationValue'

const day = 86_400_000

type FormatDistance = (
  date: DateValue,
  baseDate?: DateValue,
  options?: Omit<FormatDistanceOptions, 'locale' | 'addSuffix'>,
) => string

interface LocaleSettings {
  locale: Locale
  switchLocale: (locale: Locale) => void
  numberLocaleData: NumberSeparators
  /** "1 mei 2024", or in a pattern such as those of `dateFormats`. */
  formatDate: (value: DateValue | null | undefined, format?: string | DateFormatOptions) => string
  /** "1 mei 2024 08:30" */
  formatDateTime: (value: DateValue | null | undefined) => string
  /** "3 - 5 januari 2024" */
  formatDateRange: (start: DateValue, end: DateValue, options?: Omit<DateRangeOptions, 'locale'>) => string
  /** "maandag"; 0 and 7 are Sunday. */
  getWeekDayName: (day: number, short?: boolean) => string
  /** "maandag - woensdag" */
  formatWeekDays: (days: readonly number[], short?: boolean) => string
  /** "ongeveer 2 uur geleden" */
  formatAgo: FormatDistance
  /** "over ongeveer 2 uur" */
  formatFuture: FormatDistance
}

function buildSettings(locale: Locale, switchLocale: LocaleSettings['switchLocale']): LocaleSettings {
  const formatDistanceAs =
    (tense: 'past' | 'future'): FormatDistance =>
    (date, baseDate = new Date(), options) => {
      const [one, other] = [parseDate(date), parseDate(baseDate)]
      const isInOrder = one < other === (tense === 'past')
      const [from, to] = isInOrder ? [one, other] : [other, one]
      const length = from.getTime() - to.getTime()
      // date-fns counts by the clock: in the night in which that is put back, 20 minutes would be -40
      const [start, end] = Math.abs(length) < day ? [length, 0] : [from, to]
      return formatDistance(start, end, { ...options, addSuffix: true, locale: dateLocales[locale] })
    }
  return {
    locale,
    switchLocale,
    numberLocaleData: numberSeparators(locale),
    formatDate: (value, format) => formatDate(value, locale, format),
    formatDateTime: (value) => formatDateTime(value, locale),
    formatDateRange: (start, end, options) => formatDateRange(start, end, { ...options, locale }),
    getWeekDayName: (day, short) => getWeekDayName(day, locale, short),
    formatWeekDays: (days, short) => formatWeekDays(days, locale, short),
    formatAgo: formatDistanceAs('past'),
    formatFuture: formatDistanceAs('future'),
  }
}

const LocaleContext = createContext(buildSettings('nl', () => {}))

/** The user's language, and the functions that write dates in it. */
export const useLocale = (): LocaleSettings => useContext(LocaleContext)

export function LocaleProvider({ children }: { children: ReactNode }) {
  const [locale, setLocale] = useState<Locale>(() => {
    setNumberLocale('nl')
    return 'nl'
  })
  const switchLocale = useCallback((next: Locale) => {
    // before anything is drawn in the new language
    setNumberLocale(next)
    setLocale(next)
  }, [])
  useLayoutEffect(() => {
    // screen readers pronounce the page in it, and browsers offer to translate from it
    document.documentElement.lang = locale
  }, [locale])
  const settings = useMemo(() => buildSettings(locale, switchLocale), [locale, switchLocale])
  return <LocaleContext value={settings}>{children}</LocaleContext>
}
