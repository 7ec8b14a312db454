/*
 * Writes two dates as one text in which a shared month or year stands once. The dates are put in
 * order as Amsterdam dates, then the choice between whole months and days picks a pair of
 * patterns. The last date gets the full pattern, and the first gets only what differs from it.
 */
import { isFirstDayOfMonth } from 'date-fns/isFirstDayOfMonth'
import { isLastDayOfMonth } from 'date-fns/isLastDayOfMonth'
import type { Locale } from '../i18n/translationValue'
import { AmsterdamDate } from './amsterdamDate'
import { dateFormats, formatDate } from './format'
import { type DateValue, parseDate, toApiDate } from './parse'

export interface DateRangeOptions {
  locale: Locale
  divider?: string
  /** By default for whole months only. */
  onlyMonthAndYear?: boolean
  short?: boolean
}

/** How the last date is written, and the first when its year is the same. */
function rangePatterns(byMonth: boolean, short: boolean): { first: string; last: string } {
  if (byMonth) {
    return short ? { first: 'MMM', last: 'MMM yy' } : { first: 'MMMM', last: dateFormats.monthAndYear }
  }
  return short
    ? { first: 'd MMM', last: dateFormats.shortFriendly }
    : { first: dateFormats.dayAndMonth, last: dateFormats.friendly }
}

/** "3 - 5 januari 2024", "januari - maart 2024": what both dates share is written once. */
export function formatDateRange(
  start: DateValue,
  end: DateValue,
  { divider = '-', onlyMonthAndYear, short = false, locale }: DateRangeOptions,
): string {
  // One day on both sides gets the friendly format before the options count: divider, short and
  // onlyMonthAndYear change nothing here.
  if (toApiDate(start) === toApiDate(end)) return formatDate(start, locale, dateFormats.friendly)
  const dates = [new AmsterdamDate(parseDate(start)), new AmsterdamDate(parseDate(end))] as const
  const [first, last] = dates[0] <= dates[1] ? dates : [dates[1], dates[0]]

  // An explicit false also forces days, as only a missing option leads to the guess. 1 January to
  // 29 February 2024 is by month, to 28 February by day.
  const byMonth = onlyMonthAndYear ?? (isFirstDayOfMonth(first) && isLastDayOfMonth(last))
  const patterns = rangePatterns(byMonth, short)
  const lastText = formatDate(last, locale, patterns.last)
  const isSameYear = first.getFullYear() === last.getFullYear()
  if (isSameYear && first.getMonth() === last.getMonth()) {
    return byMonth ? lastText : `${formatDate(first, locale, 'd')} ${divider} ${lastText}`
  }
  return `${formatDate(first, locale, isSameYear ? patterns.first : patterns.last)} ${divider} ${lastText}`
}
