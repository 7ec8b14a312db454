import { format as formatPattern } from 'date-fns/format'
import { getISOWeek } from 'date-fns/getISOWeek'
import type { Locale } from '../i18n/translationValue'
import { AmsterdamDate } from './amsterdamDate'
import { dateLocales } from './locales'
import { type DateValue, parseDate } from './parse'
import { toWallClock } from './zone'

export const dateFormats = {
  dayAndMonth: 'd MMMM',
  // "31-12-2026"; in each language the order in which its date inputs read
  short: 'P',
  friendly: 'd MMMM yyyy',
  friendlyWithWeekDay: 'cccc d MMMM yyyy',
  friendlyWithShortWeekDay: 'cccccc d MMMM yyyy',
  shortFriendly: "d MMM ''yy",
  monthAndYear: 'MMMM yyyy',
  // weeks are the same in every language
  weekNumber: 'I',
  // of the week: the first days of January may be in the last one of December
  weekNumberAndYear: 'I R',
  weekDay: 'cccc',
  weekDayShort: 'cccccc',
} as const

/** Asks for the language's own way to write a date, a time or both. */
export interface DateFormatOptions {
  time?: boolean
  timeAndDate?: boolean
  short?: boolean
  long?: boolean
}

/** In German the day of a month has a point: "4. Januar". */
const addDayPoint = (pattern: string) => pattern.replace(/\bdd?(?=$| MMM)/, '$&.')

/** In French the first day of a month is counted: "1er janvier", "2 janvier". */
const countFirstDay = (text: string, pattern: string) =>
  text.replace(pattern === 'd' ? /^1$/ : /\b1(?= \p{L})/u, '1er')

function patternOf({ time, timeAndDate, short, long }: DateFormatOptions): string {
  if (time) return short ? 'p' : 'pp'
  if (timeAndDate && short) return 'Pp'
  if (timeAndDate) return long ? 'PPPPpppp' : 'PPPp'
  if (short) return 'P'
  return long ? 'PPPP' : 'PPP'
}

/**
 * The date in Amsterdam. What can't be read is shown as it is. Screens take the function of this name, and
 * those below that ask for a language, from `useLocale`: it writes in the user's.
 */
export function formatDate(
  value: DateValue | null | undefined,
  locale: Locale,
  format: string | DateFormatOptions = 'PPP',
): string {
  try {
    const pattern = typeof format === 'string' ? format : patternOf(format)
    const date = new AmsterdamDate(parseDate(value)?.getTime() ?? Number.NaN)
    const ownPattern = locale === 'de' ? addDayPoint(pattern) : pattern
    const text = formatPattern(date, ownPattern, { locale: dateLocales[locale] })
    return locale === 'fr' ? countFirstDay(text, pattern) : text
  } catch (error) {
    console.warn(error)
    return String(value ?? '')
  }
}

function formatDayOffset(days: number): string {
  if (days === 0) return ''
  return ` (${days > 0 ? '+' : ''}${days}d)`
}

/** Counts the days in Amsterdam, wherever the device is. */
const dayNumber = (value: DateValue): number =>
  Math.floor(toWallClock(parseDate(value).getTime()).getTime() / 86_400_000)

/** "08:30" in every language; with a reference date also the days from that date, as in "01:30 (+1d)". */
export function formatTime(value: DateValue | null | undefined, reference?: DateValue | null): string {
  const time = formatDate(value, 'nl', 'HH:mm')
  if (!value || !reference) return time
  return time + formatDayOffset(dayNumber(value) - dayNumber(reference) || 0)
}

export const formatDateTime = (value: DateValue | null | undefined, locale: Locale): string =>
  `${formatDate(value, locale)} ${formatTime(value)}`

/** Decimal hours as "1:30"; `allowRound` leaves out ":00". */
export function formatHours(
  hours: number | null | undefined,
  { showSign = false, allowRound = false } = {},
): string {
  if (hours === null || hours === undefined) return ''
  const size = Math.abs(hours)
  const minutes = Math.floor(size) * 60 + Math.round((size % 1) * 60)
  // a rest of a calculation, such as -0.0001, is written without a sign
  const sign = hours < 0 && minutes ? '-' : showSign ? '+' : ''
  const wholeHours = sign + Math.floor(minutes / 60)
  if (allowRound && minutes % 60 === 0) return wholeHours
  return `${wholeHours}:${String(minutes % 60).padStart(2, '0')}`
}

interface ShiftTimes {
  starts_at: DateValue
  ends_at: DateValue
  on_call_starts_at?: DateValue | null
  on_call_ends_at?: DateValue | null
}

/** "08:00 - 16:30", or the on-call times where the shift has them. */
export function formatShiftTimes(shift: ShiftTimes, onCall = false, reference?: DateValue | null): string {
  const start = (onCall && shift.on_call_starts_at) || shift.starts_at
  const end = (onCall && shift.on_call_ends_at) || shift.ends_at
  return `${formatTime(start, reference)} - ${formatTime(end, reference)}`
}

export function getShiftDurationSeconds(
  shift: Pick<ShiftTimes, 'starts_at' | 'ends_at'> & { hours_breaktime?: number | null },
  { doNotSubtractBreaktime = false } = {},
): number {
  const milliseconds = parseDate(shift.ends_at).getTime() - parseDate(shift.starts_at).getTime()
  const breaktime = doNotSubtractBreaktime ? 0 : (shift.hours_breaktime ?? 0) * 3600
  return Math.trunc(milliseconds / 1000) - breaktime
}

export const getIsoWeekNumber = (value: DateValue): number => getISOWeek(new AmsterdamDate(parseDate(value)))

/** The name of a day of the week; 0 and 7 are Sunday. */
export const getWeekDayName = (day: number, locale: Locale, short = false): string =>
  formatDate(
    // the first of January 2023 was a Sunday
    new Date(Date.UTC(2023, 0, 1 + day, 12)),
    locale,
    short ? dateFormats.weekDayShort : dateFormats.weekDay,
  )

/** "maandag - woensdag" for three days or more in a row, else every day by name. */
export function formatWeekDays(days: readonly number[], locale: Locale, short = false): string {
  const sorted = days.toSorted((one, other) => one - other)
  const names = sorted.map((day) => getWeekDayName(day, locale, short))
  const isRun = sorted.length > 2 && sorted.at(-1)! - sorted[0]! === sorted.length - 1
  return isRun ? `${names[0]} - ${names.at(-1)}` : names.join(', ')
}

export const isSameDayOrAfter = (one: DateValue, other: DateValue): boolean =>
  dayNumber(one) >= dayNumber(other)

/** @public */
export const isSameDayOrBefore = (one: DateValue, other: DateValue): boolean => isSameDayOrAfter(other, one)
