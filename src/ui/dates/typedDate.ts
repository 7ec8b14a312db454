import { dateFormats, formatDate } from '@/core/dates/format'
import { parseDate, toApiDate } from '@/core/dates/parse'
import type { Locale } from '@/core/i18n/translationValue'
import { type DateBounds, isWithinBounds } from '../calendar/month/dayState'

const iso = 'yyyy-MM-dd'

const dayFirst = ['dd LLLL yyyy', 'dd-MM-yyyy', 'dd LLLL', 'dd-MM', 'dd LLL', 'd-M-yyyy', 'd-M', iso]

/** The ways to write a date, in the order in which they are tried. */
const formsByLocale: Record<Locale, readonly string[]> = {
  nl: dayFirst,
  en: ['MM-dd-yyyy', 'dd LLLL yyyy', 'dd LLLL', 'LLLL dd yyyy', 'LLLL dd', iso],
  de: dayFirst,
  fr: dayFirst,
}

interface TypedDateOptions extends DateBounds {
  /** Gives the year of a date that is typed without; this year by default. */
  initialDate?: Date
}

/** The date that someone typed, as "yyyy-MM-dd"; nothing when it can't be read or lies out of bounds. */
export function readTypedDate(text: string, locale: Locale, options?: TypedDateOptions): string | undefined {
  const day = readDate(text, locale, options)
  if (day) return day
  // lists show "vr 1 januari 2027"
  const [, weekday = '', date = ''] = /^\s*(\p{L}+)[.,]* (.+)$/su.exec(text) ?? []
  const dayOfWeek = readDate(date, locale, options)
  const name = dayOfWeek && formatDate(dayOfWeek, locale, dateFormats.weekDayShort)
  return name && weekday.toLowerCase().startsWith(name.toLowerCase()) ? dayOfWeek : undefined
}

function readDate(
  text: string,
  locale: Locale,
  { initialDate = new Date(), ...bounds }: TypedDateOptions = {},
): string | undefined {
  // Germans write "5.3.2026" and "5. März", the French "5/3/2026" and "1er mars", Americans "March 5th, 2026"; some
  // inputs show "5 mrt. '26"
  const written = text
    .replace(/(\d)[./](?=\d)/g, '$1-')
    .replace(/(\d)\.(?=\s|$)/, '$1')
    .replace(/\b1er\b/i, '1')
    .replace(/(\d)(?:st|nd|rd|th)\b/i, '$1')
    .replace(/(\d), (?=\d{4})/, '$1 ')
    .replace(/ ['’](?=[0-4]\d\s*$)/, ' 20')
    .replace(/ ['’](?=\d\d\s*$)/, ' 19')
  const year = toApiDate(initialDate).slice(0, 4)
  // nobody writes the month first with dots
  const forms = /\d\.\d/.test(text) ? dayFirst : formsByLocale[locale]
  const dates = forms.map((form) =>
    form.includes('yyyy') ? parseDate(written, form) : parseDate(`${written.trim()} ${year}`, `${form} yyyy`),
  )
  const date = dates.find((candidate) => !Number.isNaN(candidate.getTime()))
  if (!date || !isWithinBounds(date, bounds)) return undefined
  const value = toApiDate(date)
  // a year that is half typed
  return value < '1000' ? undefined : value
}

export interface DateMistake {
  reason: 'invalid' | 'incomplete' | 'too-early' | 'too-late'
  limit?: Date
}

/** Why a day, "yyyy-MM-dd", can't be chosen; nothing when it can. */
export function findDayMistake(day: string, { minDate, maxDate }: DateBounds): DateMistake | undefined {
  if (minDate && day < toApiDate(minDate)) return { reason: 'too-early', limit: minDate }
  if (maxDate && day > toApiDate(maxDate)) return { reason: 'too-late', limit: maxDate }
}

/** Why there is no date to read in a text. */
export function findDateMistake(text: string, locale: Locale, options: TypedDateOptions): DateMistake {
  const day = readTypedDate(text, locale, { initialDate: options.initialDate })
  return (day && findDayMistake(day, options)) || { reason: 'invalid' }
}
