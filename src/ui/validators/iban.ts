import { isValidIBAN } from 'ibantools'

/** Whether a text is a real IBAN without blanks: a known country, its length and form, and the check digits. */
export const isValidIban = (value: unknown): boolean =>
  typeof value === 'string' && /^[a-z\d]+$/i.test(value) && isValidIBAN(value.toUpperCase())

/** Whether a text reads as an IBAN: older ones may be stored with blanks, which look like those of the input. */
export const readsAsIban = (text: string): boolean => isValidIban(text.replace(/\s/g, ''))
