import { parseDate, toApiDate } from '@/core/dates/parse'
import type { Locale } from '@/core/i18n/translationValue'
import { type DateBounds, isWithinBounds } from '../calendar/month/dayState'

const dayFirst = ['dd LLLL yyyy', 'dd-MM-yyyy', 'dd LLLL', 'dd-MM', 'dd LLL', 'd-M-yyyy', 'd-M'] as const

/** The ways to write a date, in the order in which they are tried. Without a year it is this year. */
const formsByLocale: Record<Locale, readonly string[]> = {
  nl: dayFirst,
  en: ['MM-dd-yyyy', 'dd LLLL yyyy', 'dd LLLL'],
  de: dayFirst,
  fr: dayFirst,
}

/** The date that someone typed, as "yyyy-MM-dd"; nothing when it can't be read or lies out of bounds. */
export function readTypedDate(text: string, locale: Locale, bounds: DateBounds = {}): string | undefined {
  const dates = formsByLocale[locale].map((form) => parseDate(text, form))
  const date = dates.find((candidate) => !Number.isNaN(candidate.getTime()))
  if (!date || !isWithinBounds(date, bounds)) return undefined
  const value = toApiDate(date)
  // a year that is half typed
  return value < '1000' ? undefined : value
}

interface DateMistake {
  reason: 'invalid' | 'too-early' | 'too-late'
  limit?: Date
}

/** Why there is no date to read in a text. */
export function findDateMistake(text: string, locale: Locale, { minDate, maxDate }: DateBounds): DateMistake {
  const date = readTypedDate(text, locale)
  if (date && minDate && date < toApiDate(minDate)) return { reason: 'too-early', limit: minDate }
  if (date && maxDate) return { reason: 'too-late', limit: maxDate }
  return { reason: 'invalid' }
}
