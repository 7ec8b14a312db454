import { type FormatDistanceOptions, formatDistance } from 'date-fns/formatDistance'
import { createContext, type ReactNode, useCallback, useContext, useMemo, useState } from 'react'
import { type DateLocale, dateLocales } from '../dates/locales'
import { type DateValue, parseDate } from '../dates/parse'
import {
  type NumberLocale,
  type NumberSeparators,
  numberSeparators,
  setNumberLocale,
} from '../numbers/format'
import type { Locale } from './translationValue'

type FormatDistance = (
  date: DateValue,
  baseDate?: DateValue,
  options?: Omit<FormatDistanceOptions, 'locale'>,
) => string

interface LocaleSettings {
  locale: Locale
  switchLocale: (locale: Locale) => void
  numberLocaleData: NumberSeparators
  dateLocale: DateLocale
  /** "ongeveer 2 uur geleden" */
  formatAgo: FormatDistance
  /** "over ongeveer 2 uur" */
  formatFuture: FormatDistance
}

const formatAgoByLocale: Record<Locale, (distance: string) => string> = {
  nl: (distance) => `${distance} geleden`,
  en: (distance) => `${distance} ago`,
  de: (distance) => `${distance} her`,
  fr: (distance) => `il y a ${distance}`,
}

const formatFutureByLocale: Record<Locale, (distance: string) => string> = {
  nl: (distance) => `over ${distance}`,
  en: (distance) => `in ${distance}`,
  de: (distance) => `über ${distance}`,
  fr: (distance) => `en ${distance}`,
}

const numberLocaleOf = (locale: Locale): NumberLocale => (locale === 'nl' ? 'nl-nl' : 'en-us')

function buildSettings(locale: Locale, switchLocale: LocaleSettings['switchLocale']): LocaleSettings {
  const dateLocale = locale === 'nl' ? dateLocales.nl : dateLocales.en
  const formatDistanceAs =
    (wrap: (distance: string) => string): FormatDistance =>
    (date, baseDate = new Date(), options) =>
      wrap(formatDistance(parseDate(date), parseDate(baseDate), { ...options, locale: dateLocale }))
  return {
    locale,
    switchLocale,
    numberLocaleData: numberSeparators(numberLocaleOf(locale)),
    dateLocale,
    formatAgo: formatDistanceAs(formatAgoByLocale[locale]),
    formatFuture: formatDistanceAs(formatFutureByLocale[locale]),
  }
}

const LocaleContext = createContext(buildSettings('nl', () => {}))

export const useLocale = (): LocaleSettings => useContext(LocaleContext)

export function LocaleProvider({ children }: { children: ReactNode }) {
  const [locale, setLocale] = useState<Locale>(() => {
    setNumberLocale(numberLocaleOf('nl'))
    return 'nl'
  })
  const switchLocale = useCallback((next: Locale) => {
    // before anything is drawn in the new language
    setNumberLocale(numberLocaleOf(next))
    setLocale(next)
  }, [])
  const settings = useMemo(() => buildSettings(locale, switchLocale), [locale, switchLocale])
  return <LocaleContext value={settings}>{children}</LocaleContext>
}
