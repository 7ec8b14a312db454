import { isValidIBAN } from 'ibantools'

/** Whether a text is a real IBAN without blanks: a known country, its length and form, and the check digits. */
export const isValidIban = (value: unknown): boolean =>
  typeof value === 'string' && /^[a-z\d]+$/i.test(value) && isValidIBAN(value.toUpperCase())
