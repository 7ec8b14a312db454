/*
 * Writes one amount or the range of several as text, with the currency in front and the hourly
 * suffix, in the language of the number locale, at the end.
 */
import type { Locale } from '@/core/i18n/translationValue'
import { formatNumber, getNumberLocale } from '@/core/numbers/format'
import { toArray } from '@/core/util/lists'

interface CurrencyFormat {
  precision?: number
  currency?: string
  /** Writes a plus before an amount that isn't negative. */
  showSign?: boolean
  showPerHour?: boolean
}

const perHour: Record<Locale, string> = { nl: 'p.u.', en: 'p.h.', de: 'pro Std.', fr: 'de l’heure' }

/** "€ 2.345,50", "€ -" without an amount, or the range of several: "€ 10,00 - 12,00". */
export function formatCurrency(
  amount: number | readonly number[] | null | undefined,
  { precision = 2, currency = '€', showSign = false, showPerHour = false }: CurrencyFormat = {},
): string {
  // Zero is an amount; only null, undefined and an empty list lead to the dash, which gets neither
  // sign nor suffix.
  const amounts = amount === null || amount === undefined ? [] : toArray(amount)
  if (!amounts.length) return `${currency} -`
  const lowest = Math.min(...amounts)
  const highest = Math.max(...amounts)
  // A precision of 3 gives the pattern "0,0.000".
  const write = (value: number) => formatNumber(value, `0,0.${'0'.repeat(precision)}`)
  const range = lowest === highest ? write(lowest) : `${write(lowest)} - ${write(highest)}`
  // The lowest amount decides on the plus, which is written once: a range from -3 to 5 gets none.
  return `${currency} ${showSign && lowest >= 0 ? '+' : ''}${range}${showPerHour ? ` ${perHour[getNumberLocale()]}` : ''}`
}
