import type { Locale } from '../i18n/translationValue'

export interface NumberSeparators {
  thousands: string
  decimal: string
}

const separators: Record<Locale, NumberSeparators> = {
  nl: { thousands: '.', decimal: ',' },
  en: { thousands: ',', decimal: '.' },
  de: { thousands: '.', decimal: ',' },
  fr: { thousands: '\u202f', decimal: ',' },
}

let currentLocale: Locale = 'nl'

/** Sets the language in which every number is written from now on. */
export function setNumberLocale(locale: Locale): void {
  currentLocale = locale
}

export const getNumberLocale = (): Locale => currentLocale

export const numberSeparators = (locale: Locale = currentLocale): NumberSeparators => separators[locale]

const formats = new Map<string, Intl.NumberFormat>()

function buildFormat(pattern: string): Intl.NumberFormat {
  // decimals between brackets show only when they aren't zero
  const decimals = /(?:\.|(?=\[))(.*)/.exec(pattern.replace('[.]', '.['))?.[1] ?? ''
  return new Intl.NumberFormat(currentLocale, {
    useGrouping: pattern.includes(','),
    minimumFractionDigits: decimals.replace(/\[.*/, '').length,
    maximumFractionDigits: decimals.replace(/[[\]]/g, '').length,
  })
}

/**
 * A number in the current locale, rounded to the decimals of a pattern: "0" whole, "0,0.00" with thousands
 * separators and two decimals, "0.0[00]" with one to three decimals.
 */
export function formatNumber(value: number, pattern = '0,0.00'): string {
  const key = currentLocale + pattern
  let format = formats.get(key)
  if (!format) {
    format = buildFormat(pattern)
    formats.set(key, format)
  }
  // as text, so that 1.005 is rounded as it is written; "-0" is no number to show
  return format.format(`${value}`).replace(/^-(?=[0.,]+$)/, '')
}

/** "13km" */
export const formatKilometers = (kilometers: number | null | undefined): string =>
  `${Math.round(kilometers ?? 0)}km`

/** "5.678,9 km", or "-" when there is no distance. */
export function formatDistanceKm(kilometers: number | null | undefined, decimals = 0): string {
  if (kilometers === null || kilometers === undefined) return '-'
  return `${formatNumber(kilometers, `0,0.${'0'.repeat(decimals)}`)} km`
}
