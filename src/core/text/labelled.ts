import { getNumberLocale } from '../numbers/format'

/** A mark as it follows a word in the user's language: French keeps it apart, on the same line. */
export const mark = (sign: ':' | ';'): string => (getNumberLocale() === 'fr' ? `\u00a0${sign}` : sign)

/** "Btw: € 21,00" */
export const labelled = (label: string, value: string | number): string => `${label}${mark(':')} ${value}`
